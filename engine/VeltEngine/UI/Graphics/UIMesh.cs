using System.Runtime.InteropServices;

namespace VeltEngine.UI;

/// <summary>Triangles of one graphic, in its own units.</summary>
public sealed class UIMesh
{
    readonly List<UIVertex> vertices = [];
    readonly List<int> indices = [];

    public int Count => vertices.Count;

    public void Clear()
    {
        vertices.Clear();
        indices.Clear();
    }

    public void AddVertex(in UIVertex v) => vertices.Add(v);

    public void AddVertex(Vector2 position, Vector2 uv, Color32 color) => vertices.Add(Corner(position.X, position.Y, uv.X, uv.Y, color));

    public void AddTriangle(int a, int b, int c)
    {
        indices.Add(a);
        indices.Add(b);
        indices.Add(c);
    }

    /// <summary>Four corners in order round the quad.</summary>
    public void AddQuad(UIVertex[] four) => AddQuad(four[0], four[1], four[2], four[3]);

    public void Get(int i, out UIVertex v) => v = vertices[i];
    public void Set(int i, in UIVertex v) => vertices[i] = v;

    /// <summary>Hands a value of the whole graphic to its shader, in each vertex.</summary>
    public void SetUv1(Vector4 value)
    {
        foreach (ref var vertex in Vertices)
            vertex.Uv1 = value;
    }

    internal Span<UIVertex> Vertices => CollectionsMarshal.AsSpan(vertices);
    internal ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(indices);

    /// <summary>Text may stand out of its graphic's rectangle.</summary>
    internal Rect Bounds
    {
        get
        {
            var (min, max) = (vertices[0].Position, vertices[0].Position);
            foreach (ref readonly var vertex in Vertices)
                (min, max) = (Vector3.Min(min, vertex.Position), Vector3.Max(max, vertex.Position));
            return new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
        }
    }

    internal void AddQuad(in UIVertex a, in UIVertex b, in UIVertex c, in UIVertex d)
    {
        var first = vertices.Count;
        vertices.Add(a);
        vertices.Add(b);
        vertices.Add(c);
        vertices.Add(d);
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first, first + 2, first + 3);
    }

    /// <summary>An upright rectangle with the texture's rectangle on it; both given by their lower left and upper right corner.</summary>
    public void AddRectangle(Vector2 min, Vector2 max, Vector2 uvMin, Vector2 uvMax, Color32 color)
    {
        AddQuad(
            Corner(min.X, min.Y, uvMin.X, uvMin.Y, color), Corner(min.X, max.Y, uvMin.X, uvMax.Y, color),
            Corner(max.X, max.Y, uvMax.X, uvMax.Y, color), Corner(max.X, min.Y, uvMax.X, uvMin.Y, color));
    }

    static UIVertex Corner(float x, float y, float u, float v, Color32 color) => new()
    {
        Position = new Vector3(x, y), Normal = Vector3.Back, Tangent = new Vector4(1, 0, 0, -1), Color = color, Uv0 = new Vector4(u, v),
    };
}
