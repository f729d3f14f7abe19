/*
 * Turns blobs into byte arrays and back. Write puts version and length, both little-endian, before
 * the raw image; TryRead checks these, then has BlobLayout check the links, and only then copies
 * the image into a new BlobRef that the caller disposes.
 */
using System.Buffers.Binary;

namespace VeltEngine.Entities;

/// <summary>Blobs as files: a version, the length, and the memory itself.</summary>
public static class BlobFile
{
    const int Head = 2 * sizeof(int);

    public static byte[] Write<T>(BlobRef<T> blob, int version) where T : unmanaged
    {
        var bytes = new byte[Head + blob.Image.Length];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, version);
        BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(sizeof(int)), blob.Image.Length);
        blob.Image.CopyTo(bytes.AsSpan(Head));
        return bytes;
    }

    /// <returns>false for another version, and for anything that names what lies outside</returns>
    public static unsafe bool TryRead<T>(ReadOnlySpan<byte> bytes, int version, out BlobRef<T> blob) where T : unmanaged
    {
        blob = default;
        if (bytes.Length < Head || BinaryPrimitives.ReadInt32LittleEndian(bytes) != version)
            return false;
        var length = BinaryPrimitives.ReadInt32LittleEndian(bytes[sizeof(int)..]);
        // The order matters: Slice runs only once the length is known to fit. A negative length
        // fails the first test, and bytes after the image are ignored.
        if (length < sizeof(T) || length > bytes.Length - Head || !BlobLayout.Of(typeof(T)).IsWhole(bytes.Slice(Head, length)))
            return false;
        blob = new(length);
        bytes.Slice(Head, length).CopyTo(blob.Bytes);
        return true;
    }
}
