/*
 * Describes a render target as a small value that can be compared, hashed and passed on without
 * touching the graphics device. Kind tells which of the other fields counts: NameId for a property
 * id, Texture for a texture, neither for the frame or the active target. Mip and Slice choose the
 * part of the target.
 */
namespace VeltEngine;

/// <summary>Names a target: a texture, the texture behind a property id, the frame, or what is bound at the moment.</summary>
public readonly struct RenderTargetId : IEquatable<RenderTargetId>
{
    /// <summary>
    /// None has to stay first, so that a default value is no target.
    /// </summary>
    internal enum Source : byte { None, Camera, Active, Name, Texture }

    /// <summary>All slices of an array, a volume or a cube at once.</summary>
    internal const int AllSlices = -1;

    internal readonly Source Kind;
    internal readonly int NameId, Mip, Slice;
    internal readonly Texture? Texture;

    /// <summary>Id 0 is no target.</summary>
    public RenderTargetId(int nameId) => (Kind, NameId) = (nameId == 0 ? Source.None : Source.Name, nameId);

    /// <summary>
    /// Null becomes None, so the kind Texture comes with a reference that is set; ToString relies
    /// on that.
    /// </summary>
    public RenderTargetId(Texture? t, int mip = 0, int slice = 0) => (Kind, Texture, Mip, Slice) = (t is null ? Source.None : Source.Texture, t, mip, slice);

    /// <summary>
    /// The new level and slice replace those of the given target; they are not added to them.
    /// </summary>
    public RenderTargetId(RenderTargetId t, int mip, int slice) => (Kind, NameId, Texture, Mip, Slice) = (t.Kind, t.NameId, t.Texture, mip, slice);

    RenderTargetId(Source kind) => Kind = kind;

    public static readonly RenderTargetId CameraTarget = new(Source.Camera), CurrentActive = new(Source.Active), None = default;

    public static implicit operator RenderTargetId(Texture? t) => new(t);

    public bool Equals(RenderTargetId o) => Kind == o.Kind && NameId == o.NameId && Mip == o.Mip && Slice == o.Slice && ReferenceEquals(Texture, o.Texture);
    public override bool Equals(object? o) => o is RenderTargetId t && Equals(t);
    /// <summary>
    /// Hashes the texture by identity, to agree with ReferenceEquals in Equals: two textures of the
    /// same content are two targets.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(Kind, NameId, Mip, Slice, Texture is null ? 0 : System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(Texture));
    public static bool operator ==(RenderTargetId a, RenderTargetId b) => a.Equals(b);
    public static bool operator !=(RenderTargetId a, RenderTargetId b) => !a.Equals(b);

    public override string ToString()
    {
        var text = Kind switch
        {
            Source.Camera => "frame",
            Source.Active => "active",
            Source.Name => PropertyNames.Of(NameId),
            Source.Texture => Texture!.Name.Length > 0 ? Texture.Name : Texture.GetType().Name,
            _ => "none",
        };
        // Level and slice are shown when either is not 0: level 2 of the frame reads frame[2,0].
        return Mip == 0 && Slice == 0 ? text : $"{text}[{Mip},{Slice}]";
    }
}
