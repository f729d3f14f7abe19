/*
 * Forwards the display state of bosses to Lua as one event with the boss's Uuid, whether its
 * health is shown and whether its component is still present. A change sends the Enabled value and
 * true; a removal first clears Enabled, then sends false for both.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Tells the scripts which bosses have their health shown.</summary>
[RegisterService]
public sealed class BossUISystem : ZSystemBase
{
    const string UpdateBossUI = "ON_UPDATE_BOSSUI";

    public BossUISystem(ISubscriber<PureComponentChangedEvent<BossUIComponent>> subscriber, IPureEntityQuery<BossUIComponent> query)
    {
        subscriber.Subscribe(static change => Tell(change.Aspect.Entity, change.Read().Value.Enabled, true)).DisposeWith(this);
        query.OnRemove.Subscribe(static left =>
        {
            left.Entity.PureComponents.Get<BossUIComponent>().Enabled = false;
            Tell(left.Entity, false, false);
        }).DisposeWith(this);

        static void Tell(ZPureEntity entity, bool isShown, bool isHere)
        {
            // Entities that are no boss end here, so the scripts get no event for them.
            if (entity is ZEntity { IsBoss: true } boss)
                CallLuaBridge.SendEvent(UpdateBossUI, boss.Uuid, isShown, isHere);
        }
    }
}
