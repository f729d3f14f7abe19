using System.Text.Json;
using COM.Corvane.SDK;
using Orvex;
using VeltEngine;

namespace COM.Corvane.PC;

// What the dialogs remember, in the player's preferences.
partial class CorvaneStringUtil
{
    public const string LoginTypeKey = "Current_Login_Type_Key", EmailKey = "Pre_Login_Email_Key", PendingTokenKey = "tmp_access_token";
    const string UserKey = "corvane_user_info_key", PartnerTokenKey = "crRefreshToken_key", SteamKey = "corvane_steam_info_key", RoleKey = "sync_user_info_key";
    const string PaymentKey = "web_payment_type";

    /// <summary>Editions and environments do not see each other's.</summary>
    public static string CorvaneKey(string key)
    {
        if (CorvaneInitParam.GetParam() is not { } param)
            return key + "_corvanerelease";
        var edition = !IsEmpty(param.afAppId_PC) ? "_pc" : !IsEmpty(param.afAppId_Steam) ? "_steam" : !IsEmpty(param.afAppId_Epic) ? "_epic" : "";
        return $"{key}_corvane{param.environment}{edition}";
    }

    /// <summary>The type of the last sign-in is for other programs, under its plain name.</summary>
    public static void SaveString(string key, string value)
    {
        Preferences.SetString(key == LoginTypeKey ? key : CorvaneKey(key), IsProtected(key) ? ProtectedTexts.Protect(value) : value);
        Preferences.Save();
    }

    /// <summary>Empty without a value. One that cannot be read any more is forgotten.</summary>
    public static string GetString(string key)
    {
        var value = Preferences.GetString(CorvaneKey(key));
        if (value == "" || !IsProtected(key))
            return value;
        if (ProtectedTexts.Read(value) is { } text)
            return text;
        RemoveKey(key);
        return "";
    }

    public static void RemoveKey(string key)
    {
        Preferences.DeleteKey(CorvaneKey(key));
        Preferences.Save();
    }

    public static void SaveUser(CorvaneUserModel user)
    {
        Save(UserKey, user);
        if (!IsEmpty(user.crRefreshToken))
            SavePartnerToken(user.userId, user.crRefreshToken!);
    }

    public static CorvaneUserModel? LoadUser() => Load<CorvaneUserModel>(UserKey);

    public static void ClearUser() => RemoveKey(UserKey);

    /// <summary>Of an account with the partner, which may come with a membership.</summary>
    public static void SavePartnerToken(string userId, string token) => Save(PartnerTokenKey, new PartnerToken { userId = userId, token = token });

    /// <summary>Empty for a user who has none of his own.</summary>
    public static string LoadPartnerToken(string? userId) => Load<PartnerToken>(PartnerTokenKey) is { } kept && kept.userId == userId ? kept.token : "";

    public static void RemovePartnerToken() => RemoveKey(PartnerTokenKey);

    public static void SaveSteamModel(CorvaneSteamInfoModel md) => Save(SteamKey, md);
    public static CorvaneSteamInfoModel? LoadSteamModel() => Load<CorvaneSteamInfoModel>(SteamKey);
    public static void RemoveSteamModel() => RemoveKey(SteamKey);

    public static CorvaneSyncModel? LoadSyncInfo() => Load<CorvaneSyncModel>(RoleKey);

    /// <summary>Stores have to know which of their players have an account.</summary>
    public static void ProcessBindLinked(CorvaneLoginType type, string thirdId, bool linked)
    {
        if (type == CorvaneLoginType.EpicAccount)
            SaveString("Epic_status" + thirdId, linked ? "true" : "false");
        else if (type == CorvaneLoginType.SteamAccount && LoadSteamModel() is { } steam && steam.steamId == thirdId)
        {
            steam.isLinked = linked;
            SaveSteamModel(steam);
        }
    }

    public static void SetWebPaymentType(CorvaneWebPaymentType webPaymentType) => SaveString(PaymentKey, ((int)webPaymentType).ToString());

    public static CorvaneWebPaymentType GetWebPaymentType() =>
        int.TryParse(GetString(PaymentKey), out var type) ? (CorvaneWebPaymentType)type : CorvaneWebPaymentType.PayPal;

    static bool IsProtected(string key) => key is UserKey or PartnerTokenKey or PendingTokenKey;

    static void Save<T>(string key, T record) => SaveString(key, PublisherJson.Write(record));

    static T? Load<T>(string key) where T : class
    {
        if (GetString(key) is not { Length: > 0 } text)
            return null;
        try
        {
            return PublisherJson.Read<T>(text);
        }
        catch (JsonException)
        {
            RemoveKey(key);
            return null;
        }
    }

    sealed class PartnerToken
    {
        public string userId = "", token = "";
    }
}
