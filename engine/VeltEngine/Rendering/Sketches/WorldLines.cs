using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>Lines in the world that last for one frame. The main camera shows them over everything that stands there.</summary>
public static class WorldLines
{
    static readonly List<Vector3> points = [];
    static readonly List<Color> colors = [];
    static readonly List<int> indices = [];
    static Mesh? mesh;
    static Material? material;

    /// <summary>Of the lines that follow.</summary>
    public static Color Color { get; set; } = Color.White;

    /// <summary>Once a frame, after all updates: whoever shows the same again and again adds it here.</summary>
    public static event Action? Drawing;

    /// <summary>Both ends of each line so far, in the order they were added.</summary>
    public static ReadOnlySpan<Vector3> Points => CollectionsMarshal.AsSpan(points);

    public static void Add(Vector3 from, Vector3 to)
    {
        points.Add(from);
        points.Add(to);
        colors.Add(Color);
        colors.Add(Color);
    }

    public static void Clear()
    {
        points.Clear();
        colors.Clear();
    }

    /// <summary>Between the cameras' picture and the canvases above it.</summary>
    internal static void Draw()
    {
        try
        {
            Drawing?.Invoke();
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
        }
        if (points.Count > 0 && GraphicsDevice.HasGl && !MainWindow.IsMinimized && !RenderLoop.IsSkipped && Camera.Main is { } camera)
            Draw(camera);
        Clear();
    }

    static void Draw(Camera camera)
    {
        if (!mesh)
            mesh = new Mesh { Name = "lines" };
        if (!material)
            material = new Material(Shader.Find("Velt/Lines")!) { Name = "lines" };
        while (indices.Count < points.Count)
            indices.Add(indices.Count);
        mesh!.Clear();
        mesh.SetVertices(Points);
        mesh.SetColors(CollectionsMarshal.AsSpan(colors));
        mesh.SetIndices<int>(CollectionsMarshal.AsSpan(indices)[..points.Count], Topology.Lines, 0, updateBounds: false);
        RenderTargets.Bind(RenderTargetId.CameraTarget);
        VeltEngine.Drawing.SetViewProjection(camera.WorldToCamera, camera.UnjitteredProjection);
        VeltEngine.Drawing.DrawMesh(mesh, Matrix4x4.Identity, material!, 0, 0, null);
    }
}
