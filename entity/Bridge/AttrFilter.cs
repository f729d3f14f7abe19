using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>One attribute of several that make up a component.</summary>
public abstract class AttrFilter<TAttrValue, TAttrParser> : IAttrFilter where TAttrParser : IAttrParser<TAttrValue>, new()
{
    readonly TAttrParser parser = new();

    public abstract EAttrType AttrType { get; }

    public void ParseProto(ZPureEntity entity, Attr attr) => SetValue(entity, parser.Parse(attr));

    /// <summary>Entities without the component have no use for it.</summary>
    protected abstract void SetValue(ZPureEntity entity, TAttrValue value);
}
