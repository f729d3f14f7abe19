/*
 * Asks the Java device class for the height of the screen's notch and logs the answer.
 */
using DAraz;
using VeltEngine.Platform;

namespace Orvex.SDK;

partial class ZDevices
{
    /// <summary>Null where the platform cannot tell.</summary>
    public static int? GetNotchHeight()
    {
        ZDebug.LogInfo("[Device] GetNotchHeight");
        var height = AskNotchHeight();
        ZDebug.LogInfo("[Device] Notch Height: {0}", height);
        return height;
    }

    static int? AskNotchHeight()
    {
        // A PlatformException becomes null, which keeps an unknown height apart from a height of
        // 0.
        try
        {
            using var device = new PlatformClass("com.halvor.orvex.plugins.Device");
            return device.CallStatic<int>("GetNotchHeight");
        }
        catch (PlatformException)
        {
            return null;
        }
    }
}
