namespace Sonvex;

/// <summary>A file of which only its start and what is about to be heard is in memory.</summary>
sealed class StreamedMedia(nint stream, uint size) : MediaData
{
    // A read may touch two parts, the next one is on its way, and one may still be coming from before a jump.
    readonly StreamChunk[] chunks = [new(), new(), new(), new()];

    /// <summary>It stays: loops go on there, and their last part may be too short to fetch it meanwhile.</summary>
    readonly StreamChunk start = new();

    readonly int count = (int)((size + StreamChunk.Size - 1) / StreamChunk.Size);
    bool isBroken;

    public override bool IsBroken => isBroken;

    public override bool TryRead(int offset, Span<byte> into)
    {
        if (offset + into.Length > size)
        {
            isBroken = true;
            return false;
        }
        int first = offset / StreamChunk.Size, last = (offset + into.Length - 1) / StreamChunk.Size;
        var isReady = true;
        for (var i = first; i <= last; i++)
            isReady &= Find(i, first, last) is { IsReady: true };
        Find((last + 1) % count, first, last);
        if (!isReady)
            return false;
        for (var i = first; i <= last; i++)
        {
            var from = Math.Max(offset - i * StreamChunk.Size, 0);
            var bytes = Find(i, first, last)!.Bytes[from..];
            bytes = bytes[..Math.Min(bytes.Length, into.Length)];
            bytes.CopyTo(into);
            into = into[bytes.Length..];
        }
        return true;
    }

    public override void Close()
    {
        start.Close(stream);
        foreach (var chunk in chunks)
            chunk.Close(stream);
        SoundIo.Close(stream);
    }

    /// <summary>The part with this number, asked for if it is not there. Null while all places are taken.</summary>
    StreamChunk? Find(int index, int first, int last)
    {
        var place = index == 0 ? start : PlaceFor(index, first, last);
        if (place != null && place.Index != index)
            place.Begin(stream, index, (int)Math.Min(StreamChunk.Size, size - (uint)index * StreamChunk.Size));
        else
            isBroken |= place is { IsFailed: true };
        return place;
    }

    StreamChunk? PlaceFor(int index, int first, int last)
    {
        StreamChunk? free = null;
        foreach (var chunk in chunks)
        {
            if (chunk.Index == index)
                return chunk;
            if (!chunk.IsReading && (chunk.Index < first || chunk.Index > last))
                free = chunk;
        }
        return free;
    }
}
