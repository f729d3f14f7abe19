using Zproto;

namespace Orvex.ZGame;

/// <summary>Is moved by the server.</summary>
public sealed class PlayerCtrlTeleport : PlayerCtrlBase
{
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => ECheckEnterResult.ESuccess;
}
