namespace Orvex.ZGame.Pure;

/// <summary>What all entities of one class have in common.</summary>
public interface IPureArchetype
{
    /// <summary>The living entities of the class; null while no game scope exists.</summary>
    IPureEntityCollection? EntityCollection { get; }

    bool HasPureComponent<TPureComponent>() where TPureComponent : struct;

    internal void SetEntityCollection(ZPureEntityCollection? collection);

    ZPureComponentStorage CreateStorage(ZPureEntity entity);
}

/// <summary>Names an archetype by its entity class.</summary>
public interface IPureArchetype<T> : IPureArchetype where T : ZPureEntity;
