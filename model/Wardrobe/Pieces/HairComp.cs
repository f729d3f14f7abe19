using DAraz.Pool.Collections;
using Halvor;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Hair, and what is worn on the head above it.</summary>
public sealed class HairComp : PieceComp
{
    const string HeadPoint = "dp_head_point";

    // Hair that fits below hats of a kind, where there is such a form.
    static readonly string[] adapterHair = ["_a", "_b", "_c"];

    ModelPiece? hair, headWear;

    public override EModelLodCheckType LodType => EModelLodCheckType.EHead;

    public ZModelScenodeBase? HairScenode => hair?.Body;
    public ZModelScenodeBase? HeadWearScenode => headWear?.Body;

    private protected override async VeltTask Prepare()
    {
        await (hair ??= new(Model, EModelRenderPart.Hair)).Prepare(HairName(), CurrentLod);
        await (headWear ??= new(Model, EModelRenderPart.HeadWear)).Prepare(Model.GetAttr<string>(EAttrModelType.EModelCMountHeadWear), CurrentLod);
    }

    private protected override void Apply()
    {
        var before = HairScenode;
        hair!.Apply(HeadPoint);
        headWear!.Apply(HeadPoint);
        if (HairScenode != before)
            Model.GetZModelComp<AnimHairComp>()?.InitAnim();
        LetSwing(EAttrModelType.EModelHair, HairScenode);
        LetSwing(EAttrModelType.EModelCMountHeadWear, HeadWearScenode);
        Model.RenderComp?.SetMountColor(Model.GetAttr<ZList<Vector3>>(EAttrModelType.EModelCMountHairColor), (uint)EModelRenderMask.Hair);
        Model.RenderComp?.SetMountColor(Model.GetAttr<ZList<Vector3>>(EAttrModelType.EModelCMountHeadWearColor), (uint)EModelRenderMask.HeadWear);
        if (Model.TryGetAttr<ModelHairMatData>(EAttrModelType.EModelCHairGradient, out var gradient))
            Model.RenderComp?.SetHairGradientColor(gradient, (uint)EModelRenderMask.Hair);
    }

    string HairName()
    {
        var name = Model.GetAttr<string>(EAttrModelType.EModelHair) ?? "";
        if (name == "" || Model.GetAttr<SingleWearData>(EAttrModelType.EModelCMountHeadWearWearData) is not { FashionID: > 0 } worn
            || !FashionTableBase.GetTable(false)!.TryGetValue(worn.FashionID, out var fashion) || fashion.HeadwearType is < 1 or > 3)
            return name;
        var adapted = name + adapterHair[fashion.HeadwearType - 1];
        return ZResLoader.Instance.ExistAsset<Scenode>(adapted) ? adapted : name;
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        LetSwing(EAttrModelType.EModelHair, null);
        LetSwing(EAttrModelType.EModelCMountHeadWear, null);
        Model.GetZModelComp<AnimHairComp>()?.ReleaseAnim();
        hair?.Unload();
        headWear?.Unload();
    }
}
