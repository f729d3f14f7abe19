using Zproto;

namespace Orvex.ZGame;

/// <summary>Appears in the world. The server ends it.</summary>
public sealed class PlayerCtrlBorn : PlayerCtrlBase
{
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => ECheckEnterResult.ESuccess;
}
