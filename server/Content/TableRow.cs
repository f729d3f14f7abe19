using System.Globalization;
using System.Text.Json;

namespace VexorServer;

/// <summary>A row of a table, or what stands in it. What is not set is zero or empty; what is of another kind doesn't fit.</summary>
/// <param name="name">the way here, for whoever has to mend it</param>
public readonly struct TableRow(JsonElement value, string name)
{
    public TableRow this[string column] => new(Is(JsonValueKind.Object) && value.TryGetProperty(column, out var found) ? found : default, $"{name}, {column}");

    public TableRow this[int index] => new(Is(JsonValueKind.Array) && (uint)index < value.GetArrayLength() ? value[index] : default, name);

    public bool IsEmpty => value.ValueKind is JsonValueKind.Undefined or JsonValueKind.Null;

    public bool IsList => value.ValueKind == JsonValueKind.Array;

    /// <summary>Written as a text or not.</summary>
    public int Int => value.ValueKind == JsonValueKind.String && int.TryParse(value.GetString(), CultureInfo.InvariantCulture, out var written) ? written
        : !Is(JsonValueKind.Number) ? 0 : value.TryGetInt32(out var number) ? number : throw Misfit($"{value} is no whole number");

    public long Long => !Is(JsonValueKind.Number) ? 0 : value.TryGetInt64(out var number) ? number : throw Misfit($"{value} is no whole number");

    public float Float => Is(JsonValueKind.Number) ? value.GetSingle() : 0;

    public bool Bool => value.ValueKind == JsonValueKind.True || !IsEmpty && !Is(JsonValueKind.False);

    public string Text => Is(JsonValueKind.String) ? value.GetString()! : "";

    public IEnumerable<TableRow> Items
    {
        get
        {
            var list = name;
            return Is(JsonValueKind.Array) ? value.EnumerateArray().Select(one => new TableRow(one, list)) : [];
        }
    }

    /// <summary>What an object holds, by its names.</summary>
    public IEnumerable<TableRow> Members
    {
        get
        {
            var owner = name;
            return Is(JsonValueKind.Object) ? value.EnumerateObject().Select(one => new TableRow(one.Value, $"{owner}, {one.Name}")) : [];
        }
    }

    public int[] Ints => [.. Items.Select(one => one.Int)];

    public float[] Floats => [.. Items.Select(one => one.Float)];

    public (int, int)[] Pairs => [.. Items.Select(one => (one[0].Int, one[1].Int))];

    /// <summary>The file of the content that is named here.</summary>
    public TableRow File => ContentTables.Open(Text, name) is { IsEmpty: false } file ? file : throw Misfit($"there is no file \"{Text}\"");

    /// <summary>For readers to throw, which leaves the row out.</summary>
    public InvalidDataException Misfit(string problem) => new($"{name}: {problem}");

    bool Is(JsonValueKind kind) => value.ValueKind == kind || (IsEmpty ? false : throw Misfit($"{value} is no {kind.ToString().ToLowerInvariant()}"));
}
