using Orvex.ZGame.DI;
using Orvex.ZGame.Home;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A part of the home is open, or closed.</summary>
[RegisterService]
public sealed class HomeAreaUnlockCondition(IHomeDataService homes) : ZCondition(EGlobalConditionType.GlobalConditionTypeHomeAreaUnlock, 2)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        homes.IsHomeAreaUnlock(parameters[0]) != parameters.IsSet(1);
}
