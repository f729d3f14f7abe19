using System.Text.Json;
using COM.Corvane.SDK;
using VeltEngine;

namespace COM.Corvane.PC;

/// <summary>How this edition introduces itself to the publisher. The built-in text holds values for tests; a release brings its own.</summary>
public sealed class CorvaneInitParam
{
    const string Resource = "corvane_sdk_config_pc";

    static readonly Lock Locker = new();
    static CorvaneInitParam? _sInstance;

    /// <summary>"test" or "release", which writes no requests into the log.</summary>
    public string? environment;

    public string? appKey, appChannelKey;

    /// <summary>Signs requests.</summary>
    public string? appChannelSecret;

    public string? appChannelId;
    public string? appleServiceId;
    public string? appsflyerKey;

    /// <summary>One of the three is set and tells which edition this is.</summary>
    public string? afAppId_PC, afAppId_Steam, afAppId_Epic;

    public string? privacyPolicyUrl, userAgreementUrl;
    public string? epicProductName, epicProductVersion, epicProductId, epicSandboxId, epicDeploymentId, epicClientId, epicClientSecret, epicAppProductId, epicAppCategoryId;
    public string? googleClientId, crClientId;

    /// <summary>Null, and told in the log, while something is missing.</summary>
    public static CorvaneInitParam? GetParam()
    {
        lock (Locker)
            return _sInstance ??= Load(BuiltIn.Load<LoadedText>(Resource)?.Text);
    }

    public static bool IsSteamOrEpic() => GetParam() is { } param && (Has(param.afAppId_Steam) || Has(param.afAppId_Epic));

    internal static void Use(CorvaneInitParam? param) => _sInstance = param;

    internal static CorvaneInitParam? Load(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return Refuse("Corvane PC 配置文件不存在或者空");
        CorvaneInitParam? param;
        try
        {
            param = PublisherJson.Read<CorvaneInitParam>(text);
        }
        catch (JsonException e)
        {
            return Refuse(e.Message);
        }
        if (param?.FindProblem() is { } problem)
            return Refuse(problem);
        if (Has(param!.afAppId_Steam) || Has(param.afAppId_Epic))
            CorvaneStringUtil.SaveString(CorvaneStringUtil.LoginTypeKey, Has(param.afAppId_Steam) ? "6" : "7");
        return param;
    }

    string? FindProblem()
    {
        (string Name, string? Value)[] needed = [(nameof(appKey), appKey), (nameof(appChannelKey), appChannelKey), (nameof(appChannelSecret), appChannelSecret), (nameof(appChannelId), appChannelId)];
        if (Has(epicProductName))
            needed =
            [
                .. needed, (nameof(epicProductVersion), epicProductVersion), (nameof(epicProductId), epicProductId), (nameof(epicSandboxId), epicSandboxId),
                (nameof(epicDeploymentId), epicDeploymentId), (nameof(epicClientId), epicClientId), (nameof(epicClientSecret), epicClientSecret),
                (nameof(epicAppProductId), epicAppProductId), (nameof(epicAppCategoryId), epicAppCategoryId),
            ];
        foreach (var (name, value) in needed)
            if (!Has(value))
                return $"please check corvane_sdk_config_pc.json, {name} can not be null!";
        if (!Has(appsflyerKey))
            return "请配置 appsflyerKey 。";
        return new[] { afAppId_PC, afAppId_Steam, afAppId_Epic }.Count(Has) switch
        {
            0 => "配置参数 afAppId_PC，afAppId_Steam，afAppId_Epic 要配置对应平台的一组。",
            1 => null,
            _ => "配置参数 afAppId_PC，afAppId_Steam，afAppId_Epic 只能配置对应平台的一组。",
        };
    }

    static bool Has(string? value) => !string.IsNullOrEmpty(value);

    static CorvaneInitParam? Refuse(string problem)
    {
        CorvaneDeviceUtil.LogError(problem);
        return null;
    }
}
