using Orvex.Core;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.Launch;

// A device that cannot run the game is told so, and the start ends there.
partial class GameUpdater
{
    const int Android12 = 32;

    internal static VeltTask CheckIsNotSupportEmulator()
    {
        if (!GameContext.AskDevice(device => device.CallStatic<bool>("isNotSupportEmulator"), ifUnanswered: Application.Platform == PlatformKind.Android))
            return VeltTask.Completed;
        return PackageRepair.Refuse("EMULATOR_ALERT_TITLE",
            GetAndroidSDKVersion() == Android12 ? "EMULATOR_NOX_ANDROID_12_ALERT_CONTENT" : "EMULATOR_NOX_ANDROID_9_ALERT_CONTENT", "EMULATOR_ALERT_QUIT");
    }

    /// <summary>Emulators that draw through DirectX offer no buffers to these shaders.</summary>
    internal static VeltTask CheckAndroidEmulatorUseDriectXAPI() => GameContext.IsEmulator && !GraphicsDevice.HasBuffersInGeometryStages
        ? PackageRepair.Refuse("EMULATOR_ALERT_TITLE", "EMULATOR_DX_ALERT_CONTENT", "EMULATOR_ALERT_QUIT") : VeltTask.Completed;

    public static VeltTask CheckHardware() => !GameContext.IsOfficalVersion || DeviceCheckUtils.HardwareCheck()
        ? VeltTask.Completed : PackageRepair.Refuse("TIPS_TITLE", "NOT_ALLOW_DEVICE_CONTENT", "QUIT_BTN");

    static int GetAndroidSDKVersion() => GameContext.AskDevice(device => device.GetStatic<int>("SDK_LEVEL"), ifUnanswered: 0);
}
