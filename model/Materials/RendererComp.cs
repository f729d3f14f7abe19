/*
 * Builds and tunes renderer materials for models whose scene nodes carry an engine renderer.
 * AddRenderer rents a material, initialises it and registers it with the base class; the other
 * overrides mostly walk the base's selection and change the engine renderer behind each material.
 * Materials of another kind are skipped by the type patterns.
 */
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The renderers of a model that is made of scene objects.</summary>
public sealed class RendererComp : RenderCompBase
{
    public override void AddRenderer(ZModelScenodeBase? modelScenode, EModelRenderPart renderPart)
    {
        if (modelScenode is not ZModelScenode body || body.GetRender() is not { } render || !render)
            return;
        (render.Enabled, render.RenderingLayerMask) = (true, FirstLayer);
        render.AllowDynamicOcclusion = !Model.InCutScene && Model.GetAttrGoLayer() != ZLayerUtils.LAYER_UNREALSCENE;
        // A part that already has a material keeps it; level and height are still worked out again
        // below.
        if (Renderers[(int)renderPart] == null)
        {
            var mat = ZModelRenderMat.Rent(render);
            // Init is given the part before Register uses it to choose the slot.
            mat.Init(body, renderPart, CurrentLod);
            Register(mat);
        }
        OnLodChanged(CurrentLod);
        CalRenderHeight();
    }

    public override void InCutsceneChanged(bool inCutscene)
    {
        ResetSkinDynamicOcc(!inCutscene);
        Model.ModelGoComp?.ModelScenode?.SetUpdateWhenOffscreen(inCutscene || CurrentLod == EModelLod.EUi);
    }

    /// <param name="value">whether what stands before the model may keep it from being drawn</param>
    public void ResetSkinDynamicOcc(bool value)
    {
        foreach (var mat in Of((uint)EModelRenderMask.All))
            if (mat is ZModelRenderMat { Render: { } render })
                render.AllowDynamicOcclusion = value;
    }

    public override void SetRenderActive(bool isActive, uint type)
    {
        foreach (var mat in Of(type))
            if (mat is ZModelRenderMat { Render: { } render } && render)
                render.Enabled = isActive;
    }

    protected override void SetSkinWeightBoneNum(EModelLod lod)
    {
        // Only skinned meshes have bones to weigh: two for each vertex at ELod3, four at other
        // levels.
        foreach (var mat in Of((uint)EModelRenderMask.All))
            if (mat is ZModelRenderMat { Render: SkinnedMeshRenderer render } && render)
                render.Quality = lod == EModelLod.ELod3 ? SkinQuality.TwoBones : SkinQuality.FourBones;
    }
}
