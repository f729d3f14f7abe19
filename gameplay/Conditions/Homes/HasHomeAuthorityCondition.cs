using Orvex.ZGame.DI;
using Orvex.ZGame.Home;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The player may do this in the home where he is.</summary>
[RegisterService]
public sealed class HasHomeAuthorityCondition(IHomeDataService homes) : ZCondition(EGlobalConditionType.GlobalConditionTypeHasHomeAuthority, 1)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        Player is { } player && homes.CheckCharHasHomeAuthority((ECommunityPlayerAuthorityType)parameters[0], player.CharId);
}
