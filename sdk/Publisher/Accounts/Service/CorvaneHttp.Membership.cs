using System.Text.Json;
using System.Text.Json.Nodes;
using COM.Corvane.SDK;

namespace COM.Corvane.PC;

// Who is a member of the partner's may get more in the game.
partial class CorvaneHttp
{
    const int NoToken = -2;

    static readonly (string[] Names, int Level, string Text)[] memberships =
    [
        (["cr_premium_plus", "PremiumPlus"], 5, "cr_ultimate_fan"),
        (["cr_fan_pack", "FanPack"], 4, "cr_mega_fan"),
        (["cr_premium", "Premium"], 3, "cr_fan"),
    ];

    public static void CheckUserVIPType()
    {
        if (CorvaneStringUtil.LoadUser() is not { } user)
            return;
        if (CorvaneStringUtil.LoadPartnerToken(user.userId) is { Length: > 0 } token)
            GetCrAccessToken(token, ReportMembership, (_, _) => Report(-1, "Refresh token fail."));
        else if (user.IsCorvaneAccount())
            Report(1, "corvane_account");
        else
            Report(0, "is_third_account");
    }

    public static void GetCrAccessToken(string crRefreshToken, Action<string> success, Action<int, string> fail)
    {
        var headers = new Dictionary<string, string>
        {
            ["Content-Type"] = "application/x-www-form-urlencoded",
            ["Authorization"] = "Basic " + CorvaneStringUtil.GetBase64(CorvaneInitParam.GetParam()?.crClientId + ":"),
        };
        CorvaneRequest.Post(CorvaneUrl.CRRefreshTokenUrl_CR, headers, new JsonObject { ["refresh_token"] = crRefreshToken, ["grant_type"] = "refresh_token" }, answer =>
        {
            if (answer.GetValue("access_token") is { Length: > 0 } token)
            {
                CorvaneDeviceUtil.Print("getCrAccessToken成功");
                success(token);
                return;
            }
            CorvaneDeviceUtil.LogError("getCrAccessToken失败：token为空");
            fail(NoToken, "token为空");
        }, (code, message) =>
        {
            CorvaneDeviceUtil.LogError("getCrAccessToken失败：请求失败");
            fail(code, message);
        });
    }

    static void ReportMembership(string accessToken)
    {
        JsonObject token;
        try
        {
            token = CorvaneStringUtil.DecodeJwt(accessToken);
        }
        catch (Exception e) when (e is ArgumentException or FormatException or JsonException)
        {
            CorvaneDeviceUtil.LogError(e.Message);
            return;
        }
        CorvaneDeviceUtil.Print("CheckUserVIPType dic:  " + PublisherJson.Masked(token.ToJsonString()));
        var (level, text) = Membership(token);
        Report(level, text);
    }

    internal static (int Level, string Text) Membership(JsonObject token)
    {
        var benefits = token["benefits"] is JsonArray listed ? listed.Select(benefit => benefit?.ToString()).ToArray() : [];
        foreach (var (names, level, text) in memberships)
            if (names.Any(benefits.Contains))
                return (level, text);
        return (2, "cr_account");
    }

    static void Report(int level, string text) => GetPcCallback()?.OnCorvanePCUserVipType(level, text);
}
