using System.Buffers.Binary;

namespace ZResource;

/// <summary>Little-endian numbers from streams whose end may be missing: bytes that are not there count as zero.</summary>
public static class ZFileStreamExtension
{
    public static int ReadInt(this Stream stream) => (int)ReadUInt(stream);

    public static uint ReadUInt(this Stream stream)
    {
        Span<byte> bytes = stackalloc byte[4];
        bytes.Clear();
        stream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false);
        return BinaryPrimitives.ReadUInt32LittleEndian(bytes);
    }
}
