/*
 * Lets render targets of three kinds be passed around as one value. The id tells the kind: two
 * reserved negative numbers mark the camera's target and a wrapped identifier, other values are
 * shader property ids. Identifier turns the handle into what a command list binds, and SetSize
 * feeds the two vectors that describe the size to shaders.
 */
namespace Halvor.Rendering;

/// <summary>Names a target: the camera's own, a texture, or the temporary one behind a shader property.</summary>
public struct ZRenderTargetHandle : IEquatable<ZRenderTargetHandle>
{
    const int CameraId = -1, InternalId = -2;

    public int id;
    /// <summary>
    /// Counts only while id is InternalId; Identifier ignores it otherwise.
    /// </summary>
    public RenderTargetId rtid;
    public float Width, Height;

    public static readonly ZRenderTargetHandle CameraTarget = new() { id = CameraId };

    public ZRenderTargetHandle(RenderTargetId identifier) => (id, rtid) = (InternalId, identifier);
    public ZRenderTargetHandle(string shaderProperty) => id = Shader.PropertyId(shaderProperty);

    public void Init(string shaderProperty) => id = Shader.PropertyId(shaderProperty);
    public void Init(RenderTargetId identifier) => (id, rtid) = (InternalId, identifier);

    public readonly RenderTargetId Identifier() => id switch { CameraId => RenderTargetId.CameraTarget, InternalId => rtid, _ => new RenderTargetId(id) };
    public readonly bool HasInternalRenderTargetId() => id == InternalId;
    public void SetSize(int width, int height) => (Width, Height) = (width, height);

    /// <summary>
    /// Needs SetSize first, as the sizes start at 0. A target of 4 by 2 gives (4, 2, 0.25, 0.5).
    /// </summary>
    public readonly Vector4 GetBufferSizeAndInverse() => new(Width, Height, 1 / Width, 1 / Height);
    /// <summary>The middles of the outer texels, between which a filter stays inside.</summary>
    public readonly Vector4 GetBufferBilinearMinMax() => new(0.5f / Width, 0.5f / Height, (Width - 0.5f) / Width, (Height - 0.5f) / Height);

    /// <summary>
    /// A wrapped identifier has the same id whatever it wraps, so as soon as one side has one, the
    /// resolved identifiers are compared instead.
    /// </summary>
    public readonly bool Equals(ZRenderTargetHandle other) => id != InternalId && other.id != InternalId ? id == other.id : Identifier() == other.Identifier();
    public override readonly bool Equals(object? obj) => obj is ZRenderTargetHandle other && Equals(other);
    public override readonly int GetHashCode() => id;
    public static bool operator ==(ZRenderTargetHandle a, ZRenderTargetHandle b) => a.Equals(b);
    public static bool operator !=(ZRenderTargetHandle a, ZRenderTargetHandle b) => !a.Equals(b);
}
