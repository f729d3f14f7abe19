/*
 * Subscribes one handler to both a changed scale and AfterCreateLegacyComponentEvent, and passes
 * the scale on to the model as radius and target scale. An entity without a model is skipped.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Gives an entity's model the size that the server says.</summary>
[RegisterService]
public sealed class AttrScaleSystem : ZSystemBase
{
    public AttrScaleSystem(IPureEntityQuery<AttrScaleComponent> query, ISubscriber<PureComponentChangedEvent<AttrScaleComponent>> scaleSubscriber)
    {
        scaleSubscriber.Subscribe(static change => onScaleChanged(change.Aspect.Entity as ZEntity)).DisposeWith(this);
        query.Subscribe<AfterCreateLegacyComponentEvent>(static created => onScaleChanged(created.Entity as ZEntity)).DisposeWith(this);
        query.OnRemove.Subscribe(static left => left.Entity.PureComponents.Get<AttrScaleComponent>() = default).DisposeWith(this);
    }

    static void onScaleChanged(ZEntity? entity)
    {
        if (entity?.Model is not { } model)
            return;
        // With a scale of 2 and a GetAttrGoRadius of 0.5, the radius passed on is 1.
        model.SetGoRadiusWithScale(entity.GetAttrScale() * model.GetAttrGoRadius());
        model.SetAttrGoScaleTarget(entity.GetAttrScale());
    }
}
