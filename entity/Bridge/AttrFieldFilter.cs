using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>One attribute of several that make up a component. Entities without the component have no use for it.</summary>
public abstract class AttrFieldFilter<TAttrValue, TComponent> : IAttrFilter where TComponent : struct
{
    public abstract EAttrType AttrType { get; }

    public void ParseProto(ZPureEntity entity, Attr attr)
    {
        if (!entity.PureComponents.Has<TComponent>())
            return;
        var value = AttrParser<TAttrValue>.Parse(attr);
        using var writer = AttrComponentUtil.GetWriter<TComponent>(entity);
        SetValue(ref writer.Value, value);
    }

    protected abstract void SetValue(ref TComponent component, TAttrValue value);
}
