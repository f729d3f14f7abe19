using System.Text.Json;
using MemoryPack;
using VeltContent.Bundles;
using VeltContent.Graphs;
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>
/// A data asset: "class" and its fields. Data objects that it owns stand under "objects" by name, written the same way, and are
/// referred to as "#name". Each is an asset of its own, which other files call "file#name".
/// </summary>
/// <param name="made">Stands for the file's text where the build makes the asset itself.</param>
sealed class DataSource(string file, string address, Func<SourceView, JsonElement>? made = null) : ContentSource(file, address)
{
    (string, AssetKind)[]? assets;

    public override IEnumerable<(string, AssetKind)> Assets => assets ??= made != null ? [(Address, AssetKind.Data)] : [.. Owned(Parse()).Select(owned => (owned.Address, AssetKind.Data))];

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        var objects = Owned(made?.Invoke(build) ?? ContentJson.Parse(File)).ToArray();
        var types = new Dictionary<string, Type>();
        foreach (var (of, json) in objects)
            types.Add(of, Guard(() => build.ClassOf(json.GetProperty("class").GetString()!, typeof(DataAsset))));
        foreach (var (of, json) in objects)
        {
            var graph = new GraphBuilder();
            var data = Guard(() =>
            {
                var scope = new Scope(build, graph, Address, types);
                graph.AddPart(types[of], -1, json.EnumerateObject().Where(field => field.Name is not ("class" or "objects"))
                    .ToDictionary(field => field.Name, field => (field.Value, (IReferences)scope)));
                return graph.Finish();
            });
            yield return new(of, AssetKind.Data, MemoryPackSerializer.Serialize(data), data.Assets);
        }
    }

    IEnumerable<(string Address, JsonElement Json)> Owned(JsonElement json) =>
        json.ValueKind == JsonValueKind.Object && json.TryGetProperty("objects", out var owned)
            ? owned.EnumerateObject().Select(each => ($"{Address}#{each.Name}", each.Value)).Prepend((Address, json))
            : [(Address, json)];

    /// <summary>What is wrong with a file is told when it is built.</summary>
    JsonElement Parse()
    {
        try
        {
            return ContentJson.Parse(File);
        }
        catch (ContentException)
        {
            return default;
        }
    }

    T Guard<T>(Func<T> make)
    {
        try
        {
            return make();
        }
        catch (Exception e) when (e is FormatException or InvalidOperationException or KeyNotFoundException)
        {
            throw Error(e.Message);
        }
    }

    sealed class Scope(SourceView build, GraphBuilder graph, string file, Dictionary<string, Type> objects) : IReferences
    {
        public (GraphTarget Target, int Index) Find(string text, Type wanted)
        {
            var address = text.StartsWith('#') ? text == "#" ? file : file + text : text;
            if (text.StartsWith('#') && !(objects.TryGetValue(address, out var type) && type.IsAssignableTo(wanted)))
                throw new FormatException($"there is no {wanted.Name} {text}");
            return (GraphTarget.Asset, graph.IndexOf(build.Need(address, wanted)));
        }
    }
}
