namespace Sonvex;

/// <summary>The bytes of one sound file.</summary>
abstract class MediaData
{
    /// <summary>Nothing more will come.</summary>
    public abstract bool IsBroken { get; }

    /// <summary>False while the bytes are not there yet.</summary>
    public abstract bool TryRead(int offset, Span<byte> into);

    public virtual void Close() { }
}
