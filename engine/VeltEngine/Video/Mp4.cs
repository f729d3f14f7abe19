using System.Text;
using static System.Buffers.Binary.BinaryPrimitives;

namespace VeltEngine;

/// <summary>The boxes that MP4 files are made of: a length, a name of four letters, and content that may be boxes again.</summary>
static class Mp4
{
    public const int HeaderSize = 8, LongHeaderSize = 16;

    /// <summary>Splits a box off the front; false behind the last one.</summary>
    public static bool Next(scoped ref ReadOnlySpan<byte> boxes, out ReadOnlySpan<byte> name, out ReadOnlySpan<byte> content)
    {
        name = content = default;
        if (boxes.Length < HeaderSize)
            return false;
        var (size, header) = SizeOf(boxes, boxes.Length);
        if (size > boxes.Length)
            throw new InvalidDataException("The video's index is cut short.");
        name = boxes[4..8];
        content = boxes[header..(int)size];
        boxes = boxes[(int)size..];
        return true;
    }

    /// <param name="left">What a box without a length of its own takes.</param>
    public static (long Size, int Header) SizeOf(ReadOnlySpan<byte> box, long left)
    {
        var (size, header) = ReadUInt32BigEndian(box) switch
        {
            0 => (left, HeaderSize),
            1 => (ReadInt64BigEndian(box[8..]), LongHeaderSize),
            var length => (length, HeaderSize),
        };
        return size >= header ? (size, header) : throw new InvalidDataException("The video has a box of a wrong length.");
    }

    public static ReadOnlySpan<byte> Find(ReadOnlySpan<byte> boxes, string wanted)
    {
        while (Next(ref boxes, out var name, out var content))
            if (Encoding.ASCII.GetString(name) == wanted)
                return content;
        throw new InvalidDataException($"The video's index lacks \"{wanted}\".");
    }
}
