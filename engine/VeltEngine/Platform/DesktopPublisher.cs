/*
 * Reads the method name from a JSON command and replies as the library would: sign-in and sign-out
 * succeed, ids come from the system, and products and payments fail. Replies take two ways: Tell
 * sends typed messages to the callback kept from initWithSDKLanguage, while Answer can also serve
 * the command's own callback. A program must therefore send initWithSDKLanguage first, or the
 * messages of Tell reach nobody.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace VeltEngine.Platform;

/// <summary>
/// Takes the commands that a phone's publisher library would get. Its accounts mean something to a test server only: whoever
/// starts the program names one on the command line.
/// </summary>
public static class DesktopPublisher
{
    /// <summary>
    /// The values of "type" in a message, by which the receiver tells what happened.
    /// </summary>
    const int Initialized = 0, SignedIn = 2, SignedOut = 4, PaymentFailed = 7, ProductsFailed = 9;

    /// <summary>
    /// Null until initWithSDKLanguage sets it; each further one replaces it.
    /// </summary>
    static Action<string>? messages;

    /// <summary>
    /// Looks for the option alone: "--account" with no name after it counts as given, though
    /// FindAccount then falls back to "player1".
    /// </summary>
    public static bool IsAccountGiven => System.Environment.GetCommandLineArgs().Contains("--account");

    /// <summary>Answers come in a later frame, on the main thread. The callback of the first command carries all later messages.</summary>
    public static void Send(string json, Action<string>? answer)
    {
        string? method;
        try
        {
            // A command without a method gives null and ends in the default case. Malformed JSON,
            // or a method that is no text, throws and is logged below.
            method = JsonNode.Parse(json)?["method"]?.GetValue<string>();
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            EngineConsole.LogError($"The publisher library cannot read a command: {e.Message}");
            return;
        }
        switch (method)
        {
            case "initWithSDKLanguage":
                // Must come before Tell, which sends to this field.
                messages = answer;
                Tell(Initialized, []);
                break;
            case "startLogin":
                var account = FindAccount(System.Environment.GetCommandLineArgs());
                // The account's name serves as both user id and token.
                Tell(SignedIn, new() { ["userId"] = account, ["accountToken"] = account, ["accountType"] = 0, ["currentLoginType"] = 0 });
                break;
            case "logout":
                Tell(SignedOut, []);
                break;
            case "getDeviceId":
                Answer(answer, new() { ["deviceId"] = SystemInfo.UniqueId });
                break;
            case "getInstallId":
                Answer(answer, new() { ["installId"] = SystemInfo.UniqueId });
                break;
            case "queryWithProductIds":
                // Goes out as a message; the command's own callback is not called. The same holds
                // for buyProduct.
                Tell(ProductsFailed, new() { ["code"] = -1, ["msg"] = "not available" });
                break;
            case "buyProduct":
                Tell(PaymentFailed, new() { ["code"] = -1, ["msg"] = "not available" });
                break;
            default:
                EngineConsole.Write(LogKind.Log, false, $"The desktop has no publisher library for {method}.");
                break;
        }
    }

    /// <summary>
    /// "--account tester2" gives "tester2". Without the option, or with nothing after it, the name
    /// is "player1".
    /// </summary>
    internal static string FindAccount(string[] arguments)
    {
        var option = Array.IndexOf(arguments, "--account");
        return option >= 0 && option + 1 < arguments.Length ? arguments[option + 1] : "player1";
    }

    /// <summary>
    /// The payload is JSON text inside the content, which Answer again puts as text inside the
    /// result, so a receiver parses three times. For a logout the content is
    /// {"type":4,"json":"{}"}.
    /// </summary>
    static void Tell(int type, JsonObject payload) => Answer(messages, new() { ["type"] = type, ["json"] = payload.ToJsonString() });

    static void Answer(Action<string>? callback, JsonObject content)
    {
        // The outer code is 0 even for a failed payment; the failure shows in the type and the
        // payload's own code.
        var result = new JsonObject { ["code"] = 0, ["content"] = content.ToJsonString() }.ToJsonString();
        MainThread.Context.Post(_ => callback?.Invoke(result), null);
    }
}
