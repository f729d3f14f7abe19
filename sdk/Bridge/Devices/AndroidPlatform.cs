/*
 * Answers the "Platform" capability by calling Java classes by name. Static Java methods are
 * reached through Ask, or through AskWithActivity where they take the activity as their first
 * argument. The instance methods serve IPlatform, which ZDevices gets from the plugin registry,
 * while the static ones are called directly. Answers that come later arrive through callback
 * objects derived from PlatformProxy.
 */
using Halvor.Plugins;
using VeltEngine;
using VeltEngine.Platform;

/// <summary>The device by way of its platform's classes; a desktop has stand-ins for them.</summary>
public sealed partial class AndroidPlatform : IPlugin, IPlatform
{
    const string Device = "com.halvor.orvex.plugins.Device";

    /// <summary>
    /// ZDevices asks the registry for this same text, so both must change together.
    /// </summary>
    public string[] Capabilities => ["Platform"];

    public static string UserAgent => Ask<string>(Device, "GetUserAgent");

    /// <summary>The platform does not tell.</summary>
    public float GetUsedMemory() => 0;

    public int GetNotchHeight() => Ask<int>(Device, "GetNotchHeight");
    public void StartVibration(long duration) => AskWithActivity<object>(Device, "startContinuousVibration", duration);
    public void StopVibration() => Ask<object>(Device, "stopContinuousVibration");

    public long GetAvailableStorageSpace()
    {
        using var space = new PlatformObject("android.os.StatFs", Application.PersistentDataPath);
        // Block size times free blocks gives bytes: 4096 * 2,000,000 is 8,192,000,000, too much
        // for an int, so both factors are long.
        return space.Call<long>("getBlockSizeLong") * space.Call<long>("getAvailableBlocksLong");
    }

    public static bool IsPermissionGranted(string permission) => AskWithActivity<bool>(Device, "isPermissonGranted", permission);

    public static void RequestPermission(string permission, Action<bool>? callback) =>
        AskWithActivity<object>(Device, "requestPermission", permission, new RequestPermissionCallback(callback));

    /// <summary>The answer is empty when the player picks none.</summary>
    public static void OpenPhotoPicker(Action<string>? callback) => Ask<object>(Device, "openPhotoPicker", new PhotoPickerCallback(callback));

    public static void OpenWebView(string url, Action? closed) => Ask<object>(Device, "OpenWebView", url, new WebDialogCallback(closed));
    public static string GetCurrentLogPath() => Ask<string>("com.halvor.orvex.VeltPlayerActivity", "getLogPath");
    public static void ShareImage(string path) => AskWithActivity<object>("com.halvor.vexor.Share", "shareInternalImage", path);
    public static void Review() => AskWithActivity<object>("com.halvor.vexor.Review", "review");

    /// <summary>
    /// Class and method are plain strings, so a wrong name shows only when the call runs, and T has
    /// to fit what the Java method returns.
    /// </summary>
    static T Ask<T>(string className, string method, params object?[] args)
    {
        using var platform = new PlatformClass(className);
        return platform.CallStatic<T>(method, args);
    }

    /// <summary>
    /// Puts the activity before the other arguments: StartVibration(200) becomes
    /// startContinuousVibration(activity, 200). The activity is released only after the call has
    /// returned.
    /// </summary>
    static T AskWithActivity<T>(string className, string method, params object?[] args)
    {
        using var activity = PlatformBridge.Activity;
        return Ask<T>(className, method, [activity, .. args]);
    }
}
