using System.Text.Json;

namespace SchemaGen;

/// <summary>The managers of the game and the flows of scene changes, in the order in which they are registered (ecs/registry.json).</summary>
static class ManagerFamily
{
    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        using var file = File.OpenRead(Path.Combine(schema, "ecs", "registry.json"));
        using var json = JsonDocument.Parse(file);
        var source = new Source().Line("namespace Orvex.Core;").Line()
            .Line("/// <summary>What the game is made of. Names without a type are not built yet.</summary>")
            .Line("public static class ManagerList").Line("{")
            .Line("public static readonly (string Name, ManagerKind Kind)[] Managers =").Line("[");
        foreach (var manager in json.RootElement.GetProperty("managers").EnumerateArray())
            source.Line($"    (\"{manager.GetProperty("class").GetString()}\", ManagerKind.{Kind(manager.GetProperty("kind").GetString()!)}),");
        source.Line("];").Line().Line("public static readonly string[] WorkFlows =").Line("[");
        foreach (var flow in json.RootElement.GetProperty("workFlows").EnumerateArray())
            source.Line($"    \"{flow.GetString()}\",");
        output.Write("ManagerList.cs", source.Line("];").Line("}").ToString());
    }

    static string Kind(string kind) => char.ToUpperInvariant(kind[0]) + kind[1..];
}
