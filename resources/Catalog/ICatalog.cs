namespace ZResource;

/// <summary>Knows which bundle holds an address and which bundles that one needs.</summary>
public interface ICatalog
{
    VeltTask InitAsync();

    bool GetLocation(uint address, Type type, out ResourceLocation location);

    /// <param name="index">From <see cref="GetDependency"/>.</param>
    ReadOnlySpan<uint> GetDependencies(int index);

    /// <returns>-1 for a bundle that needs no other.</returns>
    int GetDependency(uint key);
}
