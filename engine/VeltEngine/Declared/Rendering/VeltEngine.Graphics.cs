/*
 * Immediate drawing entry points, as opposed to recording into a command list.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public static class Graphics
{
    public static void Execute(CommandList c) => throw null!;
    /// <summary>
    /// The target may be null, and the material is optional.
    /// </summary>
    public static void Blit(Texture s, RenderTexture? t, Material? m = null, int pass = 0) => throw null!;
    public static void DrawMeshNow(Mesh m, Vector3 position, Quaternion rotation) => throw null!;
}
