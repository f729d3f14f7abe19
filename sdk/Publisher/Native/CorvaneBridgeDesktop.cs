using System.Text.Json.Nodes;
using COM.Corvane.PC;
using VeltEngine.Platform;

namespace COM.Corvane.SDK;

/// <summary>On desktops there is no library: pages in the browser, dialogs and the engine's stand-in do its work.</summary>
sealed class CorvaneBridgeDesktop : CorvaneIBridge
{
    public static readonly CorvaneBridgeDesktop SInstance = new();

    readonly DesktopReports reports = new();

    /// <summary>The plugin hears of both, library and dialogs.</summary>
    static CorvanePCCallback? Accounts => CorvaneVeltCallbackHolder.GetSDKCallback() as CorvanePCCallback;

    public void Register(string serviceClzName, string serviceImplName) { }

    public void Call(CorvaneCommand command)
    {
        var args = PublisherJson.Parse(command.args);
        switch (command.method)
        {
            // Whoever is named on the command line plays, also while somebody else has an account here.
            case "startLogin" when !DesktopPublisher.IsAccountGiven && Accounts is { } accounts && CorvanePC.SignInAgain(accounts): break;
            case "openAccountCenter" when Accounts is { } accounts: CorvanePC.Open(accounts); break;
            case "logout" when CorvanePC.GetCurrentUser() != null: CorvanePC.Logout(); break;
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
