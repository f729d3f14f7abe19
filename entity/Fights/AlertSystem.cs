/*
 * Keeps a local alert meter in AlertComponent beside the server's ServerAlertComponent. A new
 * component or a server change goes through onAttrChange, which overwrites the local value,
 * updates the display and publishes OnAlertChange. Between those, Tick moves the meter by speed
 * times frame time.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine;
using VeltEngine.Container;

namespace Orvex.ZGame;

/// <summary>How far monsters have noticed somebody. Between two values of the server the meter moves on by itself.</summary>
[RegisterService]
public sealed class AlertSystem : ZSystemBase, ITickable
{
    readonly IPureEntityQuery<ServerAlertComponent, AlertComponent> query_;
    readonly IPublisher<OnAlertChange> combatStatePublisher_;

    public AlertSystem(
        IPureEntityQuery<ServerAlertComponent, AlertComponent> query, ISubscriber<PureComponentChangedEvent<ServerAlertComponent>> serverAlertSubscriber,
        IPublisher<OnAlertChange> combatStatePublisher)
    {
        (query_, combatStatePublisher_) = (query, combatStatePublisher);
        query.Subscribe<AfterCreateLegacyComponentEvent>(created =>
        {
            var host = created.Entity as ZEntity;
            // Has to come before onAttrChange, which sets this flag only to false; the other way
            // round, that false would be overwritten.
            HudUtility.SetHudDisplayValue(host?.Model, EHudDisplaySource.EAlert, true);
            onAttrChange(host);
        }).DisposeWith(this);
        query.OnRemove.Subscribe(static left => left.Entity.PureComponents.Get<AlertComponent>() = default).DisposeWith(this);
        serverAlertSubscriber.Subscribe(change => onAttrChange(change.Aspect.Entity as ZEntity)).DisposeWith(this);
    }

    public void Tick()
    {
        // Speed 0 leaves the meter alone; speed 20 over half a second adds 10.
        foreach (var aspect in query_)
            if (aspect.Entity.PureComponents.Get<ServerAlertComponent>().AttrAlertSpeed is not 0 and var speed)
                aspect.Entity.PureComponents.Get<AlertComponent>().Value += Time.DeltaTime * speed;
    }

    void onAttrChange(ZEntity? host)
    {
        if (host == null)
            return;
        ref readonly var alert = ref host.PureComponents.Get<ServerAlertComponent>();
        host.PureComponents.Get<AlertComponent>().Value = alert.AttrAlertValue;
        // Value 40 at speed 0 passes, and so does value 100 at speed -5; value 100 at speed 0
        // leaves the flag as it was.
        if (alert is { AttrAlertValue: >= 1 and <= 99 } or { AttrAlertSpeed: not 0 })
            HudUtility.SetHudDisplayValue(host.Model, EHudDisplaySource.EAlert, false);
        // A falling meter has a negative speed and fires nothing here.
        if (alert.AttrAlertSpeed >= 1)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.AlertPosStateChange, true, host.Uuid);
        combatStatePublisher_.Publish(new(host));
    }
}
