using System.Text.Json.Nodes;
using COM.Corvane.SDK;
using Orvex;

namespace COM.Corvane.PC;

/// <summary>One operation for each request of the account server. Each answers once: the success, or the failure with a code and a message.</summary>
static partial class CorvaneHttp
{
    const int Unreadable = -2000;

    /// <summary>Hears what happens to the account.</summary>
    internal static CorvanePCCallback? pcCallback;

    public static CorvanePCCallback? GetPcCallback()
    {
        if (pcCallback == null)
            CorvaneDeviceUtil.LogError("GetPcCallback: PC Callback is null, Please init first!");
        return pcCallback;
    }

    public static void AccountLogin(string email, string password, Action<CorvaneUserModel?> success, Action<int, string> fail) =>
        WithPassword(password.Trim(), fail, secret => PostForUser(CorvaneUrl.CorvaneLogin, [.. Device(), new("email", email.Trim()), new("password", secret)], success, fail));

    public static void Register(string email, string password, string verifyCode, Action<CorvaneUserModel?> success, Action<int, string> fail) =>
        WithPassword(password, fail, secret => PostForUser(CorvaneUrl.CorvaneRegister,
            [.. Device(), new("email", email), new("password", secret), new("verifyCode", verifyCode)], success, fail));

    /// <param name="email">Not needed for a code to the address of who is signed in.</param>
    public static void SendVerifyCode(CorvaneSendCodeType type, string email, Action success, Action<int, string> fail)
    {
        if (type == CorvaneSendCodeType.TokenCode)
            PostPlain(CorvaneUrl.CorvaneGetVerifyCodeWithToken, [new("appLanguage", CorvaneLangueUtil.CurrentStr())], success, fail);
        else
            PostPlain(CorvaneUrl.CorvaneGetVerifyCode, [new("appLanguage", CorvaneLangueUtil.CurrentStr()), new("email", email), new("codeType", ((int)type).ToString())], success, fail);
    }

    public static void ConfirmNewDevice(string code, Action<CorvaneUserModel?> success, Action<int, string> fail) =>
        PostForUser(CorvaneUrl.CheckNewDevice, [.. Device(), new("verifyCode", code)], success, fail);

    public static void ResetEmail(string verifyCode, string newEmail, string newVerifyCode, Action<CorvaneUserModel?> success, Action<int, string> fail) =>
        PostForUser(CorvaneUrl.ResetEmail, [new("verifyCode", verifyCode), new("newEmail", newEmail), new("newVerifyCode", newVerifyCode)], success, fail);

    public static void ResetPassword(string verifyCode, string password, Action<CorvaneUserModel?> success, Action<int, string> fail) =>
        WithPassword(password, fail, secret => PostForUser(CorvaneUrl.ResetPwd, [new("verifyCode", verifyCode), new("password", secret)], success, fail));

    /// <summary>For who has forgotten his.</summary>
    public static void UpdatePassword(string email, string password, string verifyCode, Action success, Action<int, string> fail) =>
        WithPassword(password, fail, secret => PostPlain(CorvaneUrl.CorvaneUpdatePwd, [new("email", email), new("verifyCode", verifyCode), new("password", secret)], success, fail));

    /// <summary>Makes an e-mail account of the one that is signed in.</summary>
    public static void LinkCorvaneAccount(string email, string password, string verifyCode, Action<CorvaneUserModel?> success, Action<int, string> fail) =>
        WithPassword(password, fail, secret => PostForUser(CorvaneUrl.LinkCorvaneAccount, [new("email", email), new("verifyCode", verifyCode), new("password", secret)], success, fail));

    /// <summary>Of the stored user: a token that is left from something else must not name another.</summary>
    public static void DeleteRequest(Action success, Action<int, string> fail)
    {
        if (CorvaneStringUtil.LoadUser() == null)
            fail(Unreadable, "Nobody is signed in.");
        else
            PostPlain(CorvaneUrl.DeleteAccount, [new("cpExtInfo", "")], success, fail);
    }

    public static void ThirdLogin(CorvaneLoginType type, string? thirdId, string? thirdName, Action<CorvaneUserModel?> success, Action<int, string> fail) =>
        PostForUser(CorvaneUrl.ThirdLogin, Provider(type, thirdId, thirdName), success, fail);

    public static void BindOldAccount(CorvaneLoginType type, string? thirdId, string? thirdName, Action<CorvaneUserModel?> success, Action<int, string> fail) =>
        Bind(CorvaneUrl.CorvaneBindToExistAccount, true, type, thirdId, thirdName, success, fail);

    public static void UnBindOldAccount(CorvaneLoginType type, string? thirdId, string? thirdName, Action<CorvaneUserModel?> success, Action<int, string> fail) =>
        Bind(CorvaneUrl.CorvaneUnBindToExistAccount, false, type, thirdId, thirdName, success, fail);

    static void Bind(string url, bool linked, CorvaneLoginType type, string? thirdId, string? thirdName, Action<CorvaneUserModel?> success, Action<int, string> fail) =>
        PostForUser(url, Provider(type, thirdId, thirdName), user =>
        {
            CorvaneStringUtil.ProcessBindLinked(type, thirdId ?? "", linked);
            success(user);
        }, fail);

    static void WithPassword(string password, Action<int, string> fail, Action<string> post)
    {
        if (CorvaneStringUtil.EncryptPassword(password) is { Length: > 0 } secret)
            post(secret);
        else
            fail(Unreadable, "Request Failed!");
    }

    static void PostForUser(string url, KeyValuePair<string, JsonNode?>[] parameters, Action<CorvaneUserModel?> success, Action<int, string> fail) =>
        CorvaneRequest.Post(url, new JsonObject(parameters), answer =>
        {
            CorvaneUserModel? user;
            try
            {
                user = answer.GetPcUserMd();
            }
            catch (Exception e) when (e is InvalidOperationException or FormatException or OverflowException)
            {
                fail(Unreadable, e.Message);
                return;
            }
            success(user);
        }, fail);

    static void PostPlain(string url, KeyValuePair<string, JsonNode?>[] parameters, Action success, Action<int, string> fail) =>
        CorvaneRequest.Post(url, new JsonObject(parameters), _ => success(), fail);

    static KeyValuePair<string, JsonNode?>[] Provider(CorvaneLoginType type, string? id, string? name) =>
        [.. Device(), new("thirdPartyType", ((int)type).ToString()), new("thirdPartyUserId", id ?? ""), new("thirdPartyNickname", name ?? "")];

    static KeyValuePair<string, JsonNode?>[] Device() =>
    [
        new("deviceUdid", CorvaneDeviceUtil.GetDID()), new("deviceUpid", CorvaneDeviceUtil.GetPID()), new("deviceBrand", CorvaneDeviceUtil.GetDeviceBrand()),
        new("deviceModel", CorvaneDeviceUtil.GetDeviceModel()), new("deviceType", "2"), new("deviceOs", "3"), new("deviceOsVersion", CorvaneDeviceUtil.GetDeviceOsVersion()),
    ];
}
