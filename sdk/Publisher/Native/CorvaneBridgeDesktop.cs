using System.Text.Json.Nodes;
using VeltEngine.Platform;

namespace COM.Corvane.SDK;

/// <summary>On desktops there is no library: pages in the browser, dialogs and the engine's stand-in do its work.</summary>
sealed class CorvaneBridgeDesktop : CorvaneIBridge
{
    public static readonly CorvaneBridgeDesktop SInstance = new();

    readonly DesktopReports reports = new();

    public void Register(string serviceClzName, string serviceImplName) { }

    public void Call(CorvaneCommand command)
    {
        var args = PublisherJson.Parse(command.args);
        switch (command.method)
        {
            case "buyProduct": DesktopStore.Buy(args).Forget(); break;
            case "queryWithProductIds": DesktopStore.Query(args).Forget(); break;
            case "trackEvent" or "uploadErrorToFirebase" or "syncRoleInfo" or "openAIHelp": reports.Add(command); break;
            default: DesktopPublisher.Send(command.ToJson(), null); break;
        }
    }

    public void Call(CorvaneCommand command, Action<CorvaneResult> action) => DesktopPublisher.Send(command.ToJson(), json =>
    {
        if (CorvaneResult.GetModelFromJson(json) is { } result)
            action(result);
    });

    /// <summary>Tells what happened as the library would.</summary>
    internal static void Tell(int type, JsonObject payload) =>
        CorvaneVeltCallbackHolder.ProcessSDKCallback(new JsonObject { ["type"] = type, ["json"] = payload.ToJsonString() }.ToJsonString());
}
