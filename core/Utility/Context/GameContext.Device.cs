using System.Globalization;
using DAraz;
using Orvex.Utility;
using VeltEngine;
using VeltEngine.Platform;

namespace Orvex.Core;

partial class GameContext
{
    static readonly Lazy<bool> isEmulator_ = new(() => AskDevice(device => device.CallStatic<bool>("isEmulator"), ifUnanswered: false));
    static readonly Lazy<string> osBrand_ = new(AskBrand);

    public static bool IsEmulator => isEmulator_.Value;

    const string PCModeKey = "QJX_IS_PCUI";

    /// <summary>The platform's name, or that of the vendor's system built on it.</summary>
    public static string OSBrand => osBrand_.Value;

    /// <summary>The player has chosen the screens that are made for mouse and keyboard.</summary>
    public static bool IsPlayInPCMode => LocalUserDataManager.GetBool(LocalUserDataManager.LocalUserDataType.Device, PCModeKey, false);

    /// <summary>Before the player says anything else, a desktop has its own screens.</summary>
    public static void ChooseScreens()
    {
        if (!LocalUserDataManager.Contains(LocalUserDataManager.LocalUserDataType.Device, PCModeKey))
            LocalUserDataManager.SetBool(LocalUserDataManager.LocalUserDataType.Device, PCModeKey, true);
    }

    /// <summary>An answer of the platform's class for the device. What goes wrong there is only logged.</summary>
    internal static T AskDevice<T>(Func<PlatformClass, T> question, T ifUnanswered)
    {
        try
        {
            using var device = new PlatformClass("com.halvor.orvex.plugins.Device");
            return question(device);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e);
            return ifUnanswered;
        }
    }

    static string AskBrand()
    {
        var brand = Application.Platform.ToString();
        try
        {
            using var vendor = new PlatformClass("com.huawei.system.BuildEx");
            brand = vendor.CallStatic<string>("getOsBrand") ?? brand;
        }
        catch (PlatformException)
        {
            // Only that vendor's devices have the class.
        }
        return CultureInfo.GetCultureInfo("en-US").TextInfo.ToTitleCase(brand);
    }
}
