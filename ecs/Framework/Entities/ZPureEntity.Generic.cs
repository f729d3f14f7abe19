namespace Orvex.ZGame.Pure;

/// <summary>The base of entity classes that need no kind of their own. <typeparamref name="T"/> is the entity class itself.</summary>
public abstract class ZPureEntity<T> : ZPureEntity where T : ZPureEntity<T>
{
    protected ZPureEntity() => PureComponents = Archetype.CreateStorage(this);

    protected internal sealed override IPureArchetype Archetype
    {
        get
        {
            ZPureArchetypeRegistry<T>.CreateInstanceIfNull();
            return ZPureArchetypeRegistry<T>.Archetype!;
        }
    }

    /// <summary>Tells whoever follows this archetype; the event names this entity, whatever it named before.</summary>
    public void Publish<TEvent>(TEvent evt) where TEvent : struct, IPureEntityEvent
    {
        evt.Entity = this;
        Archetype.EntityCollection!.Publish(evt);
    }
}
