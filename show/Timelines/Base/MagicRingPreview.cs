using VeltEngine;

namespace Magic;

/// <summary>Shows the reach of an attack: a piece of a ring, as high as a wall.</summary>
public sealed class MagicRingPreview : VeltBehaviour
{
    [SerializeField] float innerRadius_ = 2, outsideRadius_ = 5, height_ = 10;
    [SerializeField] int blockCounts_ = 40;

    /// <summary>Degrees, from straight ahead to the right.</summary>
    [SerializeField] float angle_ = 180;

    /// <summary>Radians of a block, and where the next one begins.</summary>
    [SerializeField] float increment_ = 0, currentAngle_ = 0;
    [SerializeField] MeshFilter? meshFilter_ = null;

    Mesh mesh = null!;

    protected override void Awake()
    {
        mesh = new();
        meshFilter_ = GetComponent<MeshFilter>();
        meshFilter_?.SharedMesh = mesh;
        GenerateMesh(angle_, innerRadius_, outsideRadius_, height_);
    }

    public void GenerateMesh(float angle, float innerRadius, float outsideRadius, float height)
    {
        (angle_, innerRadius_, outsideRadius_, height_) = (angle, innerRadius, outsideRadius, height);
        increment_ = angle * Mathf.Deg2Rad / blockCounts_;
        var corners = GenerateVertics();
        mesh.SetVertices([.. corners]);
        mesh.SetIndices<int>([.. FillTriangles(corners.Count)], Topology.Triangles, 0);
    }

    /// <returns>the inner wall, then the outer one: of each block where it begins, below and above, and where it ends, above and below</returns>
    public List<Vector3> GenerateVertics()
    {
        var (corners, up) = (new List<Vector3>(8 * blockCounts_), Vector3.Up * height_);
        foreach (var radius in (ReadOnlySpan<float>)[innerRadius_, outsideRadius_])
        {
            currentAngle_ = 0;
            for (var block = 0; block < blockCounts_; block++)
            {
                var begin = At(radius);
                currentAngle_ += increment_;
                var end = At(radius);
                corners.AddRange([begin, begin + up, end + up, end]);
            }
        }
        return corners;

        Vector3 At(float radius) => new Vector3(MathF.Sin(currentAngle_), 0, MathF.Cos(currentAngle_)) * radius;
    }

    public List<int> FillTriangles(int vertCount)
    {
        var (triangles, half) = (new List<int>(3 * vertCount + 12), vertCount / 2);
        for (var (i, o) = (0, half); i < half; (i, o) = (i + 4, o + 4))
        {
            triangles.AddRange(GetTriangleOrder(i, i + 1, i + 2, i + 3));
            triangles.AddRange(GetTriangleOrder(o + 3, o + 2, o + 1, o));
            triangles.AddRange(GetTriangleOrder(i + 3, o + 3, o, i));
            triangles.AddRange(GetTriangleOrder(i + 1, o + 1, o + 2, i + 2));
        }
        triangles.AddRange(GetTriangleOrder(1, 0, half, half + 1));
        triangles.AddRange(GetTriangleOrder(vertCount - 2, vertCount - 1, half - 1, half - 2));
        return triangles;
    }

    public List<int> GetTriangleOrder(int p1, int p2, int p3, int p4) => [p1, p2, p3, p3, p4, p1];
}
