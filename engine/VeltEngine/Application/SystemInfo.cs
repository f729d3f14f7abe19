/*
 * Describes the machine from what .NET, SDL, the graphics device and Linux's /sys and /proc files
 * tell. The device model and processor name are found once, when the type is initialized, while
 * memory, battery and graphics are asked at each access. The unique id comes from a file under
 * Application.PersistentDataPath at first use and then stays in memory.
 */
using System.Runtime.InteropServices;
using SDL;

namespace VeltEngine;

public static class SystemInfo
{
    public static string DeviceName => Environment.MachineName;
    public static string DeviceModel { get; } = FirstLine("/sys/devices/virtual/dmi/id/product_name") ?? "Desktop";
    public static string ProcessorName { get; } = FindProcessor();
    public static int ProcessorCount => Environment.ProcessorCount;
    public static int SystemMemoryMb => SDL3.SDL_GetSystemRAM();
    public static string OperatingSystem => RuntimeInformation.OSDescription;

    public static string GraphicsName => GraphicsDevice.Name;

    /// <summary>What the driver tells; where it does not, the device is taken to share the system's memory.</summary>
    public static int GraphicsMemoryMb => GraphicsDevice.MemoryMb > 0 ? GraphicsDevice.MemoryMb : SystemMemoryMb / 2;

    /// <summary>From 0 to 1, or -1 without a battery.</summary>
    public static unsafe float BatteryLevel
    {
        get
        {
            int percent;
            SDL3.SDL_GetPowerInfo(null, &percent);
            // SDL gives -1 when it knows no charge; 45 becomes 0.45.
            return percent < 0 ? -1 : percent / 100f;
        }
    }

    /// <summary>Made once for each player of this machine, and kept beside the preferences.</summary>
    public static string UniqueId
    {
        get
        {
            // Without the lock two threads could each make an id, and one would return an id that
            // the file does not hold.
            lock (Naming)
                return uniqueId ??= ReadOrMakeId(Path.Combine(Application.PersistentDataPath, "device-id"));
        }
    }

    static readonly Lock Naming = new();
    static string? uniqueId;

    static string ReadOrMakeId(string file)
    {
        // A missing, unreadable or blank file leads to a new id.
        if (FirstLine(file) is { Length: > 0 } known)
            return known;
        var id = Guid.NewGuid().ToString("N");
        try
        {
            File.WriteAllText(file, id);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The id still holds for this run, but the next one finds no file and makes another.
            EngineConsole.LogError($"The device's id cannot be kept in {file}: {e.Message}");
        }
        return id;
    }

    static string FindProcessor()
    {
        const string name = "model name";
        // The first match wins: "model name : Some CPU" gives "Some CPU". A file without such a
        // line falls through to the environment variable, then the architecture.
        if (File.Exists("/proc/cpuinfo"))
            foreach (var line in File.ReadLines("/proc/cpuinfo"))
                if (line.StartsWith(name, StringComparison.Ordinal))
                    return line[(line.IndexOf(':') + 1)..].Trim();
        return Environment.GetEnvironmentVariable("PROCESSOR_IDENTIFIER") ?? RuntimeInformation.ProcessArchitecture.ToString();
    }

    /// <summary>
    /// Null for a missing, empty or unreadable file, but an empty text when the first line is
    /// blank.
    /// </summary>
    static string? FirstLine(string file)
    {
        try
        {
            return File.Exists(file) ? File.ReadLines(file).FirstOrDefault()?.Trim() : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
