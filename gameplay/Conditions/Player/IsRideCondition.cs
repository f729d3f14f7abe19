using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class IsRideCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeIsRide, 1)
{
    /// <summary>
    /// 1 asks for riding, any other number for not riding, which a missing player meets too.
    /// </summary>
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        (Player is { IsRiding: true }) == (parameters[0] == 1);
}
