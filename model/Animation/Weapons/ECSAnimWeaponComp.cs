using DAraz.Pool.Collections;
using Orvex.Util;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Moves weapons that are drawn with the crowd.</summary>
public sealed class ECSAnimWeaponComp : AnimWeaponCompBase
{
    readonly HeldCrowdClips baseClips_ = new(), weaponClips_ = new(), tempWeaponClips_ = new();
    ECSAnimController? main, sub;
    float speed_ = 1;

    public override float Speed
    {
        get => speed_;
        set
        {
            speed_ = value;
            main?.Speed = value;
            sub?.Speed = value;
        }
    }

    public override void ChangeWeaponController()
    {
        if (!IsLoadFinished)
            return;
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
        PlayCurrentState();
        base.OnLoaded();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        baseClips_.Clear();
        tempWeaponClips_.Clear();
        weaponClips_.Clear();
        onTakeOffWeapon();
    }

    protected override void OnDestroy() => Speed = 1;

    private protected override void onTakeOffWeapon()
    {
        ECSAnimController.Return(ref main);
        ECSAnimController.Return(ref sub);
    }

    void Bind()
    {
        onTakeOffWeapon();
        (main, sub) = (WeaponAt(EModelCMountWeaponR), WeaponAt(EModelCMountWeaponL));
    }

    ECSAnimController? WeaponAt(EAttrModelType hand)
    {
        if (Model.MountComp?.GetModelScenode(hand) is not ECSZModelScenode { ECSUid: var uid and not 0 })
            return null;
        var weapon = ECSAnimController.Rent(uid);
        weapon.Speed = speed_;
        return weapon;
    }

    /// <param name="isLate">the clips have begun already: they go on where they would be by now</param>
    void Play(bool isLate)
    {
        if (Model.GetAttr<AnimWeaponData>(EModelAnimWeaponState) is not { } state)
            return;
        if (state.AnimWeaponType != EAnimWeaponType.ESub)
            Play(main, state.MainWeaponData);
        if (state.AnimWeaponType != EAnimWeaponType.EMain)
            Play(sub, state.SubWeaponData);

        void Play(ECSAnimController? weapon, AnimObjData? data)
        {
            if (data is { clipName.Length: > 0 })
                weapon?.PlayManualClip(data.clipName, EAnimLayer.BaseLayer, data.fadeDuration, isLate ? -1 : data.normalizedTime, isLate ? (float)(ZTimeUtils.FrameTime - data.startTime) : 0);
        }
    }
}
