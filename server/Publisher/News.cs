using System.Text.Json;
using System.Text.Json.Nodes;

namespace VexorServer.Publisher;

/// <summary>What players read on the sign-in screen, and what they have to confirm before.</summary>
sealed class News
{
    const int Alert = 1003;

    static readonly string[] languages = ["zh-Hans", "en", "ja", "zh-Hant"];

    readonly JsonArray notices;
    readonly string? alert;

    /// <param name="alert">Null on most days.</param>
    public News(WebService web, string? alert)
    {
        this.alert = alert;
        using var file = typeof(News).Assembly.GetManifestResourceStream("notices.json")!;
        notices = JsonNode.Parse(file, documentOptions: new() { CommentHandling = JsonCommentHandling.Skip })!.AsArray();
        web.Get("/notices", Show);
    }

    WebAnswer Show(WebRequest request)
    {
        var language = int.TryParse(request.Query["language"], out var index) && (uint)index < (uint)languages.Length ? languages[index] : "en";
        var type = int.TryParse(request.Query["type"], out var wanted) ? wanted : 0;
        var shown = new JsonArray();
        if (alert != null && type is 0 or Alert)
            shown.Add(new JsonObject { ["id"] = 0, ["type"] = Alert, ["title"] = "Vexor", ["content"] = alert });
        foreach (var notice in notices)
            if (type == 0 || type == notice!["type"]!.GetValue<int>())
                shown.Add(new JsonObject
                {
                    ["id"] = notice!["id"]!.GetValue<int>(),
                    ["type"] = notice["type"]!.GetValue<int>(),
                    ["title"] = In(notice["title"]!),
                    ["content"] = In(notice["content"]!),
                });
        return WebAnswer.Json(new JsonObject { ["notices"] = shown });

        string In(JsonNode texts) => (texts[language] ?? texts["en"])!.GetValue<string>();
    }
}
