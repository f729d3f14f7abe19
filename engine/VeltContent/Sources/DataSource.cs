using System.Text.Json;
using MemoryPack;
using VeltContent.Bundles;
using VeltContent.Graphs;
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>
/// A data asset: "class" and its fields. Data objects that it owns stand under "objects" by name, written the same way, and are
/// referred to as "#name".
/// </summary>
/// <param name="made">Stands for the file's text where the build makes the asset itself.</param>
sealed class DataSource(string file, string address, Func<SourceView, JsonElement>? made = null) : ContentSource(file, address)
{
    public override IEnumerable<(string, AssetKind)> Assets => [(Address, AssetKind.Data)];

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        var graph = new GraphBuilder();
        var json = made?.Invoke(build) ?? ContentJson.Parse(File);
        GraphData data;
        try
        {
            List<(string Name, JsonElement Json)> objects = [("", json)];
            if (json.TryGetProperty("objects", out var owned))
                objects.AddRange(owned.EnumerateObject().Select(o => (o.Name, o.Value)));
            var scope = new Scope(build, graph, objects.ConvertAll(o => (o.Name, build.ClassOf(o.Json.GetProperty("class").GetString()!, typeof(DataAsset)))));
            for (var i = 0; i < objects.Count; i++)
                graph.AddPart(scope.Objects[i].Type, -1, objects[i].Json.EnumerateObject().Where(field => field.Name is not ("class" or "objects"))
                    .ToDictionary(field => field.Name, field => (field.Value, (IReferences)scope)));
            data = graph.Finish();
        }
        catch (Exception e) when (e is FormatException or InvalidOperationException or KeyNotFoundException)
        {
            throw Error(e.Message);
        }
        yield return new(Address, AssetKind.Data, MemoryPackSerializer.Serialize(data), data.Assets);
    }

    sealed class Scope(SourceView build, GraphBuilder graph, List<(string Name, Type Type)> objects) : IReferences
    {
        public List<(string Name, Type Type)> Objects => objects;

        public (GraphTarget Target, int Index) Find(string text, Type wanted)
        {
            if (!text.StartsWith('#'))
                return (GraphTarget.Asset, graph.IndexOf(build.Need(text, wanted)));
            var index = objects.FindIndex(o => o.Name == text[1..] && o.Type.IsAssignableTo(wanted));
            return index >= 0 ? (GraphTarget.Part, index) : throw new FormatException($"there is no {wanted.Name} {text}");
        }
    }
}
