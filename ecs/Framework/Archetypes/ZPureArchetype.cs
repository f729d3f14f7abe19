using System.Reflection;

namespace Orvex.ZGame.Pure;

public class ZPureArchetype : IPureArchetype
{
    IPureEntityCollection? IPureArchetype.EntityCollection => EntityCollection;

    /// <inheritdoc cref="IPureArchetype.EntityCollection"/>
    /// <remarks>By its class: calls through the interface would take too long for all that is announced there.</remarks>
    public ZPureEntityCollection? EntityCollection { get; private set; }

    /// <summary>Null where the entity class declares none: its entities then have no components but the record of their life.</summary>
    public Type? PureComponentStorageType { get; protected set; }

    void IPureArchetype.SetEntityCollection(ZPureEntityCollection? collection) => EntityCollection = collection;

    public bool HasPureComponent<TPureComponent>() where TPureComponent : struct =>
        PureComponentStorageType?.IsAssignableTo(typeof(IPureComponentAccessor<TPureComponent>)) ?? false;

    public ZPureComponentStorage CreateStorage(ZPureEntity entity)
    {
        var storage = PureComponentStorageType == null ? new() : (ZPureComponentStorage)Activator.CreateInstance(PureComponentStorageType)!;
        storage.Entity = entity;
        storage.archetype = this;
        return storage;
    }

    /// <summary>The storage class that an entity class or one of its bases names.</summary>
    protected static Type? StorageTypeOf(Type entityClass) =>
        entityClass.GetCustomAttribute<ZPureComponentStorageTypeAttribute>(true)?.Type;
}
