using VeltEngine;

namespace COM.Corvane.PC;

/// <summary>The device as the account server knows it, and the log of the account dialogs.</summary>
static class CorvaneDeviceUtil
{
    public const string CorvaneSDKVersion = "4.1.0";
    const string pidFilePath = "corvane_pid_id_key", didFilePath = "corvane_did_id_key";

    static string? DID, PID;

    /// <summary>The same for all installations on this device.</summary>
    public static string GetDID() => DID ??= Keep(didFilePath, () => SystemInfo.UniqueId);

    /// <summary>Made by the first start of this installation.</summary>
    public static string GetPID() => PID ??= Keep(pidFilePath, CorvaneStringUtil.GetUUID);

    public static string GetDeviceBrand() => "PC";
    public static string GetDeviceModel() => SystemInfo.DeviceModel;
    public static string GetDeviceOsVersion() => SystemInfo.OperatingSystem;

    public static void Print(string msg) => EngineConsole.Write(LogKind.Log, false, Frame(msg));

    public static void LogError(string msg) => EngineConsole.LogError(Frame(msg));

    static string Frame(string msg) => $"-----------PC CorvaneLogger Start Version {CorvaneSDKVersion}-----------\n{msg}\n\n-----------PC CorvaneLogger End-----------";

    static string Keep(string key, Func<string> make)
    {
        if (CorvaneStringUtil.GetString(key) is { Length: > 0 } kept)
            return kept;
        var made = make();
        CorvaneStringUtil.SaveString(key, made);
        return made;
    }
}
