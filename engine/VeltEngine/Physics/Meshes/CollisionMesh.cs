namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

/// <summary>A mesh made ready for collisions, shared by all colliders of that form.</summary>
abstract class CollisionMesh(int id, MeshCache? owner) : LibraryObject
{
    int references;

    public int Id => id;

    /// <summary>Null for a single mesh, which its maker releases.</summary>
    public MeshCache? Owner => owner;

    /// <summary>The colliders on it, and whoever else wants it to stay.</summary>
    public int References => references;

    public abstract ReadOnlySpan<Vector3> Vertices { get; }

    /// <summary>Corners in threes.</summary>
    public abstract ReadOnlySpan<int> Triangles { get; }

    public void Refer(bool more) => Interlocked.Add(ref references, more ? 1 : -1);

    /// <summary>A copy of the caller's vertices, null when one of them lies nowhere.</summary>
    protected static unsafe Vector3[]? Copy(VeltEngine.Vector3* vertices, uint count)
    {
        if (vertices == null || count == 0 || count > Array.MaxLength)
            return null;
        var copy = new ReadOnlySpan<Vector3>(vertices, (int)count).ToArray();
        foreach (var vertex in copy)
            if (!vertex.IsFinite())
                return null;
        return copy;
    }
}
