/*
 * Gives passes the geometry for drawing over a whole target and remembers the device's answers
 * about formats. The meshes are built by Make on first use and then kept. Cover is the short way
 * to draw one pass of a material with the triangle. The answers stay in two static dictionaries
 * until ClearSystemInfoCache empties them.
 */
namespace Halvor.Rendering;

/// <summary>Shapes that cover a target, and what the device can do with a format.</summary>
public static class ZRenderingUtils
{
    static readonly Dictionary<(GraphicsFormat, FormatUsage), bool> m_GraphicsFormatSupport = [];
    static readonly Dictionary<RenderTextureFormat, bool> m_RenderTextureFormatSupport = [];

    /// <summary>One triangle whose visible part is the whole target.</summary>
    public static Mesh fullscreenTriangleMesh => field ??= Make("Fullscreen Triangle",
        [new(-1, -1, -1), new(-1, 3, -1), new(3, -1, -1)], [new(0, 0), new(0, 2), new(2, 0)], [0, 1, 2]);

    /// <summary>
    /// Both triangles share the edge between corners 1 and 2, and together they fill the square
    /// from -1 to 1.
    /// </summary>
    public static Mesh fullscreenMesh => field ??= Make("Fullscreen Quad",
        [new(-1, -1), new(-1, 1), new(1, -1), new(1, 1)], [new(0, 0), new(0, 1), new(1, 0), new(1, 1)], [0, 1, 2, 2, 1, 3]);

    /// <summary>
    /// Asks the device once for each format; a "no" is remembered as well, since TryGetValue tells
    /// a stored false from a missing entry.
    /// </summary>
    public static bool SupportsRenderTextureFormat(RenderTextureFormat format) =>
        m_RenderTextureFormatSupport.TryGetValue(format, out var known) ? known : m_RenderTextureFormatSupport[format] = GraphicsDevice.Supports(format);

    public static bool SupportsGraphicsFormat(GraphicsFormat format, FormatUsage usage) =>
        m_GraphicsFormatSupport.TryGetValue((format, usage), out var known) ? known : m_GraphicsFormatSupport[(format, usage)] = GraphicsDevice.Supports(format, usage);

    public static void ClearSystemInfoCache()
    {
        m_RenderTextureFormatSupport.Clear();
        m_GraphicsFormatSupport.Clear();
    }

    /// <summary>Draws a pass of a material over the current target.</summary>
    internal static void Cover(CommandList cmd, Material material, int pass)
    {
        // Checked before anything is recorded, so a broken shader ends in an exception and adds no
        // draw to the list.
        if (!material.Compiles(pass))
            throw new BrokenShaderException($"{material.Shader.Name} has errors.");
        // The triangle reaches to 3, beyond the visible range of -1 to 1. Its texture coordinate
        // is 2 there, and so exactly 1 at the visible edge.
        cmd.DrawMesh(fullscreenTriangleMesh, Matrix4x4.Identity, material, 0, pass);
    }

    static Mesh Make(string name, ReadOnlySpan<Vector3> places, ReadOnlySpan<Vector2> uvs, ReadOnlySpan<int> indices)
    {
        var mesh = new Mesh { Name = name };
        mesh.SetVertices(places);
        mesh.SetUVs(0, uvs);
        mesh.SetIndices(indices, Topology.Triangles, 0);
        mesh.Upload(dropCpuCopy: false);
        return mesh;
    }
}
