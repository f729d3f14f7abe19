/*
 * Stores several attributes of one value type in a single component, addressed by index. The
 * constructor makes a PackAttrFieldFilter for each of AttrTypes; ZAttrCollectionFilter collects
 * these through AttrFilters, and each hands its records back to ParseProto with its index. The
 * parser must be set before the first record comes, which AttrComponentConverterManager does.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Keeps several attributes in one component, each at its place.</summary>
public abstract class PackAttrComponentConverter<TAttrValue, TComponent> : DisposableBase, IPackAttrComponentConverter
    where TComponent : struct, IPackAttrComponent<TAttrValue>
{
    readonly List<IAttrFilter> _filters = [];
    IAttrParser<TAttrValue>? _attrParser;

    protected PackAttrComponentConverter(IPureEntityQuery<TComponent> query)
    {
        // AttrTypes is read before the constructor body of the derived class runs, so an override
        // must not depend on anything set there. The count before each Add gives the indices 0, 1,
        // 2 and so on.
        foreach (var type in AttrTypes)
            _filters.Add(new PackAttrFieldFilter(type, _filters.Count, this));
        query.Subscribe<AfterCreateLegacyComponentEvent>(created => OnAttrCreate(created.Entity)).DisposeWith(this);
        query.Subscribe<AttrResetEvent>(reset => OnAttrReset(reset.Entity)).DisposeWith(this);
    }

    public IEnumerable<IAttrFilter> AttrFilters => _filters;

    public abstract IEnumerable<EAttrType> AttrTypes { get; }

    public Type AttrValueType => typeof(TAttrValue);

    IAttrParser? IPackAttrComponentConverter.AttrParser
    {
        get => _attrParser;
        set => _attrParser = value as IAttrParser<TAttrValue>;
    }

    public void ParseProto(ZPureEntity entity, Attr attr, int index)
    {
        var components = entity.PureComponents;
        if (!components.Has<TComponent>())
            return;
        // Decoding comes before the writer is opened, so a record that fails to decode leaves the
        // component untouched.
        var value = _attrParser!.Parse(attr);
        using var writer = AttrComponentUtil.GetWriter<TComponent>(entity);
        writer.Value[index] = value;
        // Until the entity is alive the hook is skipped, and OnAttrCreate has to cover those
        // values. The writer is still open during the hook and is disposed when the method
        // returns.
        if (components.Value.IsAlive)
            OnAttrChange(entity);
    }

    /// <inheritdoc cref="AttrComponentConverter{TAttrValue, TComponent}.OnAttrCreate"/>
    protected virtual void OnAttrCreate(ZPureEntity entity) { }

    /// <inheritdoc cref="AttrComponentConverter{TAttrValue, TComponent}.OnAttrChange"/>
    protected virtual void OnAttrChange(ZPureEntity entity) { }

    static void OnAttrReset(ZPureEntity entity)
    {
        // Clears all places at once, without calling OnAttrChange.
        using var writer = AttrComponentUtil.GetWriter<TComponent>(entity);
        writer.Value = default;
    }
}
