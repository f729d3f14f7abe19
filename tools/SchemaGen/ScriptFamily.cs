using System.Text.Json;

namespace SchemaGen;

/// <summary>What scripts see of the system, and the names of the events that they get (ecs/registry.json).</summary>
static class ScriptFamily
{
    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        using var file = File.OpenRead(Path.Combine(schema, "ecs", "registry.json"));
        using var json = JsonDocument.Parse(file);
        output.Write("ZLuaBinder.cs", Bindings(json.RootElement.GetProperty("scriptBindings")));
        output.Write("LuaEventDefine.cs", Events(json.RootElement.GetProperty("scriptEvents")));
    }

    static string Bindings(JsonElement root)
    {
        var source = new Source().Line("namespace Orvex;").Line()
            .Line("public static partial class ZLuaBinder").Line("{")
            .Line("static void RegisterModules(ScriptRegistry registry)").Line("{");
        Content(source, root);
        return source.Line("}").Line("}").ToString();
    }

    static void Module(Source source, JsonElement module)
    {
        // Modules of the libraries below are named after the library; the registry lists them itself.
        if (module.GetProperty("name").GetString() is not { } name)
        {
            source.Line($"RegisterLibrary(registry, \"{module.GetProperty("platform").GetString()}\");");
            return;
        }
        source.Line($"registry.Begin(\"{name}\");");
        Content(source, module);
        if (module.TryGetProperty("platformTypes", out _))
            source.Line($"RegisterLibrary(registry, \"{name}\");");
        source.Line("registry.End();");
    }

    static void Content(Source source, JsonElement module)
    {
        if (module.TryGetProperty("types", out var types))
            source.Line($"registry.Types(\"{string.Join(' ', types.EnumerateArray().Select(t => t[0].GetString()))}\");");
        if (module.TryGetProperty("delegates", out var delegates))
            source.Line($"registry.Delegates(\"{string.Join(' ', delegates.EnumerateArray().Select(d => d.GetString()))}\");");
        if (module.TryGetProperty("modules", out var modules))
            foreach (var inner in modules.EnumerateArray())
                Module(source, inner);
    }

    static string Events(JsonElement events)
    {
        var source = new Source().Line("namespace Orvex;").Line()
            .Line("/// <summary>Names of the events that scripts get.</summary>")
            .Line("public static partial class LuaEventDefine").Line("{");
        foreach (var e in events.EnumerateArray())
            source.Line($"public static readonly string {e.GetProperty("name").GetString()} = \"{e.GetProperty("value").GetString()}\";");
        return source.Line("}").ToString();
    }
}
