namespace Orvex.ZGame.Pure;

/// <summary>
/// An object whose data lies in one component storage.
/// Entity objects are pooled: one object and its storage serve many lives.
/// </summary>
public abstract class ZPureEntity
{
    /// <summary>Set once, while the entity object is constructed.</summary>
    public ZPureComponentStorage PureComponents { get; protected set; } = null!;

    protected internal abstract IPureArchetype Archetype { get; }

    protected void AddToEntityCollection() => Archetype.EntityCollection?.Add(this);

    protected void RemoveFromEntityCollection() => Archetype.EntityCollection?.Remove(this);
}
