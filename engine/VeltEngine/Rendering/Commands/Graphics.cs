using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>Drawing at once.</summary>
public static class Graphics
{
    public static void Execute(CommandList c) => c.Run();

    public static void Blit(Texture s, RenderTexture? t, Material? m = null, int pass = 0) =>
        Drawing.Blit(s, t is null ? RenderTargetId.CameraTarget : t, m, pass);

    /// <summary>A whole picture into a slice of an array, on the device. Both have the same format; what is larger than the slice is cut.</summary>
    public static void CopyTexture(Texture source, Texture2DArray target, int slice)
    {
        if (source.Format != target.Format)
            throw new ArgumentException($"{source.Name} has the format {source.Format}, {target.Name} has {target.Format}.");
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)slice, (uint)target.Slices);
        if (GraphicsDevice.HasGl)
            GraphicsDevice.Gl.CopyImageSubData(source.Handle, (CopyImageSubDataTarget)source.GlTarget, 0, 0, 0, 0, target.Handle, CopyImageSubDataTarget.Texture2DArray, 0, 0, 0, slice,
                (uint)Math.Min(source.Width, target.Width), (uint)Math.Min(source.Height, target.Height), 1);
    }

    /// <summary>Draws into the active target with the pass that <see cref="Material.SetPass"/> chose last.</summary>
    public static void DrawMeshNow(Mesh m, Vector3 position, Quaternion rotation)
    {
        if (Drawing.Immediate is not { } chosen)
            return;
        for (var sub = 0; sub < m.SubMeshCount; sub++)
            Drawing.DrawMesh(m, Matrix4x4.Trs(position, rotation, Vector3.One), chosen.Material, sub, chosen.Pass, null);
    }
}
