/*
 * Judges a device by its model, its graphics name and its memory, with separate conditions for
 * desktops and phones. HardwareCheck takes the conditions from GameContext.DeviceData or, while
 * that is null, the built-in ones, and reports the device after judging it. The overload of
 * WhitelistCheck that is given the hardware holds the rule itself and asks the system nothing.
 */
using System.Text.Json;
using DAraz;
using Orvex.Core;
using Orvex.SDK;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>Tells whether the device is good enough for the game. A model on the list always is.</summary>
public static class DeviceCheckUtils
{
    const int MEMORY_UNIT = 1024;

    /// <summary>What is judged. Memory is in gigabytes; desktops have conditions of their own.</summary>
    internal readonly record struct Hardware(string Model, string Graphics, float Memory, bool IsDesktop);

    /// <summary>
    /// The cast comes before the division and keeps the fraction: 5800 MB become about 5.66, not 5.
    /// Whatever is neither Android nor iPhone counts as a desktop, editors included.
    /// </summary>
    static Hardware This => new(SystemInfo.DeviceModel, SystemInfo.GraphicsName, (float)SystemInfo.SystemMemoryMb / MEMORY_UNIT,
        Application.Platform is not (PlatformKind.Android or PlatformKind.IPhone));

    /// <summary>Also reports the device, allowed or not.</summary>
    public static bool HardwareCheck()
    {
        var allowed = WhitelistCheck(GameContext.DeviceData ?? GetDeviceWhitelistByLocal());
        ReportHardwareInfo();
        return allowed;
    }

    /// <summary>The conditions that hold until the entry service has named its own.</summary>
    public static GameDeviceData? GetDeviceWhitelistByLocal() =>
        BuiltIn.Load<LoadedText>("DeviceWhitelist") is { } text ? JsonSerializer.Deserialize(text.Text, GameDeviceDataJson.Default.GameDeviceData) : null;

    public static bool WhitelistCheck(GameDeviceData? data) => WhitelistCheck(data, This);

    /// <summary>
    /// Without data no device passes. A listed model passes alone; since &amp;&amp; binds tighter
    /// than ||, any other needs both the graphics and the memory condition.
    /// </summary>
    internal static bool WhitelistCheck(GameDeviceData? data, in Hardware device) =>
        data != null && (CheckDeviceModel(data, device) || GraphicsPass(data, device) && MemoryPasses(data, device));

    static bool CheckDeviceModel(GameDeviceData data, in Hardware device) => data.deviceModelWhitelist?.Contains(device.Model) == true;

    static bool GraphicsPass(GameDeviceData data, in Hardware device)
    {
        var (isChecked, allowed) = device.IsDesktop
            ? (data.standaloneGraphicsCheck, data.standaloneGraphicsDeviceWhitelist)
            : (data.mobileGraphicsCheck, data.mobileGraphicsDeviceWhitelist);
        // A lambda cannot capture an in parameter, so the name is copied first.
        var name = device.Graphics;
        // The entries are beginnings of names, compared with exact case: "Adreno (TM) 6" lets
        // "Adreno (TM) 650" pass. With the check on, a missing or empty list lets nothing pass.
        return !isChecked || allowed?.Any(begin => name.StartsWith(begin, StringComparison.Ordinal)) == true;
    }

    static bool MemoryPasses(GameDeviceData data, in Hardware device)
    {
        // The android minimum applies to iPhones as well.
        var (isChecked, least) = device.IsDesktop ? (data.standaloneMemoryCheck, data.standaloneMemoryMinSize) : (data.mobileMemoryCheck, data.androidMemoryMinSize);
        // A minimum of zero or less sets no limit. Otherwise the device needs more than the
        // minimum: with 4, exactly 4 GB fails and 4.5 GB passes.
        return !isChecked || least <= 0 || device.Memory > least;
    }

    static void ReportHardwareInfo()
    {
        var info = $"DeviceName={SystemInfo.DeviceName} DeviceModel={SystemInfo.DeviceModel} ProcessorType：{SystemInfo.ProcessorName} " +
            $"GraphicsDeviceName={SystemInfo.GraphicsName} GraphicsMemorySize：{(float)SystemInfo.GraphicsMemoryMb / MEMORY_UNIT}GB " +
            $"SystemMemorySize：{(float)SystemInfo.SystemMemoryMb / MEMORY_UNIT}GB ";
        ZDebug.LogProduct("DeviceInfo=" + info);
        ZReport.ReportError("[DeviceCheck]DeviceInfo", info, "");
    }
}
