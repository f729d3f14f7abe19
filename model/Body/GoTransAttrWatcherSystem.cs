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
        if (!ModelChanges.IsFirst(ref model.PureComponents.Get<ModelExecutedRecord>().GoTransAttrChanged) || model.ModelGoComp is not { } body)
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
