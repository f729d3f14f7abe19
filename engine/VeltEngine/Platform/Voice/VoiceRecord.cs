/*
 * Stores spoken packets in a file and gets them back. Create opens the file with a mark, Write
 * then appends one packet at a time, and Read accepts only a file that starts with the mark and
 * ends exactly behind a packet. SecondsOf derives the duration from the number of packets alone.
 */
using System.Buffers.Binary;
using Sonvex;

namespace nimbra_voice;

/// <summary>A message that somebody has spoken: packets, each behind its length.</summary>
static class VoiceRecord
{
    public const int Longest = 1 << 20;

    const float PacketSeconds = (float)MediaHeader.PacketSamples / MediaHeader.Rate;

    static ReadOnlySpan<byte> Mark => "VXR1"u8;

    public static FileStream Create(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var file = File.Create(path);
        file.Write(Mark);
        return file;
    }

    public static void Write(Stream file, ReadOnlySpan<byte> packet)
    {
        Span<byte> length = stackalloc byte[sizeof(ushort)];
        BinaryPrimitives.WriteUInt16LittleEndian(length, (ushort)packet.Length);
        file.Write(length);
        file.Write(packet);
    }

    /// <summary>Null for what is no message, or only a part of one.</summary>
    public static List<ReadOnlyMemory<byte>>? Read(ReadOnlyMemory<byte> file)
    {
        if (!file.Span.StartsWith(Mark))
            return null;
        var packets = new List<ReadOnlyMemory<byte>>();
        for (var rest = file[Mark.Length..]; rest.Length > 0;)
        {
            // A single leftover byte or a length beyond the end makes the whole file invalid. With
            // 10 bytes left, a length of 8 just fits and 9 gives null.
            if (rest.Length < sizeof(ushort) || BinaryPrimitives.ReadUInt16LittleEndian(rest.Span) is var length && length > rest.Length - sizeof(ushort))
                return null;
            // A slice of the given memory, not a copy.
            packets.Add(rest.Slice(sizeof(ushort), length));
            rest = rest[(sizeof(ushort) + length)..];
        }
        return packets;
    }

    public static float SecondsOf(string path) => File.Exists(path) && Read(File.ReadAllBytes(path)) is { } packets ? packets.Count * PacketSeconds : 0;
}
