using DAraz;
using DAraz.Pool.Collections;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Keeps a map attribute in a dictionary of a component; the server sends what changes in it.</summary>
public abstract class MapAttrFilterBase<TKey, TValue, TComponent> : ZSystemBase, IMapAttrFilter
    where TKey : struct where TValue : notnull where TComponent : struct
{
    private protected MapAttrFilterBase(IPureEntityQuery<TComponent> query) =>
        query.Subscribe<AttrResetEvent>(reset => onClear(reset.Entity)).DisposeWith(this);

    public abstract EAttrType AttrType { get; }

    public virtual void ParseProto(ZPureEntity entity, MapAttr attr)
    {
        if (!entity.PureComponents.Has<TComponent>())
            return;
        var map = GetDictionary(entity);
        // The hook is for resets alone.
        if (attr.IsClear)
            map.Clear();
        for (int i = 0, count = attr.Attrs.Count; i < count; i++)
            Apply(entity, map, attr.Attrs[i]);
    }

    /// <summary>Opens the map of the component for writing, so that its change is announced.</summary>
    protected ZDictionary<TKey, TValue> GetDictionary(ZPureEntity entity)
    {
        using var writer = AttrComponentUtil.GetWriter<TComponent>(entity);
        return MapOf(ref writer.Value);
    }

    /// <summary>The component's map, made if there is none yet.</summary>
    protected abstract ZDictionary<TKey, TValue> MapOf(ref TComponent component);

    protected virtual void onAdd(ZPureEntity entity, TKey key, TValue value) { }

    protected virtual void onRemove(ZPureEntity entity, TKey key) { }

    protected virtual void onUpdate(ZPureEntity entity, TKey key, TValue value) { }

    /// <summary>A full set of attributes is about to come.</summary>
    protected virtual void onClear(ZPureEntity entity) => GetDictionary(entity).Clear();

    private protected abstract TValue? Decode(MapAttrValue entry);

    void Apply(ZPureEntity entity, ZDictionary<TKey, TValue> map, MapAttrValue entry)
    {
        var key = AttrCreator.ParseMapKey(entry, MapAttr<TKey, TValue>.KeyFieldCodec);
        if (entry.IsRemove)
        {
            if (map.Remove(key))
                onRemove(entity, key);
            else
                ZDebug.LogError("AttrGMTestStructMap remove failed, key:{0} not found", key);
        }
        else if (Decode(entry) is not { } value)
            ZDebug.LogError("{0} has no value for the key {1}", AttrType, key);
        else if (map.ContainsKey(key))
        {
            map[key] = value;
            onUpdate(entity, key, value);
        }
        else
        {
            map.Add(key, value);
            onAdd(entity, key, value);
        }
    }
}
