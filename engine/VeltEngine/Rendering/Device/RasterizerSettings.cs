using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>Where no graphics card draws, the processor does: how it shares its threads and its memory with the game.</summary>
static partial class RasterizerSettings
{
    const string ThreadsVariable = "LP_NUM_THREADS", DriverThreadVariable = "mesa_glthread", MessagesVariable = "MESA_DEBUG";
    const int MostThreads = 8;

    // Parameters of the C library's memory.
    const int TrimThreshold = -1, TopPad = -2, MapThreshold = -3;

    static bool HasCard => Directory.Exists("/dev/dri") && Directory.EnumerateFiles("/dev/dri", "render*").Any();

    /// <summary>Before the first picture. What the user has set stays.</summary>
    public static void Apply()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            if (Environment.GetEnvironmentVariable(ThreadsVariable) is null)
                SetVariable(ThreadsVariable, Math.Clamp(Environment.ProcessorCount - 1, 1, MostThreads).ToString(), 1);
            // The driver takes the game's orders and carries them out beside it. Cards decide for themselves.
            if (!HasCard && Environment.GetEnvironmentVariable(DriverThreadVariable) is null)
            {
                SetVariable(DriverThreadVariable, "true", 1);
                // It would tell each user of that.
                SetVariable(MessagesVariable, "silent", 0);
            }
            // Vertices of a frame need tens of megabytes, which would else come from the system anew each time.
            SetMemory(TrimThreshold, 1 << 30);
            SetMemory(MapThreshold, 32 << 20);
            SetMemory(TopPad, 64 << 20);
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { }
    }

    // The runtime's own variables do not reach native libraries.
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetMemory(int parameter, int value);
}
