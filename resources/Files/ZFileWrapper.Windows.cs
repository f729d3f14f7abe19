namespace ZResource;

public static partial class ZFileWrapper
{
    /// <summary>A file on disk and the part of it that holds what was asked for; the whole of it where no length is known.</summary>
    readonly record struct Location(string File, int Offset, int? Length);

    /// <summary>
    /// Tells where the bytes of a file lie, for readers that open it themselves.
    /// </summary>
    /// <returns>The length of the path written to <paramref name="buffer"/>; 0 when nothing is known, -1 when the path does not fit.</returns>
    public static int TryGetFullPath(ENativeFileType type, ReadOnlySpan<char> relativePath, out int offset, out int len, Span<char> buffer)
    {
        (offset, len) = (0, 0);
        if (Locate(type, HashOf(type, relativePath)) is not { } found)
            return 0;
        if (!found.File.TryCopyTo(buffer))
        {
            ZDebug.LogError("[ZFileWrapper] TryGetFullPath failed, bufferLength:{0} > filePathBufferLength:{1}", found.File.Length, buffer.Length);
            return -1;
        }
        (offset, len) = (found.Offset, found.Length ?? checked((int)new FileInfo(found.File).Length));
        return found.File.Length;
    }

    /// <summary>The downloaded file that replaces the one with this name hash.</summary>
    internal static string HotUpdateFile(uint hash, string suffix) => $"{ZPath.GetHotUpdatePath()}{hash}{suffix}";

    static bool IsSound(ENativeFileType type) => type is ENativeFileType.Bnk or ENativeFileType.Wem;

    // Sounds are asked for in any case, all else exactly as it was named.
    static uint HashOf(ENativeFileType type, ReadOnlySpan<char> path) => IsSound(type) ? ZMisc.Hash33Lower(path) : ZMisc.Hash33(path);

    static Location? Locate(ENativeFileType type, uint hash)
    {
        if (type > ENativeFileType.Wem)
            return null;
        var (files, replaced) = IsSound(type) ? (sounds_, hotUpdateAudioFiles_) : (binaries_, hotUpdateBinaryFiles_);
        if (replaced.Contains(hash))
            return new(HotUpdateFile(hash, type switch { ENativeFileType.Bnk => ".bnk", ENativeFileType.Wem => ".wem", _ => ".bytes" }), 0, null);
        return files.Package != "" && files.Places.TryGetValue(hash, out var place) ? new(files.Package, place.Offset, place.Length) : null;
    }

    static ZSubStream? OpenWindow(ENativeFileType type, uint hash, int offset)
    {
        if (Locate(type, hash) is not { } found)
            return null;
        try
        {
            var file = new FileStream(found.File, FileMode.Open, FileAccess.Read, FileShare.Read);
            try
            {
                if (found.Offset + (long)(found.Length ?? 0) > file.Length)
                    throw new InvalidDataException($"{found.File} ends before file {hash}.");
                return new(file, (found.Length ?? file.Length) - offset, found.Offset + (long)offset);
            }
            catch
            {
                file.Dispose();
                throw;
            }
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "readSubStreamIfNeeded with exception");
            return null;
        }
    }
}
