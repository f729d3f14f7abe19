/*
 * Holds an offset in which 0 means null, so a default pointer is null; check IsNull before Value.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public struct BlobPtr<T> where T : unmanaged { int offset; public readonly bool IsNull => offset == 0; public ref T Value => throw null!; }
