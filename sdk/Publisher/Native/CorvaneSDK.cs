/*
 * Gives the game static entry points, which pass their work to the single CorvaneSDKImpl; that
 * builds a command and sends it over the bridge of the running system. InitSDK has to come first,
 * because it stores the receiver and opens the callback that carries later messages. Calls that
 * return nothing report any result through CorvaneSDKCallback, while GetDeviceId and GetInstallId
 * hand back a task with the answer.
 */
using VeltEngine;

namespace COM.Corvane.SDK;

/// <summary>What the publisher's library can be asked for. Results arrive as messages, see <see cref="CorvaneVeltCallbackHolder"/>.</summary>
public static class CorvaneSDK
{
    /// <summary>
    /// The first use creates CorvaneSDKImpl, whose constructor registers the service before the
    /// init request goes out.
    /// </summary>
    public static void InitSDK(CorvaneLanguageType languageType, CorvaneSDKCallback sdkCallback) => CorvaneSDKImpl.GetInstance().InitSDK(languageType, sdkCallback);

    /// <summary>
    /// On desktops CorvanePC first tries to sign the player in again, provided no account was given
    /// on the command line and the held receiver also implements CorvanePCCallback. Otherwise the
    /// command goes to DesktopPublisher.
    /// </summary>
    public static void StartLogin() => CorvaneSDKImpl.GetInstance().Call("startLogin");
    public static void OpenAccountCenter() => CorvaneSDKImpl.GetInstance().Call("openAccountCenter");
    public static void Logout() => CorvaneSDKImpl.GetInstance().Call("logout");

    /// <summary>
    /// Null values are sent as empty texts, because the command builder replaces them.
    /// </summary>
    public static void SyncRoleInfo(string? gAccountId, string? gServerId, string? gServerName, string? gRoleId, string? gRoleName, string? gLevel) =>
        CorvaneSDKImpl.GetInstance().Call("syncRoleInfo", ("gAccountId", gAccountId), ("gServerId", gServerId), ("gServerName", gServerName),
            ("gRoleId", gRoleId), ("gRoleName", gRoleName), ("gLevel", gLevel));

    /// <param name="cpNotifyUrl">Only the publisher calls it: it comes from scripts.</param>
    public static void BuyProduct(string? productId, string? cpAccountId, string? cpServerId, string? cpRoleId, string? cpOrderId, string? cpNotifyUrl, string? cpRefundUrl, string? cpExtInfo) =>
        CorvaneSDKImpl.GetInstance().Call("buyProduct", ("productId", productId), ("cpAccountId", cpAccountId), ("cpServerId", cpServerId),
            ("cpRoleId", cpRoleId), ("cpOrderId", cpOrderId), ("cpNotifyUrl", cpNotifyUrl), ("cpRefundUrl", cpRefundUrl), ("cpExtInfo", cpExtInfo));

    public static void QueryProductInfo(List<string>? productIds) => CorvaneSDKImpl.GetInstance().QueryProductInfo(productIds);

    public static void trackEventPlatform(CorvaneEventPlatform platform, string? eventName, Dictionary<string, string>? valueDic) =>
        CorvaneSDKImpl.GetInstance().trackEventPlatform(platform, eventName, valueDic);

    /// <summary>
    /// The message travels under the method's own name as its key, a pattern that several requests
    /// share.
    /// </summary>
    public static void OpenAIHelp(string? welcomeMsg) => CorvaneSDKImpl.GetInstance().Call("openAIHelp", ("openAIHelp", welcomeMsg));

    /// <summary>Empty when the library cannot tell.</summary>
    public static VeltTask<string?> GetDeviceId() => CorvaneSDKImpl.GetInstance().Ask("getDeviceId", "deviceId");

    /// <inheritdoc cref="GetDeviceId"/>
    public static VeltTask<string?> GetInstallId() => CorvaneSDKImpl.GetInstance().Ask("getInstallId", "installId");

    /// <summary>Only one kind of system asks its user.</summary>
    public static void RequestIDFAPermission()
    {
        if (CorvanePlatform.IsIOS())
            CorvaneSDKImpl.GetInstance().Call("requestIDFAPermission");
    }

    /// <summary>
    /// The code is sent as a number under the method's own name. On desktops the report becomes a
    /// line in a local file.
    /// </summary>
    public static void UploadErrorToFirebase(int code, string? description) =>
        CorvaneSDKImpl.GetInstance().Call("uploadErrorToFirebase", ("uploadErrorToFirebase", code), ("description", description));
}
