using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Some things can be broken only from a level on.</summary>
[RegisterService]
public sealed class PivotGuideSystem : ZSystemBase
{
    public PivotGuideSystem(IPlayerEntityService playerEntityService, ISubscriber<ConditionEvent> conditions) =>
        conditions.Subscribe(change => playerEntityService.PlayerEntity?.GetComponent<PivotGuideComp>()?.OnReceiveConditionEvent(change.ConditionType)).DisposeWith(this);
}
