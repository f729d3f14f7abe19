using DAraz.Pool.Collections;
using VeltEngine;
using Zproto;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Moves the weapons that a body holds, and says whether they are in its hands or put away.</summary>
public abstract class AnimWeaponCompBase : ZModelComp, IInCutsceneChanged
{
    const float Fade = 0.2f;

    readonly IHeldClips baseClips_, weaponClips_, tempWeaponClips_;
    readonly ZControllerStateCallback onEntityControllerStateChanged_;
    bool isControllerStateChangedRegistered_, forceMountToHand_;

    private protected AnimWeaponCompBase(Func<IHeldClips> hold)
    {
        (baseClips_, weaponClips_, tempWeaponClips_) = (hold(), hold(), hold());
        onEntityControllerStateChanged_ = onEntityControllerStateChanged;
    }

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    public abstract float Speed { get; set; }

    /// <summary>Otherwise they are where they are carried.</summary>
    public bool IsMountToHand { get; private set; }

    /// <param name="forceRefresh">also when they are there already</param>
    public void RefreshMountToHand(bool forceRefresh)
    {
        var toHand = forceMountToHand_ || Model.GetAttr<bool>(EModelAnimTakeWeapon);
        if (!forceRefresh && toHand == IsMountToHand)
            return;
        IsMountToHand = toHand;
        Model.MountComp?.ChangeWeaponMount();
        Model.GetZModelComp<WeaponModelComp>()?.ChangeWeaponMount(toHand);
    }

    /// <summary>The weapon is given away.</summary>
    public void TakeOffWeapon()
    {
        Model.SetAttr(EModelAnimWeaponState, AnimWeaponData.Rent("", "", Fade, -1, false, Fade, -1, false));
        onTakeOffWeapon();
    }

    /// <summary>After other weapons came into the hands.</summary>
    public abstract void ChangeWeaponController();

    /// <summary>What the attributes ask for, from its beginning.</summary>
    public void PlayManualClip() => Play(false);

    /// <summary>The same as far on as it would be by now.</summary>
    public void PlayCurrentState() => Play(true);

    /// <param name="isTemp">those of skills that the model has for a while only</param>
    public VeltTask PreLoadClips(bool isTemp)
    {
        if (Model.GetAttr<ZList<string>>(isTemp ? EModelTempSkillWeaponAnimClips : EModelSkillWeaponAnimClips) is not { Count: > 0 } names)
            return VeltTask.Completed;
        // One of both lists loads at a time.
        (isTemp ? weaponClips_ : tempWeaponClips_).Cancel();
        return (isTemp ? tempWeaponClips_ : weaponClips_).Load(names);
    }

    public void InCutsceneChanged(bool inCutscene)
    {
        if (inCutscene)
            return;
        OnLodChanged(CurrentLod);
        PlayCurrentState();
    }

    protected override async VeltTask OnLoading()
    {
        var state = Model.GetAttr<AnimWeaponData>(EModelAnimWeaponState);
        await VeltTask.WhenAll(baseClips_.Load([state?.MainWeaponData?.clipName, state?.SubWeaponData?.clipName]), PreLoadClips(false));
    }

    protected override void OnLoaded()
    {
        if (!isControllerStateChangedRegistered_ && Model is { EntType: EEntityType.EntChar, AnimComp: { } body })
        {
            body.RegOnControllerStateChanged(onEntityControllerStateChanged_);
            isControllerStateChangedRegistered_ = true;
        }
        RefreshMountToHand(true);
    }

    protected override void OnUnload()
    {
        if (isControllerStateChangedRegistered_)
            Model.AnimComp?.UnregOnControllerStateChanged(onEntityControllerStateChanged_);
        (isControllerStateChangedRegistered_, IsMountToHand, forceMountToHand_) = (false, false, false);
        baseClips_.Clear();
        tempWeaponClips_.Clear();
        weaponClips_.Clear();
    }

    /// <param name="isLate">the clips have begun already: they go on where they would be by now</param>
    private protected abstract void Play(bool isLate);

    private protected abstract void onTakeOffWeapon();

    /// <summary>While the arms put a weapon away it is still in the hand.</summary>
    void onEntityControllerStateChanged(EAnimLayer layer, bool isLoopEnd, float normalizedTime, float length, string mainClipName, in ZControllerState state)
    {
        if (isLoopEnd)
            return;
        forceMountToHand_ = state is { IsBlendableState: true, upperStateEnum: EAnimUpper.EToNormal or EAnimUpper.EMoveToNormal };
        RefreshMountToHand(false);
    }
}
