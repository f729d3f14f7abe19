/*
 * Holds layers as bits, layer n at bit n, and translates names through a table read once from the
 * file. When reading fails, the error is logged and the names read until then stay.
 */
using System.Text.Json;

namespace VeltEngine;

/// <summary>A set of the 32 layers. Their names stand in the project's layers.json.</summary>
public struct LayerMask
{
    static readonly string[] Names = ReadNames(Path.Combine(AppContext.BaseDirectory, "layers.json"));

    public int Value;

    public static implicit operator int(LayerMask m) => m.Value;
    public static implicit operator LayerMask(int v) => new() { Value = v };

    /// <summary>-1 for a name that no layer has.</summary>
    public static int NameToLayer(string name) => name == "" ? -1 : Array.IndexOf(Names, name);

    /// <summary>
    /// The cast makes a negative number huge, so one comparison turns away both -1 and 32.
    /// </summary>
    public static string LayerToName(int layer) => (uint)layer < 32 ? Names[layer] : "";

    public static int GetMask(params string[] names)
    {
        var mask = 0;
        // Unknown names add nothing. Names of the layers 3 and 5 give 8 | 32 = 40.
        foreach (var name in names)
            if (NameToLayer(name) is var layer and >= 0)
                mask |= 1 << layer;
        return mask;
    }

    static string[] ReadNames(string path)
    {
        var names = new string[32];
        // Layers without a name hold "", which NameToLayer must refuse, or it would find the first
        // of them.
        Array.Fill(names, "");
        try
        {
            using var file = JsonDocument.Parse(File.ReadAllBytes(path));
            foreach (var layer in file.RootElement.GetProperty("names").EnumerateObject())
                names[int.Parse(layer.Name)] = layer.Value.GetString()!;
        }
        catch (Exception e) when (e is IOException or JsonException or KeyNotFoundException or FormatException or IndexOutOfRangeException)
        {
            EngineConsole.LogError($"{path}: {e.Message}");
        }
        return names;
    }
}
