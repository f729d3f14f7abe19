namespace VeltEngine;

/// <summary>
/// How bones move the meshes of entities. Whoever poses these writes all of a frame before cameras draw them, and before those of each
/// entity what <see cref="Place"/> makes.
/// </summary>
public static class SkinMatrices
{
    /// <summary>How many stand before those of the bones.</summary>
    public const int Before = 2;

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
