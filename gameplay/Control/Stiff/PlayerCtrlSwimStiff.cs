using Zproto;

namespace Orvex.ZGame;

/// <summary>Suffers a blow in the water. The server begins and ends it.</summary>
public sealed class PlayerCtrlSwimStiff : PlayerCtrlBase
{
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
        fromState == EActorState.ActorStateSwim ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;
}
