/*
 * Rents an ECSAnimController for each hand whose mounted node has a crowd id, and plays the clips
 * of the model's weapon state on them. Bind returns the former two before it rents others; taking
 * off weapons and unloading return them too. A hand without a controller is passed over in
 * silence.
 */
using Orvex.Util;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Moves weapons that are drawn with the crowd.</summary>
public sealed class ECSAnimWeaponComp() : AnimWeaponCompBase(static () => new HeldCrowdClips())
{
    ECSAnimController? main, sub;
    /// <summary>
    /// Kept here because controllers come and go: each newly rented one gets it in WeaponAt.
    /// </summary>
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

    protected override void OnLoaded()
    {
        Bind();
        PlayCurrentState();
        base.OnLoaded();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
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
        // The fields are overwritten next, so controllers still held would otherwise not find
        // their way back.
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

    /// <summary>
    /// Each hand is left out only when the state is for the other one alone; any other type plays
    /// both. A late clip passes -1 and the time since its start: begun at 10 and played at 12.5, it
    /// gets 2.5.
    /// </summary>
    private protected override void Play(bool isLate)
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
