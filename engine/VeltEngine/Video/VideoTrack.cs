/*
 * Reads the index of an MP4 file into two arrays, one with the place of each picture and one with
 * the time at which it ends. Read loads the "moov" box, picks the first track whose handler is
 * "vide", and hands its media box to the constructor, which joins the tables of sizes, chunks and
 * durations. Damaged tables end in exceptions, partly from slices that reach beyond their box.
 * Afterwards nothing changes any more, and lookups need no file.
 */
using Microsoft.Win32.SafeHandles;
using static System.Buffers.Binary.BinaryPrimitives;

namespace VeltEngine;

/// <summary>The pictures of an MP4 file: where each lies and when it is shown.</summary>
sealed class VideoTrack
{
    const int LargestIndex = 1 << 26, SmallestPicture = 100;

    readonly (long Offset, int Size)[] frames;
    /// <summary>
    /// In seconds and never falling, as the binary search in At requires.
    /// </summary>
    readonly double[] ends;

    VideoTrack(ReadOnlySpan<byte> media, long fileLength)
    {
        var table = Mp4.Find(Mp4.Find(media, "minf"), "stbl");
        // Skips version, flags and the entry count, so that offsets count from the start of the
        // first entry.
        var format = Mp4.Find(table, "stsd")[8..];
        (Width, Height) = (ReadUInt16BigEndian(format[32..]), ReadUInt16BigEndian(format[34..]));
        frames = ReadPlaces(table, fileLength);
        ends = ReadTimes(Mp4.Find(table, "stts"), frames.Length, TimeScale(Mp4.Find(media, "mdhd")));
        // Duration reads the last end, so a track without pictures must not get through.
        if (Width == 0 || Height == 0 || frames.Length == 0)
            throw new InvalidDataException("The video has no pictures.");
    }

    public int Width { get; }
    public int Height { get; }
    public int Count => frames.Length;
    public double Duration => ends[^1];

    public (long Offset, int Size) this[int frame] => frames[frame];

    public double StartOf(int frame) => frame == 0 ? 0 : ends[frame - 1];

    /// <summary>The picture on screen at a time.</summary>
    public int At(double seconds)
    {
        // A time equal to an end belongs to the next picture. With ends 0.5, 1 and 1.5, both 0.5
        // and 0.7 give picture 1, and 1.5 gives 3, which is held to the last picture, 2.
        var found = Array.BinarySearch(ends, seconds);
        return Math.Min(found < 0 ? ~found : found + 1, Count - 1);
    }

    public static VideoTrack Read(SafeFileHandle file)
    {
        ReadOnlySpan<byte> boxes = ReadIndex(file);
        while (Mp4.Next(ref boxes, out var name, out var track))
            if (name.SequenceEqual("trak"u8) && Mp4.Find(track, "mdia") is var media && Mp4.Find(media, "hdlr")[8..12].SequenceEqual("vide"u8))
                return new(media, RandomAccess.GetLength(file));
        throw new InvalidDataException("The file has no video.");
    }

    static byte[] ReadIndex(SafeFileHandle file)
    {
        var length = RandomAccess.GetLength(file);
        Span<byte> head = stackalloc byte[Mp4.LongHeaderSize];
        for (long at = 0; at + Mp4.HeaderSize <= length;)
        {
            // A read near the end of the file may fill only part of the buffer; the rest must not
            // keep bytes of the box before.
            head.Clear();
            RandomAccess.Read(file, head, at);
            var (size, header) = Mp4.SizeOf(head, length - at);
            if (head[4..8].SequenceEqual("moov"u8))
            {
                // The size is checked before memory is taken for it.
                var index = new byte[size <= LargestIndex ? size - header : throw new InvalidDataException("The video's index is too large.")];
                return RandomAccess.Read(file, index, at + header) == index.Length ? index : throw new InvalidDataException("The video is cut short.");
            }
            // SizeOf refuses sizes below the header's, so each round moves on.
            at += size;
        }
        throw new InvalidDataException("This is no MP4 file.");
    }

    /// <summary>
    /// Version 1 has two dates of eight bytes before the scale, other versions two of four.
    /// </summary>
    static uint TimeScale(ReadOnlySpan<byte> header) => ReadUInt32BigEndian(header[(header[0] == 1 ? 20 : 12)..]);

    /// <summary>Pictures lie one behind the other in chunks, so many in each.</summary>
    static (long, int)[] ReadPlaces(ReadOnlySpan<byte> table, long fileLength)
    {
        var sizes = Mp4.Find(table, "stsz");
        var (allSize, count) = (ReadInt32BigEndian(sizes[4..]), ReadInt32BigEndian(sizes[8..]));
        // Bounds the arrays before they are made: a file of 1,000,000 bytes may name at most
        // 10,000 pictures.
        if (count < 0 || count > fileLength / SmallestPicture)
            throw new InvalidDataException("The video names more pictures than it can hold.");
        var runs = Mp4.Find(table, "stsc");
        var chunks = Chunks(table, out var isLong);
        var places = new (long, int)[count];
        var (next, run, perChunk) = (0, 0, 0);
        for (var chunk = 0; next < count; chunk++)
        {
            var entry = 8 + run * 12;
            // An entry names the first chunk, counted from 1, for which its number of pictures
            // holds, until the next entry takes over. Entries (1, 3) and (3, 2) put three pictures
            // into chunks 1 and 2, and two into each from chunk 3 on.
            if (entry < runs.Length && ReadInt32BigEndian(runs[entry..]) == chunk + 1)
            {
                perChunk = ReadInt32BigEndian(runs[(entry + 4)..]);
                run++;
            }
            var offset = isLong ? ReadInt64BigEndian(chunks[(8 + chunk * 8)..]) : ReadUInt32BigEndian(chunks[(8 + chunk * 4)..]);
            for (var i = 0; i < perChunk && next < count; i++)
            {
                var size = allSize != 0 ? allSize : ReadInt32BigEndian(sizes[(12 + next * 4)..]);
                // Subtracts the size from the length, since offset + size could overflow.
                if (size < 0 || offset < 0 || offset > fileLength - size)
                    throw new InvalidDataException("The video is cut short.");
                places[next++] = (offset, size);
                offset += size;
            }
        }
        return places;
    }

    static ReadOnlySpan<byte> Chunks(ReadOnlySpan<byte> table, out bool isLong)
    {
        while (Mp4.Next(ref table, out var name, out var content))
            if ((isLong = name.SequenceEqual("co64"u8)) || name.SequenceEqual("stco"u8))
                return content;
        throw new InvalidDataException("The video does not tell where its pictures are.");
    }

    /// <summary>When each picture gives way to the next.</summary>
    static double[] ReadTimes(ReadOnlySpan<byte> runs, int count, uint scale)
    {
        var ends = new double[count];
        var (next, time) = (0, 0L);
        for (var run = runs[8..]; next < count; run = run[8..])
        {
            var duration = ReadUInt32BigEndian(run[4..]);
            // Sums whole units and divides only for the result, so rounding errors don't pile up.
            // At scale 1000 a run of 3 pictures of 40 units ends them at 0.04, 0.08 and 0.12.
            for (var left = ReadUInt32BigEndian(run); left > 0 && next < count; left--)
                ends[next++] = (time += duration) / (double)scale;
        }
        return ends;
    }
}
