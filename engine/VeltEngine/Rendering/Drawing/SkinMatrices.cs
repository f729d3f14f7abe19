namespace VeltEngine;

/// <summary>
/// How bones move the meshes of entities. Whoever poses these writes all of a frame before cameras draw them, and before those of each
/// entity what <see cref="Place"/> makes.
/// </summary>
public static class SkinMatrices
{
    /// <summary>How many stand before those of the bones.</summary>
    public const int Before = 2;

    static SkinMatrix[] matrices = [], last = [];
    static int lastCount;

    /// <summary>Somebody draws how far bodies have moved: behind all matrices stand those by which the same bones moved in the last frame.</summary>
    public static bool KeepsLast { get; set; }

    /// <summary>From each matrix to that of the last frame, 0 while none is kept.</summary>
    public static int ToLast { get; private set; }

    internal static ReadOnlySpan<SkinMatrix> All => matrices.AsSpan(0, Count + ToLast);
    internal static int Count { get; private set; }

    /// <summary>Changes with what is in the list.</summary>
    internal static int Version { get; private set; }

    /// <summary>Begins those of the next frame.</summary>
    /// <returns>room for so many, for threads to fill</returns>
    public static SkinMatrix[] Begin(int count)
    {
        if (KeepsLast)
            (matrices, last, lastCount) = (last, matrices, Count);
        ToLast = KeepsLast ? count : 0;
        if (matrices.Length < count + ToLast)
            matrices = new SkinMatrix[Math.Max(count + ToLast, matrices.Length * 2)];
        (Count, Version) = (count, Version + 1);
        return matrices;
    }

    /// <summary>After the bones of an entity were posed.</summary>
    /// <param name="lastFirst">where they stood in the last frame; below 0 for who has just come, and has not moved</param>
    public static void KeepLast(int first, int count, int lastFirst)
    {
        if (ToLast == 0)
            return;
        var isKnown = lastFirst >= 0 && lastFirst + count <= lastCount;
        (isKnown ? last.AsSpan(lastFirst, count) : matrices.AsSpan(first, count)).CopyTo(matrices.AsSpan(first + ToLast));
    }

    /// <summary>Makes a mesh of how an entity was drawn last, which needs no bones.</summary>
    /// <param name="first">see <see cref="Entities.SkinPlace"/></param>
    /// <returns>where the entity was</returns>
    public static Matrix4x4 Bake(Mesh mesh, int first, Mesh target)
    {
        var bones = new Matrix4x4[mesh.BindPoses.Length];
        for (var i = 0; i < bones.Length; i++)
            bones[i] = matrices[first + i].Whole;
        var moved = new float[mesh.VertexCount * mesh.SkinWidth + Skinning.Spill];
        Skinning.Move(mesh, SkinQuality.FourBones, bones, moved);
        target.Clear();
        target.CopyPose(mesh, moved);
        return matrices[first - Before].Whole;
    }

    /// <summary>Where an entity is, and where it was in the last frame.</summary>
    public static void Place(Span<SkinMatrix> before, in Matrix4x4 world, in Matrix4x4 last) => (before[0], before[1]) = (new(world), new(last));
}
