using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The renderers of a model that is made of scene objects.</summary>
public sealed class RendererComp : RenderCompBase
{
    const float BodyHeight = ZGameConfig.MAX_NORMAL_HEIGHT, FaceHeight = ZGameConfig.FACE_HEIGHT, HeadWearShare = 0.15f;

    protected override void OnLoaded()
    {
        var body = Model.ModelGoComp?.ModelScenode;
        body?.SetUpdateWhenOffscreen(CurrentLod == EModelLod.EUi || Model.InCutScene);
        if (PartOf(Model.ModelType) is var part and not EModelRenderPart.Unknown)
            AddRenderer(body, part);
        OnLodChanged(CurrentLod);
    }

    public override void AddRenderer(ZModelScenodeBase? modelScenode, EModelRenderPart renderPart)
    {
        if (modelScenode is not ZModelScenode body || body.GetRender() is not { } render || !render)
            return;
        render.Enabled = true;
        // Nothing of a model shows before all of it is there.
        render.RenderingLayerMask = IsLoadedCompleted && !Model.GetAttr<bool>(EAttrModelType.EModelRenderInvisible) ? ShownLayer : HiddenLayer;
        if (Renderers[(int)renderPart] == null)
        {
            var mat = ZModelRenderMat.Rent(render);
            mat.Init(body, renderPart, CurrentLod);
            Register(mat);
        }
        OnLodChanged(CurrentLod);
        CalRenderHeight();
    }

    protected override void OnRemoveRenderer(ZModelScenodeBase modelScenode, ZModelRenderMatBase renderMatBase)
    {
        modelScenode.SetUpdateWhenOffscreen(false);
        modelScenode.SetSkinnedMotionVectors(false);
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

    public override void CalRenderHeight()
    {
        var (full, normal) = (0f, 0f);
        foreach (var mat in Renderers)
        {
            if (mat?.ZModelScenode?.GetMesh() is not { } mesh || !mesh)
                continue;
            var height = mesh.Bounds.Size.Y;
            switch (mat.ModelRenderPart)
            {
                case EModelRenderPart.Combine or EModelRenderPart.WpNpc:
                    (full, normal) = (full + BodyHeight, normal + BodyHeight);
                    break;
                case EModelRenderPart.Face or EModelRenderPart.WpNpcFace:
                    (full, normal) = (full + FaceHeight, normal + FaceHeight);
                    break;
                case EModelRenderPart.Npc or EModelRenderPart.Monster or EModelRenderPart.Simple:
                    full = normal = full + height;
                    break;
                case EModelRenderPart.HeadWear:
                    full += height * HeadWearShare;
                    break;
            }
        }
        var pinch = Model.GetZModelComp<PinchComp>()?.PinchHeight ?? 1;
        Model.SetAttrGoHeight(full * pinch);
        Model.SetAttrGoNormalHeight(normal * pinch);
    }

    static EModelRenderPart PartOf(EModelType type) => type switch
    {
        EModelType.EHuman => EModelRenderPart.Combine,
        EModelType.EGeneric => EModelRenderPart.Monster,
        EModelType.ENpc => EModelRenderPart.Npc,
        EModelType.EWpNpc => EModelRenderPart.WpNpc,
        EModelType.ESimple or EModelType.EHouseItem or EModelType.EWeapon => EModelRenderPart.Simple,
        _ => EModelRenderPart.Unknown,
    };
}
