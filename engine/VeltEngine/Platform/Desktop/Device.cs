/*
 * Answers questions about the device with fixed values or those of the process, and serves
 * requests for permissions, photos and web pages. PlatformCall finds these methods by name and
 * number of arguments, so a renamed method breaks its callers only at run time. Results for a
 * proxy go through PlatformBridge.Answer and arrive in a later frame.
 */
namespace VeltEngine.Platform.Desktop;

static class Device
{
    public const int SDK_LEVEL = 0;

    public static bool isEmulator() => false;
    public static bool isNotSupportEmulator() => false;
    /// <summary>
    /// The full name is needed, for plain Environment would mean this namespace's own class.
    /// </summary>
    public static bool is64BitEnvironment() => System.Environment.Is64BitProcess;
    public static int GetNotchHeight() => 0;
    public static string GetUserAgent() => $"{Application.Product}/{Application.Version}";

    public static void startContinuousVibration(object activity, long duration) { }
    public static void stopContinuousVibration() { }

    public static bool isPermissonGranted(object activity, string permission) => true;
    public static void requestPermission(object activity, string permission, PlatformProxy callback) => PlatformBridge.Answer(callback, "onResult", true);

    /// <summary>Answers with the picture's path, or an empty text.</summary>
    public static void openPhotoPicker(PlatformProxy callback) => FilePicker.PickFile("", "", "PNG, JPEG|*.png;*.jpg;*.jpeg", path => PlatformBridge.Answer(callback, "onResult", path ?? ""));

    /// <summary>The page opens in the browser, which does not tell when it is closed.</summary>
    public static void OpenWebView(string url, PlatformProxy callback)
    {
        Application.OpenUrl(url);
        PlatformBridge.Answer(callback, "onClosed");
    }
}
