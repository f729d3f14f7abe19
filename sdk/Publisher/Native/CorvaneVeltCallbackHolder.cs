/*
 * Decodes the library's messages and calls the matching member of CorvaneSDKCallback. A message is
 * a JSON object whose type picks the member and whose json member is a text that holds the payload
 * object, so parsing happens twice. ProcessSDKCallback logs a masked copy and hands the message to
 * Dispatch if a receiver is held; small helpers then read single members and supply defaults for
 * absent ones. CorvaneSDKImpl.InitSDK sets the receiver, and both the init callback and
 * CorvaneBridgeDesktop.Tell deliver to it.
 */
using System.Globalization;
using System.Text.Json;
using Orvex;

namespace COM.Corvane.SDK;

/// <summary>Turns each message of the publisher's library into a call.</summary>
static class CorvaneVeltCallbackHolder
{
    /// <summary>
    /// One receiver at a time: holding another replaces it, and while it is null messages are
    /// logged and dropped.
    /// </summary>
    static CorvaneSDKCallback? sdkCallback;

    public static void HoldSDKCallback(CorvaneSDKCallback? receiver) => sdkCallback = receiver;

    public static CorvaneSDKCallback? GetSDKCallback() => sdkCallback;

    /// <inheritdoc cref="Dispatch"/>
    public static void ProcessSDKCallback(string resultJson)
    {
        // Logged before the check, so that a message without a receiver still leaves a trace.
        CorvaneLog.Print("ProcessSDKCallback: \n" + PublisherJson.Masked(resultJson));
        if (sdkCallback is { } to)
            Dispatch(to, resultJson);
        else
            CorvaneLog.Error("corvane sdk callback is null, please init corvane sdk first!");
    }

    /// <summary>Throws before anybody was called when a member is missing or of another kind.</summary>
    internal static void Dispatch(CorvaneSDKCallback to, string resultJson)
    {
        // Both documents are disposed when the method ends, so the receiver is given texts,
        // numbers and models, and no JsonElement that would die with them.
        using var message = Parse(resultJson);
        // For example, type 7 with a json text holding code 1 and msg "cancelled" ends in
        // OnCorvaneSDKPaymentFail(1, "cancelled").
        using var content = Parse(Text(message.RootElement, "json"));
        var payload = content.RootElement;
        // These numbers are a contract with the library, and DesktopStore repeats 6 to 9 in its
        // own constants, so a change here has to be made there as well.
        switch (Number(message.RootElement, "type"))
        {
            case 0: to.OnCorvaneSDKInitSuccess(); break;
            case 1: to.OnCorvaneSDKInitFail(Code(), Msg()); break;
            case 2: to.OnCorvaneSDKLoginSuccess(User(payload)); break;
            case 3: to.OnCorvaneSDKLoginFail(Code(), Msg()); break;
            case 4: to.OnCorvaneSDKLogoutSuccess(); break;
            case 5: to.OnCorvaneSDKAccountDeleteSuccess(); break;
            case 6: to.OnCorvaneSDKPaymentSuccess(Text(payload, "productId"), Text(payload, "corvaneOrderId"), Text(payload, "cpOrderId")); break;
            case 7: to.OnCorvaneSDKPaymentFail(Code(), Msg()); break;
            case 8: to.OnCorvaneSDKQueryProductSuccess(Record<CorvaneProductModel[]>("productList")); break;
            // The game knows one of the store's codes by another number.
            case 9: to.OnCorvaneSDKQueryProductFail(Code() is var code && code == 4001 ? 2240 : code, Msg()); break;
            case 10: to.OnCorvaneSDKReceiveNotifyToken(Text(payload, "token")); break;
            case 11: to.OnCorvaneSDKFetchAppsflyerDeepLinkValueSuccess(Text(payload, "deepLinkValue")); break;
            // The cast checks nothing: a number that the enum does not name reaches the receiver
            // as it is.
            case 12: to.OnCorvaneSDKShareResult((CorvaneShareResult)Number(payload, "shareResult")); break;
            case 13: to.OnCorvaneBindCorvaneAccountSuccess(Text(payload, "email")); break;
            case 14: to.OnCorvaneReceiveIDFAString(Text(payload, "idfaString")); break;
            case 15: to.OnCorvaneSDKUserVipType(Number(payload, "userVipType"), Msg()); break;
            // The model is read only on success; after a failure it is ignored even if the payload
            // has one.
            case 16: to.OnCorvaneSDKSyncRoleInfoResult(Flag("isSuccess"), Msg(), Flag("isSuccess") ? Record<CorvaneDeviceInfoModel>("deviceInfoModel") : null); break;
            case 17: to.OnCorvaneEmailRegisterSuccess(Text(payload, "email")); break;
            case 18: to.OnCorvaneSDKGoogleAdClicked(Text(payload, "adUnitId")); break;
            case 19: to.OnCorvaneSDKGoogleAdFinishSuccess(Text(payload, "adUnitId")); break;
            case 20: to.OnCorvaneCheckBirthdayResult(Flag("isSuccess"), Msg(), Flag("isBirthdaySet"), (CorvaneAdultEnum)Number(payload, "adultEnum")); break;
            case 21: to.OnCorvaneSetBirthdayResult(Flag("isSuccess"), Msg()); break;
            case 22: to.OnCorvaneSDKGoogleAdLoaded(Text(payload, "adUnitId"), Text(payload, "creativeId")); break;
            case 23: to.OnCorvaneBindThirdPlatformSuccess((CorvaneBindType)Number(payload, "bindType")); break;
            case 24: to.OnCorvaneUnBindThirdPlatformSuccess((CorvaneBindType)Number(payload, "unBindType")); break;
            // An unknown number calls nobody and leaves only a masked log entry.
            default: CorvaneLog.Error("ProcessSDKCallback() error json: " + PublisherJson.Masked(resultJson)); break;
        }

        // An absent code reads as 0, and a code sent as the text "4001" gives the same number as a
        // plain 4001.
        int Code() => Number(payload, "code");
        string? Msg() => Text(payload, "msg");
        // Flags travel as numbers, and only 1 means true; 0 or an absent member means false. A
        // JSON true is refused with an InvalidOperationException, which OnMessage logs.
        bool Flag(string member) => Number(payload, member) == 1;
        T? Record<T>(string member) => payload.TryGetProperty(member, out var record) ? PublisherJson.Read<T>(record) : default;
    }

    /// <summary>
    /// Fields that are not set here keep their defaults. An absent userId or accountToken becomes
    /// an empty text, while the other absent texts stay null.
    /// </summary>
    static CorvaneUserModel User(JsonElement payload) => new()
    {
        userId = Text(payload, "userId") ?? "",
        email = Text(payload, "email"),
        accountToken = Text(payload, "accountToken") ?? "",
        accountType = (CorvaneAccountType)Number(payload, "accountType"),
        crUserId = Text(payload, "crUserId"),
        boundProviders = Text(payload, "boundProviders"),
        currentLoginType = Number(payload, "currentLoginType"),
    };

    /// <summary>
    /// Refuses a missing text as well as arrays and bare values, so a message without a payload
    /// object never reaches the switch. The caller disposes the document.
    /// </summary>
    static JsonDocument Parse(string? text)
    {
        var document = JsonDocument.Parse(text ?? "");
        return document.RootElement.ValueKind == JsonValueKind.Object ? document : throw new JsonException("An object was expected.");
    }

    /// <summary>They may come as texts.</summary>
    static int Number(JsonElement members, string name) => !members.TryGetProperty(name, out var value) ? 0
        : value.ValueKind == JsonValueKind.Number ? value.GetInt32() : int.Parse(value.GetString() ?? "0", CultureInfo.InvariantCulture);

    /// <summary>
    /// Gives null for an absent member and for a JSON null, but throws for a number or an object,
    /// since GetString accepts only texts and null.
    /// </summary>
    static string? Text(JsonElement members, string name) => members.TryGetProperty(name, out var value) ? value.GetString() : null;
}
