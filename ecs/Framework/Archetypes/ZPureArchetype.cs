using System.Reflection;

namespace Orvex.ZGame.Pure;

public class ZPureArchetype : IPureArchetype
{
    static readonly ZPureComponentStorage EmptyStorage = new();

    public IPureEntityCollection? EntityCollection { get; private set; }

    /// <summary>Null where the entity class declares no storage: its entities then share an empty one.</summary>
    public Type? PureComponentStorageType { get; protected set; }

    void IPureArchetype.SetEntityCollection(IPureEntityCollection? collection) => EntityCollection = collection;

    public bool HasPureComponent<TPureComponent>() where TPureComponent : struct =>
        PureComponentStorageType?.IsAssignableTo(typeof(IPureComponentAccessor<TPureComponent>)) ?? false;

    public ZPureComponentStorage CreateStorage(ZPureEntity entity)
    {
        if (PureComponentStorageType == null)
            return EmptyStorage;
        var storage = (ZPureComponentStorage)Activator.CreateInstance(PureComponentStorageType)!;
        storage.Entity = entity;
        return storage;
    }

    /// <summary>The storage class that an entity class or one of its bases names.</summary>
    protected static Type? StorageTypeOf(Type entityClass) =>
        entityClass.GetCustomAttribute<ZPureComponentStorageTypeAttribute>(true)?.Type;
}
