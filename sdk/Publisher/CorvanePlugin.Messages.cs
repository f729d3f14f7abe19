using System.Text.Json;
using System.Text.Json.Nodes;
using DAraz;
using Orvex;
using VeltEngine.Platform;

namespace Halvor.Plugins;

// Commands to the publisher's library and its messages, both JSON. A message may hold the player's token: it is never logged.
partial class CorvanePlugin
{
    const int SignedIn = 2, SignInFailed = 3, SignedOut = 4;

    static void Send(string method, JsonObject? args = null, Action<string>? answer = null) =>
        DesktopPublisher.Send(new JsonObject { ["service"] = "CorvaneVeltService", ["method"] = method, ["args"] = (args ?? []).ToJsonString() }.ToJsonString(), answer);

    void OnMessage(string result)
    {
        var message = Parse(JsonNode.Parse(result)?["content"]);
        var payload = Parse(message["json"]);
        switch (Number(message, "type"))
        {
            case SignedIn:
                SignIn(new()
                {
                    userId = Text(payload, "userId") ?? "",
                    accountToken = Text(payload, "accountToken") ?? "",
                    accountType = (CorvaneAccountType)Number(payload, "accountType"),
                    boundProviders = Text(payload, "boundProviders"),
                    currentLoginType = Number(payload, "currentLoginType"),
                });
                break;
            case SignInFailed:
                ZDebug.LogError($"[CorvanePlugin] OnCorvaneSDKLoginFail code: {Number(payload, "code")}, msg: {Text(payload, "msg")}");
                break;
            case SignedOut:
                SignOut();
                break;
        }
    }

    /// <summary>Messages lie in each other as texts.</summary>
    static JsonNode Parse(JsonNode? text) => JsonNode.Parse(text?.GetValue<string>() ?? "") ?? throw new JsonException("an empty message");

    static int Number(JsonNode node, string member) => node[member] is { } value ? int.Parse(value.ToString()) : 0;

    static string? Text(JsonNode node, string member) => node[member]?.GetValue<string>();
}
