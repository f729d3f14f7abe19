namespace VeltEngine;

/// <summary>
/// How bones move the meshes of entities. Whoever poses these writes all of a frame before cameras draw them, and before those of each
/// entity the place that it had in the last frame.
/// </summary>
public static class SkinMatrices
{
    static SkinMatrix[] matrices = [];

    internal static ReadOnlySpan<SkinMatrix> All => matrices.AsSpan(0, Count);
    internal static int Count { get; private set; }

    /// <summary>Changes with what is in the list.</summary>
    internal static int Version { get; private set; }

    /// <summary>Begins those of the next frame.</summary>
    /// <returns>room for so many, for threads to fill</returns>
    public static SkinMatrix[] Begin(int count)
    {
        if (matrices.Length < count)
            matrices = new SkinMatrix[Math.Max(count, matrices.Length * 2)];
        (Count, Version) = (count, Version + 1);
        return matrices;
    }
}
