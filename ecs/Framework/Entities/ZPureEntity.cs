using DAraz.Pool.Collections;

namespace Orvex.ZGame.Pure;

/// <summary>
/// An object whose data lies in one component storage.
/// Entity objects are pooled: one object and its storage serve many lives. Scripts know the class as a list node.
/// </summary>
public abstract class ZPureEntity : ZRingListSlim<ZPureEntity>.Node
{
    /// <summary>Set once, while the entity object is constructed.</summary>
    public ZPureComponentStorage PureComponents { get; protected set; } = null!;

    protected internal abstract IPureArchetype Archetype { get; }

    protected void AddToEntityCollection() => Archetype.EntityCollection?.Add(this);

    protected void RemoveFromEntityCollection() => Archetype.EntityCollection?.Remove(this);
}
