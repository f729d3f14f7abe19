using DAraz;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Hands on the states of objects that come as an attribute. <see cref="ServerStateEntityMgr"/> alone holds them, since notices change them too.</summary>
public abstract class ObjectStatesFilter<TComponent> : ZSystemBase, IMapAttrFilter where TComponent : struct
{
    private protected ObjectStatesFilter(IPureEntityQuery<TComponent> query) => query.Subscribe<AttrResetEvent>(_ => Clear()).DisposeWith(this);

    public abstract EAttrType AttrType { get; }

    protected static ServerStateEntityMgr Objects => ServerStateEntityMgr.Instance;

    static FieldCodec<long> KeyCodec => MapAttr<long, ServerStateObjectInteractionParam>.KeyFieldCodec;

    public void ParseProto(ZPureEntity entity, MapAttr attr)
    {
        if (!entity.PureComponents.Has<TComponent>())
            return;
        // A full map leaves alone what only notices have told.
        for (int i = 0, count = attr.Attrs.Count; i < count; i++)
        {
            var entry = attr.Attrs[i];
            if (entry.IsRemove)
                Remove(AttrCreator.ParseMapKey(entry, KeyCodec));
            else if (AttrCreator.ParseMapStructAttr<long, ServerStateObjectInteractionParam>(entry, KeyCodec).Value is { } state)
            {
                Update(state);
                state.Recycle();
            }
            else
                ZDebug.LogError("{0} has an object without a state", AttrType);
        }
    }

    protected abstract void Update(ServerStateObjectInteractionParam state);

    protected abstract void Remove(long uuid);

    protected abstract void Clear();
}
