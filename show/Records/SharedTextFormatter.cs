/*
 * Reads and writes texts in the serializer's own format, but takes those it reads from
 * SharedTexts, so that equal ones are one object. Deserialize tells null, empty, UTF-16 and UTF-8
 * apart by the first number. ShareAll and ShareKeys swap texts that already are objects for the
 * shared ones.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using DAraz;
using MemoryPack;

namespace Orvex.ZGame;

/// <summary>Looks a text up before it becomes an object.</summary>
sealed class SharedTextFormatter : MemoryPackFormatter<string>
{
    public override void Serialize<TBufferWriter>(ref MemoryPackWriter<TBufferWriter> writer, scoped ref string? value) => writer.WriteString(value);

    public override void Deserialize(ref MemoryPackReader reader, scoped ref string? value)
    {
        // Letters in UTF-8 have their inverted size first, and their number as UTF-16 between.
        var size = ~reader.ReadUnmanaged<int>();
        // Inverted, the -1 of null is 0 and the 0 of an empty text is -1.
        if (size is -1 or 0)
        {
            value = size == 0 ? null : "";
            return;
        }
        // A count of UTF-16 letters is stored plain, so it is negative by now: 3 became -4, turns
        // back into 3 and makes 6 bytes. A UTF-8 text of 5 bytes is stored as -6 and is 5 already.
        var isWide = size < 0;
        size = isWide ? checked(~size * sizeof(char)) : size;
        if (!isWide)
            reader.ReadUnmanaged<int>();
        if (size > reader.Remaining)
            throw new MemoryPackSerializationException("A text is longer than its file.");
        // The span lies in the reader's buffer, so the text is looked up before the reader goes
        // on.
        var bytes = MemoryMarshal.CreateReadOnlySpan(ref reader.GetSpanReference(size), size);
        value = isWide ? SharedTexts.Get(MemoryMarshal.Cast<byte, char>(bytes)) : SharedTexts.Decode(bytes);
        reader.Advance(size);
    }

    public static void ShareAll(IList<string>? texts)
    {
        // A null list gets no turn, and null entries stay null.
        for (var i = 0; i < texts?.Count; i++)
            texts[i] = texts[i] is { } text ? SharedTexts.Get(text) : null!;
    }

    [return: NotNullIfNotNull(nameof(entries))]
    public static Dictionary<string, T>? ShareKeys<T>(Dictionary<string, T>? entries) => entries?.ToDictionary(entry => SharedTexts.Get(entry.Key), entry => entry.Value);
}
