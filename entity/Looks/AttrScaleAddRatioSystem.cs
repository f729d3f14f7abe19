/*
 * Copies the scale speed of an entity into the zoom component of its model, both when the
 * attribute component changes and when the creation event arrives. Both subscriptions end with the
 * system.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Gives an entity's model the speed at which it grows and shrinks.</summary>
[RegisterService]
public sealed class AttrScaleAddRatioSystem : ZSystemBase
{
    public AttrScaleAddRatioSystem(
        IPureEntityQuery<AttrScaleAddRatioComponent> query, ISubscriber<PureComponentChangedEvent<AttrScaleAddRatioComponent>> scaleAddRatioSubscriber)
    {
        scaleAddRatioSubscriber.Subscribe(static change => onScaleAddRatioChanged(change.Aspect.Entity as ZEntity)).DisposeWith(this);
        query.Subscribe<AfterCreateLegacyComponentEvent>(static created => onScaleAddRatioChanged(created.Entity as ZEntity)).DisposeWith(this);
    }

    static void onScaleAddRatioChanged(ZEntity? entity)
    {
        // An entity of another kind or without a model is passed over.
        if (entity?.Model is { } model)
            model.PureComponents.Get<ModelAttrGoZoomComponent>().ZoomSpeed = entity.GetAttrScaleAddRatio();
    }
}
