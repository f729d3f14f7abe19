/*
 * Builds commands and sends them through CorvaneEngineBridge in three ways. InitSDK opens one
 * lasting callback, whose messages OnMessage gives to CorvaneVeltCallbackHolder; Call sends a
 * request without a callback; Ask waits for a single answer under a random id. Content decides for
 * both kinds of answer whether they count as success. The instance is created on first use and
 * registers the service in its constructor, so registration comes before its first request.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using VeltEngine;

namespace COM.Corvane.SDK;

/// <summary>Puts requests into the form that the publisher's library reads.</summary>
sealed class CorvaneSDKImpl
{
    const string DefaultCallbackId = "defaultCallbackId";

    static readonly Lazy<CorvaneSDKImpl> _instance = new(() => new());

    CorvaneSDKImpl() => CorvaneEngineBridge.GetInstance().RegisterCorvaneSDK();

    public static CorvaneSDKImpl GetInstance() => _instance.Value;

    public static string CodeOf(CorvaneLanguageType language) => language switch
    {
        CorvaneLanguageType.DE => "de",
        CorvaneLanguageType.FR => "fr",
        CorvaneLanguageType.PT => "pt",
        CorvaneLanguageType.ES => "es",
        CorvaneLanguageType.Ar => "ar",
        CorvaneLanguageType.JP => "ja",
        CorvaneLanguageType.KR => "ko",
        CorvaneLanguageType.CN => "zh-CN",
        CorvaneLanguageType.TW => "zh-TW",
        _ => "en",
    };

    /// <summary>The callback of this first request carries all later messages.</summary>
    public void InitSDK(CorvaneLanguageType languageType, CorvaneSDKCallback sdkCallback)
    {
        // The receiver is held before the request goes out, because a message that finds no
        // receiver is only logged.
        CorvaneVeltCallbackHolder.HoldSDKCallback(sdkCallback);
        var command = new CorvaneCommand.Builder().Method("initWithSDKLanguage").Args("initWithSDKLanguage", CodeOf(languageType)).CallbackId(DefaultCallbackId);
        CorvaneEngineBridge.GetInstance().CallHandler(command.Build(), OnMessage);
    }

    public void Call(string method, params ReadOnlySpan<(string Key, JsonNode? Value)> args)
    {
        var command = new CorvaneCommand.Builder().Method(method);
        // Keys must differ, since JsonObject.Add throws on a duplicate.
        foreach (var (key, value) in args)
            command.Args(key, value);
        CorvaneEngineBridge.GetInstance().CallHandler(command.Build());
    }

    public VeltTask<string?> Ask(string method, string member)
    {
        var answer = new VeltTaskSource<string?>();
        // A failed answer gives an empty text, a successful one without the wanted member gives
        // null. For example, content whose deviceId is "a1", asked for deviceId, gives "a1".
        CorvaneEngineBridge.GetInstance().CallHandler(new CorvaneCommand.Builder().Method(method).CallbackIdRandom().Build(), result =>
            answer.TrySetResult(Content(result) is { } content ? PublisherJson.Parse(content)[member]?.ToString() : ""));
        return answer.Task;
    }

    public void QueryProductInfo(List<string>? productIds)
    {
        // A null list and an empty one end alike: nothing is sent, and the receiver, if one is
        // held, hears the failure before this method returns.
        if (productIds is { Count: > 0 })
        {
            // DesktopStore.Query reads the array back under this same key, so the two must change
            // together.
            Call("queryWithProductIds", ("queryWithProductIds", new JsonArray([.. productIds.Select(id => (JsonNode)id)])));
            return;
        }
        CorvaneLog.Print("QueryProductInfo() param productIds is empty!");
        CorvaneVeltCallbackHolder.GetSDKCallback()?.OnCorvaneSDKQueryProductFail(-1, "productIds is empty");
    }

    public void trackEventPlatform(CorvaneEventPlatform platform, string? eventName, Dictionary<string, string>? valueDic)
    {
        if (string.IsNullOrEmpty(eventName))
        {
            CorvaneLog.Print("trackEventPlatform() eventName is empty!");
            return;
        }
        // A platform without a case of its own is sent as FIR.
        var track = platform switch
        {
            CorvaneEventPlatform.Appsflyer => "AF",
            CorvaneEventPlatform.Singular => "SI",
            CorvaneEventPlatform.Segment => "SG",
            CorvaneEventPlatform.ThinkingData => "TD",
            _ => "FIR",
        };
        // The event's values travel as a JSON text inside the arguments, not as a nested object;
        // without values the text is empty.
        Call("trackEvent", ("track", track), ("name", eventName), ("json", valueDic is { Count: > 0 } ? PublisherJson.Write(valueDic) : ""));
    }

    static void OnMessage(CorvaneResult result)
    {
        if (Content(result) is not { } content)
            return;
        // Malformed messages must not throw into the bridge that delivered them. The receiver runs
        // inside this block too, so exceptions of these four kinds from its own code also end in
        // the log.
        try
        {
            CorvaneVeltCallbackHolder.ProcessSDKCallback(content);
        }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException or InvalidOperationException)
        {
            CorvaneLog.Error($"{e.Message} {PublisherJson.Masked(content)}");
        }
    }

    /// <summary>Null for a failure, which is logged.</summary>
    static string? Content(CorvaneResult result)
    {
        // Code 0 with null or empty content is treated like an error: it is logged and gives null.
        if (result is { code: CorvaneResult.RESULT_SUCCESS, content.Length: > 0 })
            return result.content;
        CorvaneLog.Error(PublisherJson.Masked(result.ToJSON()));
        return null;
    }
}
