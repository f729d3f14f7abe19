using System.Text;
using System.Text.Json;

namespace Halvor.Table.Compiler;

/// <summary>
/// A language's texts by key, as tables and code name them. A number as the key is the content id of a flow:
/// <code>{ "SceneYard": "Yard", "1012": "Who are you?" }</code>
/// </summary>
public sealed class TextPool
{
    static readonly JsonSerializerOptions options = new() { AllowTrailingCommas = true, ReadCommentHandling = JsonCommentHandling.Skip };

    readonly SortedDictionary<int, string> texts = [];

    public void Add(string json)
    {
        foreach (var (key, text) in JsonSerializer.Deserialize<Dictionary<string, string>>(json, options)!)
            if (!texts.TryAdd(int.TryParse(key, out var id) ? id : ValueWriter.TextId(key), text))
                throw new InvalidDataException($"the number of {key} belongs to another text");
    }

    public bool Has(int id) => texts.ContainsKey(id);

    /// <summary>The file that the client loads for its language.</summary>
    public byte[] Compile() => Write(writer =>
    {
        writer.Write(texts.Count);
        var position = 0;
        foreach (var id in texts.Keys)
        {
            writer.Write(id);
            writer.Write(position++);
        }
        writer.Write(texts.Count);
        foreach (var text in texts.Values)
            writer.Write(text);
        // No kind of key has texts of its own.
        writer.Write(0);
        writer.Write(0);
    });

    /// <summary>The file that answers for texts which a language lacks.</summary>
    public byte[] CompileFallback() => Write(writer =>
    {
        writer.Write(texts.Count);
        foreach (var (id, text) in texts)
        {
            var bytes = Encoding.UTF8.GetBytes(text);
            writer.Write(id);
            writer.Write(checked((ushort)bytes.Length));
            writer.Write(bytes);
        }
    });

    static byte[] Write(Action<BinaryWriter> write)
    {
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        write(writer);
        return file.ToArray();
    }
}
