/*
 * Stores an offset and a length rather than a managed reference, which keeps the struct unmanaged.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public struct BlobArray<T> where T : unmanaged { int offset, length; public readonly int Length => length; public ref T this[int i] => throw null!; }
