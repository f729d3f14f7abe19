using VeltEngine.Platform;

namespace Nimbra.Porpex;

/// <summary>Where a phone keeps the program's package, and what came with it. Null on other devices.</summary>
public static class PorpexFunction
{
    const string UpdateHelperClassName = "com.halvor.porpex.UpdateHelper";

    public static string? GetCurrentVersionApkPath() => Ask("GetApkAbsPath");
    public static string? GetCurrentVersionObbPath() => Ask("GetObbAbsPath");
    public static string? GetCurrentVersionCode() => Ask("getVersionCode");
    public static string? GetCurrentBundleId() => Ask("getBundleId");

    public static string? GetFirstExtractIfsPath(bool bFirst_source_in_apk, bool bObb_type)
    {
        var package = bFirst_source_in_apk ? GetCurrentVersionApkPath()
            : GetCurrentVersionCode() is { } code && GetCurrentBundleId() is { } id ? $"{GetCurrentVersionObbPath()}/{(bObb_type ? "main" : "patch")}.{code}.{id}.obb"
            : null;
        return package == null ? null : $"apk://{package}?assets/first_source.png";
    }

    static string? Ask(string method)
    {
        using var activity = PlatformBridge.Activity;
        using var context = activity.Call<PlatformObject>("getApplicationContext");
        if (context == null)
            return null;
        using var helper = new PlatformClass(UpdateHelperClassName);
        return helper.CallStatic<string>(method, context) is var answer and not "error" ? answer : null;
    }
}
