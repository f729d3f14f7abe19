using Zproto;

namespace Orvex.ZGame;

/// <summary>Sits in a vehicle that somebody else steers. The server begins and ends it.</summary>
public sealed class PlayerCtrlRide : PlayerCtrlBase
{
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
        fromState == EActorState.ActorStateDefault ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;
}
