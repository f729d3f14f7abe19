/*
 * Plays the idle that fits the battle show and adds a buff if a disappearance is configured for
 * the host; leaving ends the dissolution.
 */
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Vanishes, and waits where it began.</summary>
sealed class ZStateReset() : ZState(EActorState.ActorStateReset)
{
    public override void OnEnter(EActorState lastState)
    {
        Play(Host.GetLocalAttrInBattleShow() ? EAnimBase.EBattleIdle : EAnimBase.EIdle);
        if (ZEntityHelper.TryGetDisappearDeadCfg(Host, out var show))
            ZEntityHelper.AddClientBuff(Host, show.BuffId);
    }

    public override void OnExit(EActorState toState) => ZEntityHelper.EndDissolution(Host);
}
