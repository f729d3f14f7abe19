/*
 * Names a render target by id, by texture, or by a mip and slice of another target.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public readonly struct RenderTargetId : IEquatable<RenderTargetId>
{
    public RenderTargetId(int nameId) { }
    public RenderTargetId(Texture? t, int mip = 0, int slice = 0) { }
    public RenderTargetId(RenderTargetId t, int mip, int slice) { }
    public static readonly RenderTargetId CameraTarget, CurrentActive, None;
    /// <summary>
    /// Lets a texture, even null, be passed directly, at mip 0 and slice 0.
    /// </summary>
    public static implicit operator RenderTargetId(Texture? t) => new(t);
    public bool Equals(RenderTargetId o) => throw null!;
}
