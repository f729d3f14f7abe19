using Zproto;

namespace Orvex.ZGame;

/// <summary>Furnishes a home. The server begins and ends it.</summary>
public sealed class PlayerCtrlHomelandEdit : PlayerCtrlBase
{
    public override EStatusSwitch SwitchCheckStatus => EStatusSwitch.ActorStateHomelandEdit;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => fromState == EActorState.ActorStateDefault ? AskStatus() : ECheckEnterResult.EFailed;
}
