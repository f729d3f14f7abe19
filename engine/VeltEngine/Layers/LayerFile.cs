/*
 * Reads layers.json from the application's folder: "names" lists the layers by number, and "apart"
 * gives for a layer's name the names of those it passes through. Each pair is stored as a bit in
 * both rows, so AreApart gives the same answer in either order. A file that cannot be read is
 * logged, and what was read before the failure stays.
 */
using System.Text.Json;

namespace VeltEngine;

/// <summary>The names of the layers by number, and which of them pass through each other.</summary>
sealed class LayerFile
{
    public const int Layers = 32;

    public static readonly LayerFile Project = new(Path.Combine(AppContext.BaseDirectory, "layers.json"));

    readonly int[] apart = new int[Layers];

    public string[] Names { get; } = new string[Layers];

    public LayerFile(string file)
    {
        // Layers that the file doesn't list keep an empty name instead of null.
        Array.Fill(Names, "");
        try
        {
            using var json = JsonDocument.Parse(File.ReadAllBytes(file));
            var layer = 0;
            // Names come first, because the rows below are resolved through them.
            foreach (var name in json.RootElement.GetProperty("names").EnumerateArray())
                Names[layer++] = name.GetString() ?? "";
            foreach (var row in json.RootElement.GetProperty("apart").EnumerateObject())
                foreach (var other in row.Value.EnumerateArray())
                    Separate(Find(row.Name), Find(other.GetString()));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException or InvalidOperationException or KeyNotFoundException or IndexOutOfRangeException)
        {
            EngineConsole.LogError($"The layers cannot be read from {file}: {e.Message}");
        }
    }

    /// <summary>
    /// As uint a negative number becomes huge, so one comparison rejects both ends of the range.
    /// </summary>
    public bool AreApart(int a, int b) => (uint)a < Layers && (uint)b < Layers && (apart[a] >> b & 1) != 0;

    void Separate(int a, int b)
    {
        apart[a] |= 1 << b;
        apart[b] |= 1 << a;
    }

    /// <summary>
    /// The exception ends the reading and is caught in the constructor.
    /// </summary>
    int Find(string? name) => Array.IndexOf(Names, name) is var layer and >= 0 ? layer : throw new KeyNotFoundException($"There is no layer {name}.");
}
