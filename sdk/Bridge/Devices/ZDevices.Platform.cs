/*
 * Passes device queries and vibration to the plugin for "Platform", looked up at each call.
 * Without one, memory and storage read as 0 and vibration is logged but not carried out.
 */
using DAraz;
using Halvor.Plugins;

namespace Orvex.SDK;

partial class ZDevices
{
    public const string CAPABILITY = "Platform";

    static IPlatform? Platform => (IPlatform?)Plugins.GetPlugin(CAPABILITY);

    public static float GetUsedMemory() => Platform?.GetUsedMemory() ?? 0;
    public static long GetAvailableStorageSpace() => Platform?.GetAvailableStorageSpace() ?? 0;

    /// <summary>Null where the platform cannot tell.</summary>
    public static int? GetNotchHeight()
    {
        ZDebug.LogInfo("[Device] GetNotchHeight");
        // The ?. makes the result an int?, so a missing plugin gives null and not 0.
        var height = Platform?.GetNotchHeight();
        ZDebug.LogInfo("[Device] Notch Height: {0}", height);
        return height;
    }

    public static void StartVibration(int duration)
    {
        ZDebug.LogInfo("[Device] StartVibration {0}", duration);
        Platform?.StartVibration(duration);
    }

    public static void StopVibration()
    {
        ZDebug.LogInfo("[Device] StopVibration");
        Platform?.StopVibration();
    }
}
