/*
 * Passes combat events on to the HudComp of the entity they name. The constructor subscribes to
 * each event once and ties the subscription to this system with DisposeWith. The handlers are
 * static and hold no state: they find the component through HudOf, which HudSystemNormal uses too,
 * and drop the event if there is none.
 */
using Orvex.Hud;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Tells those that it happens to of blows, health and the like.</summary>
[RegisterService]
public sealed class HudSystemBattle : ZSystemBase
{
    public HudSystemBattle(ISubscriber<HudDamageEvent> damage, ISubscriber<OnDamageTotalEvent> total, ISubscriber<OnHudBuffTipsEvent> buffTips, ISubscriber<OnAlertChange> alert,
        ISubscriber<OnHpChangeEvent> hp, ISubscriber<OnUnBreakChangeEvent> unBreak, ISubscriber<OnPartChangeEvent> parts, ISubscriber<OnReviveEvent> revive, ISubscriber<OnHudCampChange> camp)
    {
        alert.Subscribe(static e => HudOf(e.Target)?.OnCombatStateChange()).DisposeWith(this);
        damage.Subscribe(static e =>
        {
            // Read at each event and not at subscription, so switching the numbers off works at
            // once. Totals below follow the same switch; health and parts don't.
            if (!HudMgr.Instance.IsHudNumberClose)
                HudOf(e.Target)?.OnDamage(e.DamageData);
        }).DisposeWith(this);
        total.Subscribe(static e =>
        {
            if (!HudMgr.Instance.IsHudNumberClose)
                HudOf(e.Target)?.OnDamageTotal(e.Damage);
        }).DisposeWith(this);
        buffTips.Subscribe(static e => HudOf(e.Target)?.OnBuffTips(e.BuffTipsData)).DisposeWith(this);
        hp.Subscribe(static e => HudOf(e.Target)?.OnHpChanged()).DisposeWith(this);
        unBreak.Subscribe(static e => HudOf(e.Target)?.OnUnBreakChange()).DisposeWith(this);
        parts.Subscribe(static e => HudOf(e.Target)?.OnPartHpChanged(e.DamagedParts)).DisposeWith(this);
        revive.Subscribe(static e => HudOf(e.Target)?.OnReviveChange(e.IsDead)).DisposeWith(this);
        // A new camp takes the whole plate down and loads it again, where a Refresh would only
        // renew the content.
        camp.Subscribe(static e => HudOf(e.Target)?.Rebuild()).DisposeWith(this);
    }

    /// <summary>
    /// Null for a missing target or one without a model, so callers need the ?. that follows.
    /// </summary>
    internal static HudComp? HudOf(ZEntity? target) => target?.Model?.GetZModelComp<HudComp>();
}
