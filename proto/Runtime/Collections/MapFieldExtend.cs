/*
 * Handles a map as a run of small length-delimited messages, one for each entry, with the key and
 * the value as their fields. CalculateSize and WriteTo both rely on CalculateEntrySize, so the
 * lengths written match the data that follows.
 */
namespace Zproto;

/// <summary>Encoding, decoding and copying of maps.</summary>
public static class MapFieldExtend
{
    /// <summary>Reads the entries that follow each other under the map's tag, the first of which was read already.</summary>
    public static void AddEntriesFrom<TKey, TValue>(this MapField<TKey, TValue> map, ref ParseContext input, MapField<TKey, TValue>.Codec codec)
        where TKey : notnull
    {
        var tag = input.LastTag;
        do
            ReadEntry(map, ref input, codec);
        while (input.TryReadTag(tag));
    }

    static void ReadEntry<TKey, TValue>(MapField<TKey, TValue> map, ref ParseContext input, MapField<TKey, TValue>.Codec codec) where TKey : notnull
    {
        // Fields left out by the writer keep these defaults. An int entry 0 to 0 has length 0 and
        // comes back whole.
        var key = codec.Key.DefaultValue!;
        var value = codec.Value.DefaultValue;
        // Enter limits reading to this entry, so that ReadTag gives 0 at its end; Leave needs the
        // outer bounds back.
        var outer = input.Enter();
        uint tag;
        while ((tag = input.ReadTag()) != 0)
        {
            if (tag == codec.Key.Tag)
                key = codec.Key.Read(ref input);
            else if (tag == codec.Value.Tag)
                value = codec.Value.Read(ref input);
            else
                input.SkipLastField();
        }
        input.Leave(outer);

        if (value is null)
        {
            // An entry without a value holds an empty message.
            var empty = new ParseContext([0]);
            // The single byte is a length prefix of 0, from which the codec reads a message
            // without fields.
            value = codec.Value.Read(ref empty);
        }
        // The indexer lets a key that comes twice replace the earlier entry.
        map[key] = value;
    }

    public static int CalculateSize<TKey, TValue>(this MapField<TKey, TValue> map, MapField<TKey, TValue>.Codec codec) where TKey : notnull
    {
        // With one-byte tags, the int entry 1 to 2 has 4 bytes of content, 1 of length and 1 for
        // the map's tag: 6.
        var size = 0;
        foreach (var (key, value) in map)
            size += codec.TagSize + WireSize.Delimited(CalculateEntrySize(codec, key, value));
        return size;
    }

    public static void WriteTo<TKey, TValue>(this MapField<TKey, TValue> map, ref WriteContext output, MapField<TKey, TValue>.Codec codec)
        where TKey : notnull
    {
        foreach (var (key, value) in map)
        {
            output.WriteTag(codec.Tag);
            output.WriteUInt32((uint)CalculateEntrySize(codec, key, value));
            codec.Key.WriteTagAndValue(ref output, key);
            codec.Value.WriteTagAndValue(ref output, value);
        }
    }

    public static MapField<TKey, TValue> Clone<TKey, TValue>(this MapField<TKey, TValue> map) where TKey : notnull
    {
        var copy = MapField<TKey, TValue>.Rent();
        map.CloneTo(copy);
        return copy;
    }

    public static void CloneTo<TKey, TValue>(this MapField<TKey, TValue> map, MapField<TKey, TValue> copy) where TKey : notnull
    {
        // Each map recycles its own messages, so the copy needs clones. Entries are added to what
        // the copy holds already.
        foreach (var (key, value) in map)
            copy.Add(key, value is IDeepCloneable<TValue> cloneable ? cloneable.Clone() : value);
    }

    static int CalculateEntrySize<TKey, TValue>(MapField<TKey, TValue>.Codec codec, TKey key, TValue value) where TKey : notnull =>
        codec.Key.CalculateSizeWithTag(key) + codec.Value.CalculateSizeWithTag(value);
}
