using System.Runtime.CompilerServices;
using MemoryPack;

namespace VeltEngine;

/// <summary>Reads texts of records. A damaged file may claim that one goes on behind its end, where there is no memory.</summary>
public sealed class WholeTextFormatter : MemoryPackFormatter<string>
{
    /// <summary>For texts in lists and dictionaries. Members have the attribute.</summary>
    public static void Use() => MemoryPackFormatterProvider.Register(new WholeTextFormatter());

    public override void Serialize<TBufferWriter>(ref MemoryPackWriter<TBufferWriter> writer, scoped ref string? value) => writer.WriteString(value);

    public override void Deserialize(ref MemoryPackReader reader, scoped ref string? value)
    {
        // Letters in UTF-8 have their inverted size first.
        if (~Unsafe.ReadUnaligned<int>(ref reader.GetSpanReference(sizeof(int))) > reader.Remaining)
            throw new MemoryPackSerializationException("A text is longer than its file.");
        value = reader.ReadString();
    }
}
