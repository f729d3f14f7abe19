/*
 * Reads the catalog stream into tables that tell which bundle holds an address and which bundles
 * another one needs. DeSerialize runs its readers one after the other over the same stream, so
 * their order is the file's layout; each takes a count and then that many records. Conflicts and
 * sprites go to static tables of ResourceManager, the rest stays here. InitAsync loads the base
 * bundle only when all of this is filled.
 */
using System.Text;

namespace ZResource;

/// <summary>The catalog that comes with the packages.</summary>
public sealed class ContentCatalogData : ICatalog
{
    public const string DB_NAME = "catalog.db";

    Dictionary<uint, uint> addresses_ = [];
    /// <summary>
    /// From a bundle to the position of its list's length in dependencies_.
    /// </summary>
    Dictionary<uint, int> dependencyFinder_ = [];

    // The lists of all bundles one after the other, each behind its length.
    uint[] dependencies_ = [];

    /// <summary>Notes of other tools, for readers outside this layer.</summary>
    public Dictionary<string, uint> ExternalDependency { get; private set; } = [];

    public async VeltTask InitAsync()
    {
        // The braceless using closes the stream before the wait for the base bundle begins.
        using (var stream = ZResLoader.Instance.ReadStream(DB_NAME) ?? throw new FileNotFoundException($"{DB_NAME} cannot be read."))
            DeSerialize(stream);
        await ResourceManager.LoadBaseBundle();
    }

    /// <exception cref="InvalidDataException">The catalog is damaged.</exception>
    public void DeSerialize(Stream stream)
    {
        using var reader = new BinaryReader(stream, Encoding.UTF8);
        try
        {
            ReadAssets(reader);
            ReadConflicts(reader);
            ReadDependencies(reader);
            ReadNotes(reader);
            ReadSprites(reader);
        }
        catch (Exception e) when (e is EndOfStreamException or ArgumentException or FormatException or InvalidDataException)
        {
            // A key that Add meets twice arrives as ArgumentException and a malformed string
            // length as FormatException; callers see one type for all of them.
            throw new InvalidDataException($"{DB_NAME} is damaged: {e.Message}", e);
        }
    }

    /// <summary>
    /// The type plays no part in the lookup; the address hash alone decides.
    /// </summary>
    public bool GetLocation(uint address, Type type, out ResourceLocation location)
    {
        var found = addresses_.TryGetValue(address, out var bundle);
        location = found ? new(null, address, address, bundle) : default;
        return found;
    }

    /// <summary>
    /// Takes an index from GetDependency other than -1. With 2, 7, 9, 1, 4 stored, index 0 gives 7
    /// and 9, and index 3 gives 4.
    /// </summary>
    public ReadOnlySpan<uint> GetDependencies(int index) => dependencies_.AsSpan(index + 1, (int)dependencies_[index]);

    public int GetDependency(uint key) => dependencyFinder_.TryGetValue(key, out var index) ? index : -1;

    void ReadAssets(BinaryReader reader)
    {
        var count = ReadCount(reader, 2 * sizeof(uint));
        addresses_ = new(count);
        // The key is read before the value, as C# evaluates the index first. Of repeated addresses
        // the last one wins.
        for (var i = 0; i < count; i++)
            addresses_[reader.ReadUInt32()] = reader.ReadUInt32();
    }

    static void ReadConflicts(BinaryReader reader)
    {
        // The smallest record is an empty string, which is one byte of length, and a hash.
        var count = ReadCount(reader, 1 + sizeof(uint));
        var conflicts = new Dictionary<Hash128, uint>(count);
        for (var i = 0; i < count; i++)
            conflicts.Add(new ZResAddress(reader.ReadString()).Hash128, reader.ReadUInt32());
        ResourceManager.ConfilictAddressHashes = conflicts;
    }

    void ReadDependencies(BinaryReader reader)
    {
        var count = ReadCount(reader, 2 * sizeof(uint));
        var lists = new List<uint>(count * 8);
        dependencyFinder_ = new(count);
        for (var i = 0; i < count; i++)
        {
            var bundle = reader.ReadUInt32();
            var needs = reader.ReadInt32();
            // Such a bundle gets no entry, so GetDependency answers -1 for it.
            if (needs <= 0)
                continue;
            // Must come before the length is added, so that the index points at the length.
            dependencyFinder_.Add(bundle, lists.Count);
            lists.Add((uint)needs);
            for (; needs > 0; needs--)
                lists.Add(reader.ReadUInt32());
        }
        dependencies_ = [.. lists];
    }

    void ReadNotes(BinaryReader reader)
    {
        var count = ReadCount(reader, 1 + sizeof(uint));
        ExternalDependency = new(count);
        for (var i = 0; i < count; i++)
            ExternalDependency.Add(reader.ReadString(), reader.ReadUInt32());
    }

    static void ReadSprites(BinaryReader reader)
    {
        var count = ReadCount(reader, 3 * sizeof(uint));
        var sprites = new Dictionary<uint, AtlasSprite>(count);
        for (var i = 0; i < count; i++)
        {
            var (sprite, atlas) = (reader.ReadUInt32(), reader.ReadUInt32());
            var name = new FixedString64 { Length = reader.ReadInt32() };
            // Reads past the reader, which works because BinaryReader has not read ahead of the
            // values it returned.
            reader.BaseStream.ReadExactly(name.Utf8);
            sprites.Add(sprite, new(atlas, name));
        }
        // Set only once complete, so a damaged record leaves the earlier table in place.
        ResourceManager.Sprite2Atlas = sprites;
    }

    static int ReadCount(BinaryReader reader, int smallestRecord)
    {
        var count = reader.ReadInt32();
        var left = reader.BaseStream.Length - reader.BaseStream.Position;
        // With 20 bytes left and records of at least 8, a count of 2 passes and 3 (24 bytes)
        // throws. The product is a long so that it cannot overflow, and the check comes before
        // callers size their tables by the count. The stream must know its length.
        return count >= 0 && (long)count * smallestRecord <= left ? count : throw new InvalidDataException($"{count} records do not fit in it.");
    }
}
