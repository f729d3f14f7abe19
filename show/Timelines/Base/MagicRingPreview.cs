using VeltEngine;

namespace Magic;

/// <summary>Shows the reach of an attack: a piece of a ring, as high as a wall.</summary>
public sealed class MagicRingPreview : VeltBehaviour
{
    [SerializeField] float innerRadius_ = 2, outsideRadius_ = 5, height_ = 10;
    [SerializeField] int blockCounts_ = 40;

    /// <summary>Degrees, from straight ahead to the right.</summary>
    [SerializeField] float angle_ = 180;

    Mesh mesh = null!;

    protected override void Awake()
    {
        mesh = new();
        if (GetComponent<MeshFilter>() is { } filter)
            filter.SharedMesh = mesh;
        GenerateMesh(angle_, innerRadius_, outsideRadius_, height_);
    }

    public void GenerateMesh(float angle, float innerRadius, float outsideRadius, float height)
    {
        (angle_, innerRadius_, outsideRadius_, height_) = (angle, innerRadius, outsideRadius, height);
        // Each edge has four corners: inside below and above, outside below and above.
        var corners = new Vector3[4 * (blockCounts_ + 1)];
        for (var edge = 0; edge <= blockCounts_; edge++)
        {
            var (sin, cos) = MathF.SinCos(angle * Mathf.Deg2Rad * edge / blockCounts_);
            for (var corner = 0; corner < 4; corner++)
                corners[4 * edge + corner] = new Vector3(sin, 0, cos) * (corner < 2 ? innerRadius : outsideRadius) + Vector3.Up * (corner % 2 * height);
        }
        var triangles = new List<int>(24 * blockCounts_ + 12);
        for (var (i, next) = (0, 4); next < corners.Length; (i, next) = (next, next + 4))
        {
            AddQuad(i, i + 1, next + 1, next);
            AddQuad(next + 2, next + 3, i + 3, i + 2);
            AddQuad(next, next + 2, i + 2, i);
            AddQuad(i + 1, i + 3, next + 3, next + 1);
        }
        var last = corners.Length - 4;
        AddQuad(1, 0, 2, 3);
        AddQuad(last + 2, last, last + 1, last + 3);
        mesh.SetVertices(corners);
        mesh.SetIndices<int>([.. triangles], Topology.Triangles, 0);

        void AddQuad(int a, int b, int c, int d) => triangles.AddRange([a, b, c, c, d, a]);
    }
}
