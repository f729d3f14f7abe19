/*
 * Read-only static facts about the device, its hardware and its operating system.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class SystemInfo
{
    public static string DeviceName => throw null!;
    public static string DeviceModel => throw null!;
    public static string ProcessorName => throw null!;
    public static int ProcessorCount => throw null!;
    /// <summary>
    /// Megabytes in an int, so widen to long before converting to bytes: 4096 MB is 4294967296
    /// bytes, beyond int.MaxValue.
    /// </summary>
    public static int SystemMemoryMb => throw null!;
    public static int GraphicsMemoryMb => throw null!;
    public static string GraphicsName => throw null!;
    public static float BatteryLevel => throw null!;
    public static string OperatingSystem => throw null!;
    public static string UniqueId => throw null!;
}
