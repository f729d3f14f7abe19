using System.Globalization;
using System.Text.Json.Nodes;
using COM.Corvane.SDK;

namespace COM.Corvane.PC;

/// <summary>Tells which advertisement brought a player, for the edition that this is.</summary>
static class CorvaneAppsflyer
{
    static AppsflyerModule? afm;

    public static void Init()
    {
        if (CorvaneInitParam.GetParam() is not { } param)
        {
            CorvaneDeviceUtil.LogError("AppsflyerScript:CorvaneInitParam is null");
            return;
        }
        afm = AppsflyerFlavour.Of(param) is { } flavour ? new(param.appsflyerKey!, flavour) : null;
        if (afm != null)
            CorvaneDeviceUtil.Print($"AppsflyerScript: AF {afm.Flavour.Name} 初始化成功");
    }

    /// <summary>From then on events are sent.</summary>
    public static void SetCustomerUserId(string userId)
    {
        if (afm == null)
            return;
        afm.SetCustomerUserId(userId);
        afm.Start(false);
        CorvaneDeviceUtil.Print($"设置 AF {afm.Flavour.Name} 用户ID成功: {userId}");
    }

    /// <summary>The next account is another user.</summary>
    public static void Stop() => afm?.Stop();

    /// <returns>Whether it was sent.</returns>
    public static bool SendEvent(string eventName, JsonObject? eventParameters)
    {
        if (eventName == "af_purchase")
        {
            CorvaneDeviceUtil.LogError("af_purchase 购买埋点请用 SendPurchaseEvent 方法");
            return false;
        }
        if (afm?.LogEvent(eventName, eventParameters ?? [], CustomerData()) != true)
            return false;
        CorvaneDeviceUtil.Print($"Appsflyer {afm.Flavour.Name} 埋点成功: {eventName}, {PublisherJson.Write(eventParameters ?? [])}");
        return true;
    }

    static JsonObject CustomerData()
    {
        var data = new JsonObject
        {
            ["sdkDeviceId"] = CorvaneDeviceUtil.GetDID(),
            ["sdkInstallId"] = CorvaneDeviceUtil.GetPID(),
            ["country"] = CultureInfo.CurrentCulture.Name,
            ["deviceModle"] = CorvaneDeviceUtil.GetDeviceModel(),
        };
        if (CorvaneStringUtil.LoadUser() is { } user)
            data["sdkUserId"] = user.userId;
        if (CorvaneStringUtil.LoadSyncInfo() is { } role)
            data["roleId"] = role.gRoleId;
        return data;
    }
}
