/*
 * Turns material settings, read from the file or made by the build, into serialized material data.
 * Build sorts the properties into textures and vectors, and Vector brings numbers, arrays and
 * colours to four numbers. The keys of the textures go along with the finished asset.
 */
using System.Text.Json;
using MemoryPack;
using VeltContent.Bundles;
using VeltContent.Graphs;
using VeltEngine;

namespace VeltContent.Sources;

/// <param name="made">Stands for the file's text where the build makes the material itself.</param>
sealed class MaterialSource(string file, string address, Func<SourceView, MaterialSettings>? made = null) : ContentSource(file, address)
{
    const string PlaceSuffix = "_ST";

    public override IEnumerable<(string, AssetKind)> Assets => [(Address, AssetKind.Material)];

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        var settings = made?.Invoke(build) ?? ContentJson.Read<MaterialSettings>(File);
        if (settings.Shader == "")
            throw Error("a material needs a shader");
        var data = new MaterialData
        {
            Shader = settings.Shader, Queue = settings.Queue, Instancing = settings.Instancing,
            Keywords = settings.Keywords, DisabledPasses = settings.DisabledPasses,
        };
        // Textures come first in a loop of their own, since a "_ST" property may stand before the
        // texture that it places. A string with "#" is a colour and waits for the second loop.
        foreach (var (name, value) in settings.Properties)
            if (value.ValueKind == JsonValueKind.String && value.GetString() is { } text && !text.StartsWith('#'))
                data.Textures[name] = new(build.Need(File, text, AssetKind.Texture), Vector2.One, Vector2.Zero);
        foreach (var (name, value) in settings.Properties)
        {
            if (data.Textures.ContainsKey(name))
                continue;
            var vector = Vector(name, value);
            // With "_Main" a texture, "_Main_ST" of [2, 2, 0.5, 0] scales it by 2 and moves it by
            // 0.5 in x. Without such a texture it stays an ordinary value.
            if (name.EndsWith(PlaceSuffix, StringComparison.Ordinal) && data.Textures.TryGetValue(name[..^PlaceSuffix.Length], out var texture))
                data.Textures[name[..^PlaceSuffix.Length]] = texture with { Scale = new(vector.X, vector.Y), Offset = new(vector.Z, vector.W) };
            else
                data.Values[name] = vector;
        }
        yield return new(Address, AssetKind.Material, MemoryPackSerializer.Serialize(data), [.. data.Textures.Values.Select(t => t.Texture)]);
    }

    Vector4 Vector(string name, JsonElement value)
    {
        try
        {
            if (value.ValueKind == JsonValueKind.String)
                return (Color)ValueParser.Parse(typeof(Color), value);
            var numbers = value.ValueKind == JsonValueKind.Array ? value.EnumerateArray().Select(v => v.GetSingle()).ToArray() : [value.GetSingle()];
            // Missing numbers become 0 and those after the fourth are dropped: 3 gives (3, 0, 0,
            // 0).
            Array.Resize(ref numbers, 4);
            return new(numbers[0], numbers[1], numbers[2], numbers[3]);
        }
        catch (Exception e) when (e is FormatException or InvalidOperationException)
        {
            throw Error($"{name}: {e.Message}");
        }
    }
}
