using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Keeps several attributes in one component, each at its place.</summary>
public abstract class PackAttrComponentConverter<TAttrValue, TComponent> : DisposableBase, IAttrFilterProvider
    where TComponent : struct, IPackAttrComponent<TAttrValue>
{
    readonly List<IAttrFilter> _filters = [];

    protected PackAttrComponentConverter(IPureEntityQuery<TComponent> query, params ReadOnlySpan<EAttrType> attrTypes)
    {
        foreach (var type in attrTypes)
            _filters.Add(new FieldFilter(this, type, _filters.Count));
        query.Subscribe<AfterCreateLegacyComponentEvent>(created => OnAttrCreate(created.Entity)).DisposeWith(this);
        query.Subscribe<AttrResetEvent>(reset => OnAttrReset(reset.Entity)).DisposeWith(this);
    }

    public IEnumerable<IAttrFilter> AttrFilters => _filters;

    /// <inheritdoc cref="AttrComponentConverter{TAttrValue, TComponent}.OnAttrCreate"/>
    protected virtual void OnAttrCreate(ZPureEntity entity) { }

    /// <inheritdoc cref="AttrComponentConverter{TAttrValue, TComponent}.OnAttrChange"/>
    protected virtual void OnAttrChange(ZPureEntity entity) { }

    static void OnAttrReset(ZPureEntity entity)
    {
        using var writer = AttrComponentUtil.GetWriter<TComponent>(entity);
        writer.Value = default;
    }

    sealed class FieldFilter(PackAttrComponentConverter<TAttrValue, TComponent> converter, EAttrType attrType, int index) : IAttrFilter
    {
        public EAttrType AttrType => attrType;

        public void ParseProto(ZPureEntity entity, Attr attr)
        {
            var components = entity.PureComponents;
            if (!components.Has<TComponent>())
                return;
            var value = AttrParser<TAttrValue>.Parse(attr);
            using var writer = AttrComponentUtil.GetWriter<TComponent>(entity);
            writer.Value[index] = value;
            if (components.Value.IsAlive)
                converter.OnAttrChange(entity);
        }
    }
}
