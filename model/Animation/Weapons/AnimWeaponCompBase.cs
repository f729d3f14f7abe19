using Orvex.ZAnim;
using VeltEngine;
using Zproto;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Moves the weapons that a body holds, and says whether they are in its hands or put away.</summary>
public abstract class AnimWeaponCompBase : ZModelComp, IInCutsceneChanged
{
    const float Fade = 0.2f;

    readonly ZControllerStateCallback onEntityControllerStateChanged_;
    bool isControllerStateChangedRegistered_, forceMountToHand_;

    protected AnimWeaponCompBase() => onEntityControllerStateChanged_ = onEntityControllerStateChanged;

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
    public abstract void PlayManualClip();

    /// <summary>The same as far on as it would be by now.</summary>
    public abstract void PlayCurrentState();

    /// <param name="isTemp">those of skills that the model has for a while only</param>
    public abstract VeltTask PreLoadClips(bool isTemp);

    public void InCutsceneChanged(bool inCutscene)
    {
        if (inCutscene)
            return;
        OnLodChanged(CurrentLod);
        PlayCurrentState();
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
    }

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
