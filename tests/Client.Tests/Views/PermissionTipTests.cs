/*
 * Lets a script ask for the camera on a device that refuses at first, and checks that the
 * explanation stands in the SDK layer until the answer arrives through the captured callback.
 */
using Orvex.ZUi;
using VeltEngine.Platform;

namespace Client.Tests;

public sealed class PermissionTipTests(RunningGame game) : ViewStage(game)
{
    static PlatformProxy? waiting;

    static class StrictDevice
    {
        /// <summary>
        /// Refusing here makes the check go on to a request, which fills waiting.
        /// </summary>
        public static bool isPermissonGranted(object activity, string permission) => false;
        public static void requestPermission(object activity, string permission, PlatformProxy callback) => waiting = callback;
    }

    [Fact]
    public void Players_read_why_until_they_have_answered()
    {
        using var strict = new PlatformStandIn(PlatformStandIn.Device, typeof(StrictDevice));
        var layer = ZUiRoot.Instance.GetLayerTrans((int)EUiLayer.UILayerSDK)!;
        Run("Orvex.Util.ZPermissionUtils.CheckOrRequestPermission(Orvex.SDK.PlatformPermission.Camera, function(given) permission = given end)");
        Until(() => waiting != null);
        Assert.Equal("The game needs the camera to take pictures.", layer.GetComponentInChildren<ZSdftText>()!.text);

        PlatformBridge.Answer(waiting!, "onResult", true);
        Until(() => layer.GetComponentInChildren<ZSdftText>() == null);
        // The script's permission is a global, so it is cleared after use.
        Run("assert(permission == true) permission = nil");
    }
}
