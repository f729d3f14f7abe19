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
        if (Renderers[(int)renderPart] == null)
        {
            var mat = ZModelRenderMat.Rent(render);
            mat.Init(body, renderPart, CurrentLod);
            Register(mat);
        }
        OnLodChanged(CurrentLod);
        CalRenderHeight();
    }

    public override void InCutsceneChanged(bool inCutscene) => Model.ModelGoComp?.ModelScenode?.SetUpdateWhenOffscreen(inCutscene || CurrentLod == EModelLod.EUi);

    public override void SetRenderActive(bool isActive, uint type)
    {
        foreach (var mat in Of(type))
            if (mat is ZModelRenderMat { Render: { } render } && render)
                render.Enabled = isActive;
    }

    protected override void SetSkinWeightBoneNum(EModelLod lod)
    {
        foreach (var mat in Of((uint)EModelRenderMask.All))
            if (mat is ZModelRenderMat { Render: SkinnedMeshRenderer render } && render)
                render.Quality = lod == EModelLod.ELod3 ? SkinQuality.TwoBones : SkinQuality.FourBones;
    }
}
