using Zproto;

namespace Orvex.ZGame;

/// <summary>Steers a vehicle. The server begins and ends it.</summary>
public sealed class PlayerCtrlRideControl : PlayerCtrlBase
{
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
        fromState == EActorState.ActorStateDefault ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;
}
