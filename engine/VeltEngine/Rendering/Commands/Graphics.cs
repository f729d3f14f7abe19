namespace VeltEngine;

/// <summary>Drawing at once.</summary>
public static class Graphics
{
    public static void Execute(CommandList c) => c.Run();

    public static void Blit(Texture s, RenderTexture? t, Material? m = null, int pass = 0) =>
        Drawing.Blit(s, t is null ? RenderTargetId.CameraTarget : t, m, pass);

    /// <summary>Draws into the active target with the pass that <see cref="Material.SetPass"/> chose last.</summary>
    public static void DrawMeshNow(Mesh m, Vector3 position, Quaternion rotation)
    {
        if (Drawing.Immediate is not { } chosen)
            return;
        for (var sub = 0; sub < m.SubMeshCount; sub++)
            Drawing.DrawMesh(m, Matrix4x4.Trs(position, rotation, Vector3.One), chosen.Material, sub, chosen.Pass, null);
    }
}
