using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using COM.Corvane.SDK;
using Halvor.Plugins.Notices;
using Orvex;
using Orvex.Core;
using Orvex.Utility;
using VeltEngine;

namespace Halvor.Plugins;

/// <summary>News from the publisher's server, for editions whose own library brings none.</summary>
public sealed class DesktopNotices : IPlugin, INotice
{
    const int NoAnswer = -1000;

    int requests;

    public event EventHandler<NoticeLoadedEventArgs>? OnNoticeLoaded;

    public string[] Capabilities => ["Notice"];

    public string LoadNotice(NoticeType noticeType) => Load($"type={(int)noticeType}&");

    public string LoadNotice() => Load("");

    string Load(string filter)
    {
        var number = (++requests).ToString(CultureInfo.InvariantCulture);
        Fetch($"/notices?{filter}language={LocalUserDataManager.GetInt(LocalUserDataManager.LocalUserDataType.Device, GameContext.LanguagePrefsKey, GameContext.DefaultLanguageIdx)}", number).Forget();
        return number;
    }

    async VeltTask Fetch(string path, string number)
    {
        var answer = await PublisherServer.Ask(path);
        NoticeLoadedEventArgs result;
        try
        {
            result = answer?["notices"] is JsonArray notices ? new(0, "", number, [.. notices.Select(Read)]) : new(NoAnswer, "The publisher does not answer.", number, null);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or FormatException)
        {
            result = new(NoAnswer, e.Message, number, null);
        }
        OnNoticeLoaded?.Invoke(this, result);
    }

    static Notice Read(JsonNode? notice) => new(notice!["id"]!.GetValue<int>(), notice["title"]?.GetValue<string>(), notice["content"]?.GetValue<string>(),
        notice["image"]?.GetValue<string>(), null, (NoticeType)notice["type"]!.GetValue<int>());
}
