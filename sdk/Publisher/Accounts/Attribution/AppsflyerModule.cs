using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using COM.Corvane.SDK;
using VeltEngine;

namespace COM.Corvane.PC;

/// <summary>Sends first starts, starts and events, once each: what does not arrive is lost.</summary>
sealed partial class AppsflyerModule
{
    const int FirstOpens = 2, LongestVersion = 23;

    readonly string devkey, af_device_id;
    int af_counter;
    string? cuid;
    bool isStopped = true;

    public AppsflyerModule(string devkey, AppsflyerFlavour flavour)
    {
        (this.devkey, Flavour) = (devkey, flavour);
        af_counter = Preferences.GetInt(CounterKey);
        af_device_id = Preferences.GetString(DeviceKey);
        if (af_device_id != "")
            return;
        af_device_id = Guid.NewGuid().ToString();
        Preferences.SetString(DeviceKey, af_device_id);
    }

    public AppsflyerFlavour Flavour { get; }

    string CounterKey => "af_counter_" + Flavour.Key;
    string DeviceKey => "af_device_id_" + Flavour.Key;

    public void SetCustomerUserId(string id)
    {
        if (isStopped)
            cuid = id;
        else
            EngineConsole.LogWarning("Cannot set CustomerUserID while the SDK has started.");
    }

    public void Start(bool skipFirst)
    {
        isStopped = false;
        Send(CreateRequestData(), af_counter < FirstOpens && !skipFirst ? AppsflyerRequestType.FIRST_OPEN_REQUEST : AppsflyerRequestType.SESSION_REQUEST).Forget();
    }

    public void Stop() => isStopped = true;

    /// <summary>False before the first sign-in: nobody is known that it could belong to.</summary>
    public bool LogEvent(string event_name, JsonObject event_parameters, JsonObject event_custom_parameters)
    {
        if (isStopped)
            return false;
        var request = CreateRequestData();
        request["event_name"] = event_name;
        request["event_parameters"] = event_parameters.DeepClone();
        request["event_custom_parameters"] = event_custom_parameters;
        Send(request, AppsflyerRequestType.INAPP_EVENT_REQUEST).Forget();
        return true;
    }

    /// <summary>The service wants a version and finds none in the name of most systems.</summary>
    internal static string TrimDeviceOsVer(string device_os_ver)
    {
        var version = NoVersion().Replace(device_os_ver.Replace(" (", "").Replace("(", "").Replace(")", "").Replace("%20", "-").Replace(' ', '-'), "");
        if (version.StartsWith('-'))
            version = version[1..];
        return version.Length > LongestVersion ? version[..LongestVersion] : version;
    }

    JsonObject CreateRequestData()
    {
        var request = new JsonObject
        {
            ["timestamp"] = DateTimeOffset.Now.ToUnixTimeMilliseconds().ToString(),
            ["device_os_version"] = TrimDeviceOsVer(SystemInfo.OperatingSystem),
            ["device_model"] = SystemInfo.DeviceModel,
            ["app_version"] = "1.0.0",
            ["device_ids"] = new JsonArray(new JsonObject { ["type"] = "custom", ["value"] = af_device_id }),
            ["request_id"] = Guid.NewGuid().ToString(),
            ["limit_ad_tracking"] = false,
        };
        if (cuid != null)
            request["customer_user_id"] = cuid;
        return request;
    }

    async VeltTask Send(JsonObject data, AppsflyerRequestType type)
    {
        var kind = type switch { AppsflyerRequestType.FIRST_OPEN_REQUEST => "first_open", AppsflyerRequestType.SESSION_REQUEST => "session", _ => "inapp" };
        var url = $"{CorvaneUrl.AttributionHost}/v1.0/c2s/{kind}/app/{Flavour.Path}/{Flavour.AppId}";
        if (!PublisherServer.IsSafe(url))
            return;
        var body = PublisherJson.Write(data);
        using var request = PublisherServer.Limit(WebRequest.Post(url, Encoding.UTF8.GetBytes(body), "application/json"));
        request.SetHeader("Authorization", CorvaneStringUtil.HmacSha256Digest(body, devkey));
        request.SetHeader("user-agent", string.Format(Flavour.UserAgent, Flavour.AppId, SystemInfo.OperatingSystem.Replace("(", "").Replace(")", "")));
        await request.Send();
        if (request.ResponseCode is not (200 or 202))
            EngineConsole.Write(LogKind.Log, false, request.ResponseCode == 0 ? "Error While Sending: " + request.Error : $"error: {request.Error}");
        else if (type != AppsflyerRequestType.INAPP_EVENT_REQUEST)
            Preferences.SetInt(CounterKey, ++af_counter);
    }

    [GeneratedRegex("[^0-9.+-]")]
    private static partial Regex NoVersion();
}
