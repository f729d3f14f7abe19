using System.Text.Json;

namespace SchemaGen;

/// <summary>Which components each kind of entity, model and show holds (ecs/storages.json).</summary>
static class StorageFamily
{
    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        using var file = File.OpenRead(Path.Combine(schema, "ecs", "storages.json"));
        using var json = JsonDocument.Parse(file);
        var source = new Source().Line("using Orvex.ZGame.AttrComponent;").Line("using Orvex.ZGame.Home;").Line("using Orvex.ZGame.Pure;").Line().Line("namespace Orvex.ZGame;");
        foreach (var shared in json.RootElement.GetProperty("bases").EnumerateArray())
            Storage(source, "abstract", shared.GetProperty("class"), shared);
        foreach (var kind in (ReadOnlySpan<string>)["archetypes", "unregistered"])
            foreach (var archetype in json.RootElement.GetProperty(kind).EnumerateArray())
                Storage(source, "sealed", archetype.GetProperty("storage"), archetype);
        output.Write("Storages.cs", source.ToString());
    }

    static void Storage(Source source, string modifier, JsonElement name, JsonElement storage)
    {
        source.Line();
        foreach (var component in storage.GetProperty("components").EnumerateArray())
            source.Line($"[AddPureComponent<{component}>]");
        source.Line($"public {modifier} partial class {name} : {storage.GetProperty("base")};");
    }
}
