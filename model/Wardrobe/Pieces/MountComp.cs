using VeltEngine;

namespace Orvex.ZGame;

/// <summary>What hangs on the body: things on the back, tails, weapons, tools.</summary>
public sealed class MountComp : PieceComp
{
    const string RightHand = "ap_r_weapon01_point", LeftHand = "ap_l_weapon01_point", Chest = "dp_chest_mount01_point";

    /// <param name="Place">the attribute that names another point; 0 for none</param>
    readonly record struct Mount(EAttrModelType Type, EModelRenderPart Part, string Point, EAttrModelType Place = 0);

    static readonly Mount[] mounts =
    [
        new(EAttrModelType.EModelCMountBack, EModelRenderPart.Back, Chest),
        new(EAttrModelType.EModelCMountTail, EModelRenderPart.Tail, "dp_tail_mount01_point"),
        new(EAttrModelType.EModelCMountWeaponR, EModelRenderPart.WeaponR, RightHand, EAttrModelType.EModelWeaponRMount),
        new(EAttrModelType.EModelCMountWeaponL, EModelRenderPart.WeaponL, LeftHand, EAttrModelType.EModelWeaponLMount),
        new(EAttrModelType.EModelCMountWind, EModelRenderPart.Wind, Chest),
        new(EAttrModelType.EModelCMountFishingRod, EModelRenderPart.FishRod, RightHand),
        new(EAttrModelType.EModelCMountFishingFish, EModelRenderPart.Fish, LeftHand),
    ];

    readonly ModelPiece?[] pieces = new ModelPiece?[mounts.Length];

    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    /// <summary>The body of what hangs there; null for nothing.</summary>
    public ZModelScenodeBase? GetMount(EAttrModelType type) => Array.FindIndex(mounts, mount => mount.Type == type) is >= 0 and var i ? pieces[i]?.Body : null;

    /// <summary>Tells looks apart.</summary>
    public uint CalHashValue()
    {
        var hash = 5381u;
        foreach (var mount in mounts)
            hash = unchecked(hash * 33 + ZModelStringPool.Instance.GetNameRuntimeHash(Model.GetAttr<string>(mount.Type)));
        return hash;
    }

    private protected override async VeltTask Prepare()
    {
        for (var i = 0; i < mounts.Length; i++)
            await (pieces[i] ??= new(Model, mounts[i].Part)).Prepare(Model.GetAttr<string>(mounts[i].Type), CurrentLod);
    }

    private protected override void Apply()
    {
        var back = GetMount(EAttrModelType.EModelCMountBack);
        for (var i = 0; i < mounts.Length; i++)
            pieces[i]!.Apply(mounts[i].Place != 0 && Model.GetAttr<string>(mounts[i].Place) is { Length: > 0 } place ? place : mounts[i].Point);
        LetSwing(EAttrModelType.EModelCMountBack, GetMount(EAttrModelType.EModelCMountBack));
        LetSwing(EAttrModelType.EModelCMountTail, GetMount(EAttrModelType.EModelCMountTail));
        if (GetMount(EAttrModelType.EModelCMountBack) != back && Model.GetZModelComp<AnimBackComp>() is { } wings)
        {
            wings.InitAnim();
            wings.RefreshAnimTpl().Forget();
        }
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        LetSwing(EAttrModelType.EModelCMountBack, null);
        LetSwing(EAttrModelType.EModelCMountTail, null);
        Model.GetZModelComp<AnimBackComp>()?.ReleaseAnim();
        foreach (var piece in pieces)
            piece?.Unload();
    }
}
