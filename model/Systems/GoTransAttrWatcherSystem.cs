/*
 * Copies position and rotation from a model's attributes to its body, sound and shadow when either
 * attribute changes.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Puts bodies where the attributes of their models say, unless they hang on another one.</summary>
[RegisterService]
public sealed class GoTransAttrWatcherSystem : ZSystemBase
{
    public GoTransAttrWatcherSystem(IPureEntityQuery<ModelAttrGoPositionComponent, ModelAttrGoRotationComponent> query)
    {
        query.Follow<ModelAttrGoPositionComponent>(this, onAttrChanged);
        query.Follow<ModelAttrGoRotationComponent>(this, onAttrChanged);
    }

    static void onAttrChanged(ZModel model)
    {
        // Both queries share one record, so a model that moves and turns is handled once; that is
        // enough, as both values are written below. The record is marked even if the body is
        // missing or not updated.
        if (!ModelChanges.IsFirst(ref model.PureComponents.Get<ModelExecutedRecord>().GoTransAttrChanged) || model.ModelGoComp is not { } body || !isGoNeedUpdate(model))
            return;
        var (position, rotation) = (model.GetAttrGoPosition(), model.GetAttrGoRotation());
        body.Position = position;
        body.Rotation = rotation;
        model.AudioComp?.SetPosition(position);
        model.ShadowComp?.SetPositionAndRotation(position, rotation);
    }

    /// <summary>
    /// A model without a host counts as not riding.
    /// </summary>
    static bool isGoNeedUpdate(ZModel model) =>
        !model.HasParent() && model.Host is not { IsRiding: true };
}
