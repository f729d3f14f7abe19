/*
 * Texture that can be rendered into, described by a RenderTextureDescriptor.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class RenderTexture : Texture
{
    public RenderTexture(RenderTextureDescriptor d) { }
    public RenderTextureDescriptor Descriptor { get; set; }
    public bool Create() => throw null!;
    public void Release() => throw null!;
    public bool IsCreated => throw null!;
    public void GenerateMips() => throw null!;
    /// <summary>
    /// Static, so restore the previous value after changing it.
    /// </summary>
    public static RenderTexture? Active { get; set; }
    /// <summary>
    /// Pair each call with ReleaseTemporary; Release is the counterpart of Create.
    /// </summary>
    public static RenderTexture GetTemporary(RenderTextureDescriptor d) => throw null!;
    public static void ReleaseTemporary(RenderTexture t) => throw null!;
}
