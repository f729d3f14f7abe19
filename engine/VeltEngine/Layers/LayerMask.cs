using System.Text.Json;

namespace VeltEngine;

/// <summary>One bit for each of the 32 layers, whose names stand in the project's file layers.json by number.</summary>
public struct LayerMask
{
    const int Layers = 32;

    static readonly string[] Names = ReadNames(Path.Combine(AppContext.BaseDirectory, "layers.json"));

    public int Value;

    public static implicit operator int(LayerMask m) => m.Value;
    public static implicit operator LayerMask(int v) => new() { Value = v };

    /// <summary>-1 for an unknown name.</summary>
    public static int NameToLayer(string name) => string.IsNullOrEmpty(name) ? -1 : Array.IndexOf(Names, name);

    /// <summary>An empty text for a layer without a name.</summary>
    public static string LayerToName(int layer) => (uint)layer < Layers ? Names[layer] : "";

    public static int GetMask(params string[] names)
    {
        var mask = 0;
        foreach (var name in names)
            if (NameToLayer(name) is var layer and >= 0)
                mask |= 1 << layer;
        return mask;
    }

    internal static string[] ReadNames(string file)
    {
        var names = new string[Layers];
        Array.Fill(names, "");
        try
        {
            using var json = JsonDocument.Parse(File.ReadAllBytes(file));
            var layer = 0;
            foreach (var name in json.RootElement.EnumerateArray())
                names[layer++] = name.GetString() ?? "";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException or InvalidOperationException or IndexOutOfRangeException)
        {
            EngineConsole.LogError($"The names of the layers cannot be read from {file}: {e.Message}");
        }
        return names;
    }
}
