/*
 * Brackets the player's rise from death with two script calls, one on entry and one on exit;
 * without a Lua client the calls are skipped and the state runs all the same.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Gets up again.</summary>
public sealed class PlayerCtrlResurrection : PlayerCtrlBase
{
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
        fromState == EActorState.ActorStateDead ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        // PlayerCtrlDead leaves this call out when it exits to this state, so scripts do not hear
        // of the same rise twice.
        LuaClient.Instance?.CallTableFunc(null, "Z.Game.OnResurrection");
    }

    public override void OnExit(EActorState toState)
    {
        LuaClient.Instance?.CallTableFunc(null, "Z.Game.OnResurrectionEnd");
        base.OnExit(toState);
    }
}
