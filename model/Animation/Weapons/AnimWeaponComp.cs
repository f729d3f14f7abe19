using DAraz.Pool.Collections;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Moves weapons that are objects of the scene.</summary>
public sealed class AnimWeaponComp : AnimWeaponCompBase
{
    readonly ZAnimWeaponController weaponController_ = new();
    readonly HeldClips baseClips_ = new(), weaponClips_ = new(), tempWeaponClips_ = new();

    public override float Speed { get => weaponController_.Speed; set => weaponController_.Speed = value; }

    public AnimatorCullingMode CullingMode { get => weaponController_.CullingMode; set => weaponController_.CullingMode = value; }

    public override void ChangeWeaponController()
    {
        if (!IsLoadFinished)
            return;
        weaponController_.Clear();
        Bind();
        PlayCurrentState();
    }

    public override void PlayManualClip() => Play(false);

    public override void PlayCurrentState() => Play(true);

    public override VeltTask PreLoadClips(bool isTemp)
    {
        if (Model.GetAttr<ZList<string>>(isTemp ? EModelTempSkillWeaponAnimClips : EModelSkillWeaponAnimClips) is not { Count: > 0 } names)
            return VeltTask.Completed;
        // One of both lists loads at a time.
        (isTemp ? weaponClips_ : tempWeaponClips_).Cancel();
        return (isTemp ? tempWeaponClips_ : weaponClips_).Load(names);
    }

    protected override async VeltTask OnLoading()
    {
        var state = Model.GetAttr<AnimWeaponData>(EModelAnimWeaponState);
        await VeltTask.WhenAll(baseClips_.Load([state?.MainWeaponData?.clipName, state?.SubWeaponData?.clipName]), PreLoadClips(false));
    }

    protected override void OnLoaded()
    {
        Bind();
        weaponController_.SetDiffFrameCount(CurrentLod, Model.InCutScene);
        PlayCurrentState();
        base.OnLoaded();
    }

    protected override void OnLodChanged(EModelLod lastLod) => weaponController_.SetDiffFrameCount(CurrentLod, Model.InCutScene);

    protected override void OnUnload()
    {
        base.OnUnload();
        baseClips_.Clear();
        tempWeaponClips_.Clear();
        weaponClips_.Clear();
        weaponController_.Clear();
    }

    protected override void OnDestroy() => (Speed, CullingMode) = (1, AnimatorCullingMode.AlwaysAnimate);

    private protected override void onTakeOffWeapon() => weaponController_.Clear();

    void Bind() => weaponController_.Init(WeaponAt(EModelCMountWeaponR), WeaponAt(EModelCMountWeaponL), CurrentLod);

    Scenode? WeaponAt(EAttrModelType hand) => (Model.MountComp?.GetModelScenode(hand) as ZModelScenode)?.UGo;

    void Play(bool isLate)
    {
        if (Model.GetAttr<AnimWeaponData>(EModelAnimWeaponState) is { } state)
            weaponController_.Play(state, isLate);
    }
}
