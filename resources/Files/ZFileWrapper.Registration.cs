/*
 * Keeps the tables that Locate searches: where files lie in the two packages, and which of them a
 * downloaded file replaces. Each change builds a new immutable table and swaps the field, so a
 * reader on another thread meets the old table or the new one, never a half-filled one. Special
 * binaries come one by one between a Pre and a Post call, sounds in one go from the package index.
 */
using System.Collections.Immutable;

namespace ZResource;

public static partial class ZFileWrapper
{
    static volatile PackedFiles binaries_ = PackedFiles.None, sounds_ = PackedFiles.None;
    static volatile ImmutableHashSet<uint> hotUpdateBinaryFiles_ = [], hotUpdateAudioFiles_ = [];

    /// <summary>
    /// Filled by one thread and not seen by readers; null when no registration is under way.
    /// </summary>
    static ImmutableDictionary<uint, FilePlace>.Builder? registering_;

    /// <param name="binaryPath">The package that holds the special binaries: data files too large to be read whole.</param>
    public static void PreRegisterSpecialBinary(string binaryPath)
    {
        binaries_ = binaries_ with { Package = binaryPath };
        // Starts from the published places, so a second round adds to the first instead of
        // replacing it.
        registering_ = binaries_.Places.ToBuilder();
    }

    public static void RegisterSpecialBinary(uint name, int offset, int len) => Add(registering_ ??= binaries_.Places.ToBuilder(), name, new(offset, len));

    /// <summary>From here on the files registered before are found.</summary>
    public static void PostRegisterSpecialBinary()
    {
        // Without a preceding Pre or Register call there is nothing to publish, and the present
        // table stays.
        if (registering_ != null)
            binaries_ = binaries_ with { Places = registering_.ToImmutable() };
        registering_ = null;
    }

    /// <summary>
    /// Replaces only the package path and RecordAllAudioInfo only the places, so either may come
    /// first; Locate finds no packed sound while the path is empty.
    /// </summary>
    public static void PreRegisterAudio(string audioPkgPath) => sounds_ = sounds_ with { Package = audioPkgPath };

    /// <summary>Reads the table of sounds from the package index.</summary>
    public static void RecordAllAudioInfo(BinaryReader reader)
    {
        var places = ImmutableDictionary.CreateBuilder<uint, FilePlace>();
        // The table starts with its record count; a count of zero or less gives an empty table.
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var entry = PkgRecord.Read(reader);
            Add(places, entry.Name, new(entry.Offset, entry.Length));
        }
        sounds_ = sounds_ with { Places = places.ToImmutable() };
    }

    public static void RegisterAudioHotUpdateFile(string path)
    {
        // "Patch/123.bnk" gives 123. A name with a sign, a space or a letter, or a number above
        // 4294967295, is passed over silently.
        if (TryGetHash(path, out var name))
            hotUpdateAudioFiles_ = hotUpdateAudioFiles_.Add(name);
    }

    public static void ClearAudioHotUpdateFiles() => hotUpdateAudioFiles_ = [];

    public static void RegisterBinaryHotUpdateFile(string path)
    {
        if (!TryGetHash(path, out var name))
            return;
        hotUpdateBinaryFiles_ = hotUpdateBinaryFiles_.Add(name);
        // The library keeps its own marks for the files it reads itself, so both sides are marked
        // here and cleared together below.
        Impl.MarkNativeHotUpdateFile(name);
    }

    public static void ClearBinaryHotUpdateFiles()
    {
        hotUpdateBinaryFiles_ = [];
        Impl.ClearNativeHotUpdateFiles();
    }

    /// <summary>Hot-update files are named by the hash of what they replace.</summary>
    internal static bool TryGetHash(string path, out uint hash) =>
        uint.TryParse(Path.GetFileNameWithoutExtension(path.AsSpan()), System.Globalization.NumberStyles.None, null, out hash);

    // The immutable table would accept the same file twice.
    static void Add(ImmutableDictionary<uint, FilePlace>.Builder places, uint name, FilePlace place)
    {
        if (places.ContainsKey(name))
            throw new ArgumentException($"The package index has two files {name}.");
        places.Add(name, place);
    }
}
