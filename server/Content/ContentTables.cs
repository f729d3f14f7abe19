using System.Collections.Concurrent;
using System.Text.Json;

namespace VexorServer;

/// <summary>What the content's tables say.</summary>
public static class ContentTables
{
    static readonly JsonDocumentOptions options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>Several read the same table, but nothing is told twice.</summary>
    internal static readonly ConcurrentDictionary<string, bool> told = new();

    /// <summary>Reads each row, or the only one of a record; null for one that says nothing. What doesn't fit is told on the console, and its row left out.</summary>
    public static List<T> Read<T>(string table, Func<TableRow, T?> read)
    {
        var found = new List<T>();
        Visit(table, row =>
        {
            if (read(row) is { } one)
                found.Add(one);
        });
        return found;
    }

    /// <summary>The same by the numbers of the rows.</summary>
    public static Dictionary<TKey, T> Read<TKey, T>(string table, Func<TableRow, TKey> key, Func<TableRow, T?> read) where TKey : notnull
    {
        var found = new Dictionary<TKey, T>();
        Visit(table, row =>
        {
            if (read(row) is { } one && !found.TryAdd(key(row), one))
                throw row.Misfit("is there twice");
        });
        return found;
    }

    static void Visit(string table, Action<TableRow> read)
    {
        foreach (var row in Rows(table))
            try
            {
                read(row);
            }
            catch (InvalidDataException e)
            {
                if (told.TryAdd(e.Message, true))
                    Console.Error.WriteLine($"Left out: {e.Message}");
            }
    }

    /// <param name="name">how its parts are called in what is told of them</param>
    /// <returns>nothing when there is no such file</returns>
    internal static TableRow Open(string file, string name) => new(Load(file), name);

    static IEnumerable<TableRow> Rows(string table)
    {
        var content = Load(table);
        return content.ValueKind == JsonValueKind.Array ? content.EnumerateArray().Select(row => new TableRow(row, $"{table}, {TitleOf(row)}"))
            : content.ValueKind == JsonValueKind.Object ? [new(content, table)] : [];
    }

    /// <summary>Rows are known by their first column.</summary>
    static string TitleOf(JsonElement row) =>
        row.ValueKind == JsonValueKind.Object && row.EnumerateObject().Select(cell => $"{cell.Name} {cell.Value}").FirstOrDefault() is { } title ? title : row.ToString();

    static JsonElement Load(string name)
    {
        using var file = ContentFiles.Open(name);
        return file == null ? default : JsonDocument.Parse(file, options).RootElement;
    }
}
