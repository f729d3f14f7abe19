using System.Runtime.InteropServices;

namespace Orvex.Utility.Localization;

/// <summary>
/// All texts of one language. Table ids, flow content ids and hashes of key words share one index; where two kinds
/// use the same number for different texts, the flows and the key words have the exceptions listed for them.
/// </summary>
public sealed class StringPoolRuntimeImpl
{
    public static readonly StringPoolRuntimeImpl Empty = new([], new([]), null, null);

    readonly string[] allLocalizationString_;
    readonly TextIndex indexes_;
    readonly Dictionary<int, string>? flowConflict_;
    readonly Dictionary<int, string>? manualConflict_;

    StringPoolRuntimeImpl(string[] texts, TextIndex indexes, Dictionary<int, string>? flowConflict, Dictionary<int, string>? manualConflict) =>
        (allLocalizationString_, indexes_, flowConflict_, manualConflict_) = (texts, indexes, flowConflict, manualConflict);

    /// <summary>Empty when there is no such text, as with the other two.</summary>
    public string Get(int id)
    {
        var position = indexes_.Find(id);
        return position < 0 ? "" : allLocalizationString_[position];
    }

    public string GetFlow(int id) => flowConflict_ != null && flowConflict_.TryGetValue(id, out var text) ? text : Get(id);

    public string GetManual(int id) => manualConflict_ != null && manualConflict_.TryGetValue(id, out var text) ? text : Get(id);

    public static StringPoolRuntimeImpl Read(Stream file)
    {
        using var reader = new BinaryReader(file);
        var entries = new ulong[ReadCount(sizeof(ulong))];
        file.ReadExactly(MemoryMarshal.AsBytes(entries.AsSpan()));
        var texts = new string[ReadCount(1)];
        for (var i = 0; i < texts.Length; i++)
            texts[i] = reader.ReadString();
        foreach (var entry in entries)
            _ = Text((uint)(entry >> 32));
        return new(texts, new(entries), ReadConflicts(), ReadConflicts());

        // Files are whole in memory: a count that cannot fit is wrong, and must not be allocated.
        int ReadCount(int size)
        {
            var count = reader.ReadInt32();
            return count >= 0 && count <= (file.Length - file.Position) / size ? count : throw new EndOfStreamException($"{count} entries do not fit into the file");
        }

        string Text(uint position) => position < texts.Length ? texts[position] : throw new InvalidDataException($"there is no text {position}");

        Dictionary<int, string>? ReadConflicts()
        {
            var count = ReadCount(sizeof(ulong));
            if (count == 0)
                return null;
            var conflicts = new Dictionary<int, string>(count);
            for (var i = 0; i < count; i++)
                conflicts.Add(reader.ReadInt32(), Text(reader.ReadUInt32()));
            return conflicts;
        }
    }
}
