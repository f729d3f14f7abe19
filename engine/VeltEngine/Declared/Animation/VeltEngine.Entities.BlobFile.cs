/*
 * Reads a blob from bytes against a version; test the bool result before using the out value.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public static class BlobFile { public static bool TryRead<T>(ReadOnlySpan<byte> bytes, int version, out BlobRef<T> r) where T : unmanaged => throw null!; }
