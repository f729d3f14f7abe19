using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Keeps one attribute in a component of its own. Every record counts, even one with the same value.</summary>
public abstract class AttrComponentConverter<TAttrValue, TComponent> : DisposableBase, IAttrComponentConverter
    where TComponent : struct, IAttrComponent<TAttrValue>
{
    IAttrParser<TAttrValue>? _attrParser;

    protected AttrComponentConverter(IPureEntityQuery<TComponent> query)
    {
        query.Subscribe<AfterCreateLegacyComponentEvent>(created => OnAttrCreate(created.Entity)).DisposeWith(this);
        query.Subscribe<AttrResetEvent>(reset => OnAttrReset(reset.Entity)).DisposeWith(this);
    }

    public abstract EAttrType AttrType { get; }

    public Type AttrValueType => typeof(TAttrValue);

    IAttrParser? IAttrComponentConverter.AttrParser
    {
        get => _attrParser;
        set => _attrParser = value as IAttrParser<TAttrValue>;
    }

    public void ParseProto(ZPureEntity entity, Attr attr)
    {
        var components = entity.PureComponents;
        if (!components.Has<TComponent>())
            return;
        var value = _attrParser!.Parse(attr);
        using var writer = AttrComponentUtil.GetWriter<TComponent>(entity);
        writer.Value.Value = value;
        if (components.Value.IsAlive)
            OnAttrChange(entity);
    }

    /// <summary>The entity is complete; what it was made with came without <see cref="OnAttrChange"/>.</summary>
    protected virtual void OnAttrCreate(ZPureEntity entity) { }

    /// <summary>The value was written; whoever listens to the component hears of it later.</summary>
    protected virtual void OnAttrChange(ZPureEntity entity) { }

    /// <summary>A full set of attributes is about to come.</summary>
    protected virtual void OnAttrReset(ZPureEntity entity)
    {
        using var writer = AttrComponentUtil.GetWriter<TComponent>(entity);
        writer.Value.Value = default!;
    }
}
