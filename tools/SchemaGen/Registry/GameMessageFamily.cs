using System.Text.Json;

namespace SchemaGen;

/// <summary>Messages that every part of the game can send and get (ecs/registry.json), those of the namespaces given.</summary>
static class GameMessageFamily
{
    public static void Write(string schema, string[] arguments, OutputFolder output)
    {
        using var file = File.OpenRead(Path.Combine(schema, "ecs", "registry.json"));
        using var json = JsonDocument.Parse(file);
        var messages = json.RootElement.GetProperty("messages").EnumerateArray().ToLookup(message => message.GetProperty("namespace").GetString());
        foreach (var space in arguments)
        {
            var source = new Source().Line("using Orvex.ZGame.DI;").Line().Line($"namespace {space};");
            foreach (var message in messages[space])
                source.Line().Line("[RegisterMessageBroker]").Line($"public readonly record struct {message.GetProperty("name").GetString()}({Fields(message)});");
            output.Write($"{space}.Messages.cs", source.ToString());
        }
    }

    static string Fields(JsonElement message) =>
        string.Join(", ", message.GetProperty("fields").EnumerateArray().Select(field => $"{field[1].GetString()} {field[0].GetString()}"));
}
