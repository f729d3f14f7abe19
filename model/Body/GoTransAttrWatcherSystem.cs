using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Puts bodies where the attributes of their models say, unless they hang on another one.</summary>
[RegisterService]
public sealed class GoTransAttrWatcherSystem : ZSystemBase
{
    public GoTransAttrWatcherSystem(IPureEntityQuery<ModelAttrGoPositionComponent, ModelAttrGoRotationComponent> query)
    {
        query.FollowChange<ModelAttrGoPositionComponent>(this, onAttrChanged);
        query.FollowChange<ModelAttrGoRotationComponent>(this, onAttrChanged);
        // Where it is put in its first frame comes as a change.
        query.FollowCreation(this, Place);
    }

    static void onAttrChanged(ZModel model)
    {
        if (ModelChanges.IsFirst(ref model.PureComponents.Get<ModelExecutedRecord>().GoTransAttrChanged))
            Place(model);
    }

    static void Place(ZModel model)
    {
        if (model.ModelGoComp is not { } body)
            return;
        var (position, rotation) = (model.GetAttrGoPosition(), model.GetAttrGoRotation());
        model.AudioComp?.SetPosition(position);
        if (model.HasParent())
            return;
        body.Position = position;
        body.Rotation = rotation;
        model.ShadowComp?.SetPositionAndRotation(position, rotation);
    }
}
