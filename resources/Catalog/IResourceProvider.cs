namespace ZResource;

/// <summary>Makes what can be loaded from addresses. Null for those that nobody knows.</summary>
public interface IResourceProvider
{
    ICatalog Catalog { get; }

    VeltTask InitAsync();

    bool Exist(uint address, Type type);

    /// <param name="subAddress">Under what the asset is registered, where it is a part of what the address names.</param>
    Asset? Provide(uint address, uint subAddress, Type type);

    Scene? ProvideScene(string address, LoadSceneMode loadMode, bool activateOnLoad, int priority, byte externalFlag);

    int GetDependencyIndex(uint key);

    ReadOnlySpan<uint> ProvideDependencies(int index);
}
