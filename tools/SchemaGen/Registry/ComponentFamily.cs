using System.Text.Json;

namespace SchemaGen;

/// <summary>What entities and models can hold (ecs/components.json). What a component does stands in its other half, by hand.</summary>
static class ComponentFamily
{
    static readonly string[] Usings =
        ["Cutscene", "DAraz", "DAraz.Pool", "DAraz.Pool.Collections", "Halvor.Table", "Orvex", "Orvex.ZAnim", "Orvex.ZGame.Pure", "VeltEngine", "Zproto", "ZResource"];

    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        using var file = File.OpenRead(Path.Combine(schema, "ecs", "components.json"));
        using var json = JsonDocument.Parse(file);
        foreach (var topic in json.RootElement.GetProperty("topics").EnumerateArray())
            foreach (var component in topic.GetProperty("components").EnumerateArray())
                Write(component, output);
        foreach (var record in json.RootElement.GetProperty("records").EnumerateArray())
            Write(record, output);
    }

    static void Write(JsonElement component, OutputFolder output)
    {
        var source = new Source();
        foreach (var name in Usings)
            source.Line($"using {name};");
        if (Text(component, "namespace") is { Length: > 0 } space)
            source.Line().Line($"namespace {space};");
        source.Line();
        Summary(source, component, "summary");
        if (component.TryGetProperty("notified", out var notified) && notified.GetBoolean())
            source.Line($"[NotifyChanged(Order = {(component.TryGetProperty("order", out var order) ? order.GetInt32() : 0)})]");
        if (component.TryGetProperty("sync", out var sync))
            source.Line($"[AttrSync({sync})]");
        var kind = component.TryGetProperty("kind", out var k) ? k.GetString() : "struct";
        var interfaces = Strings(component, "interfaces");
        source.Line($"public partial {kind} {Text(component, "name")}{(interfaces.Length > 0 ? " : " : "")}{string.Join(", ", interfaces)}").Line("{");
        var hidden = Strings(component, "private");
        foreach (var field in component.GetProperty("fields").EnumerateArray())
        {
            var name = field[0].GetString()!;
            if (component.TryGetProperty("notes", out var notes))
                Summary(source, notes, name);
            var isValue = name == "Value" && interfaces.Any(i => i.StartsWith("IAttrComponent"));
            source.Line($"{(hidden.Contains(name) ? "" : "public ")}{field[1]} {name}{(isValue ? " { get; set; }" : ";")}");
        }
        source.Line("}");
        output.Write($"{Text(component, "name")}.cs", source.ToString());
    }

    static void Summary(Source source, JsonElement holder, string name)
    {
        if (holder.TryGetProperty(name, out var text))
            source.Line($"/// <summary>{text}</summary>");
    }

    static string Text(JsonElement holder, string name) => holder.GetProperty(name).GetString()!;

    static string[] Strings(JsonElement holder, string name) =>
        holder.TryGetProperty(name, out var list) ? [.. list.EnumerateArray().Select(i => i.GetString()!)] : [];
}
