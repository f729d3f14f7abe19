using Zproto;

namespace Orvex.ZGame;

/// <summary>While somebody comes back to life, the player can do nothing.</summary>
sealed class ZStateResurrection() : ZState(EActorState.ActorStateResurrection)
{
    const int operation = 10003;

    /// <summary>All kinds of input.</summary>
    const ulong everything = uint.MaxValue;

    public override void OnEnter(EActorState lastState) => Ignore(true);

    public override void OnExit(EActorState toState) => Ignore(false);

    void Ignore(bool isIgnored)
    {
        HudUtility.SetHudSwitchValue(Host.Model, EAttrModelType.EHudTitleSwitchMask, EHudVisibleSource.ERevive, isIgnored);
        if (Host.IsPlayer)
            ZIgnoreMgr.Instance.SetInputIgnore(everything, isIgnored, EIgnoreMaskSource.EResurrection, operation);
    }
}
