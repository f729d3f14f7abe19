/*
 * Copies the talent value, cast to int, into the EHudTalentTag attribute and then publishes
 * OnHudRefresh. The attribute is set first, so that whoever redraws on the message finds the new
 * tag.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Hands on to the screens how strong somebody is marked.</summary>
[RegisterService]
public sealed class TalentSystem : ZSystemBase
{
    public TalentSystem(ISubscriber<PureComponentChangedEvent<TalentComponent>> subscriber) => subscriber.Subscribe(static change =>
    {
        if (change.Aspect.Entity is not ZEntity entity)
            return;
        entity.SetAttr(EAttrLocalType.EHudTalentTag, (int)entity.PureComponents.Get<TalentComponent>().Value);
        GlobalBroker.GetPublisher<OnHudRefresh>().Publish(new(entity));
    }).DisposeWith(this);
}
