namespace Sonvex;

/// <summary>A sound of a bank, or a file that is read as a whole.</summary>
sealed class MemoryMedia(ValueTask<byte[]> bytes) : MediaData
{
    bool isCut;

    public override bool IsBroken => isCut || bytes.IsCompleted && !bytes.IsCompletedSuccessfully;

    public override bool TryRead(int offset, Span<byte> into)
    {
        if (!bytes.IsCompletedSuccessfully)
            return false;
        isCut = offset + into.Length > bytes.Result.Length;
        return !isCut && bytes.Result.AsSpan(offset, into.Length).TryCopyTo(into);
    }
}
