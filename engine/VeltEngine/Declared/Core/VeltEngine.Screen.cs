/*
 * Static display settings and the resolutions on offer.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class Screen
{
    public static int Width => throw null!;
    public static int Height => throw null!;
    public static bool FullScreen { get; set; }
    public static Resolution[] Resolutions => throw null!;
    public static Resolution CurrentResolution => throw null!;
    public static int SleepTimeout { get; set; }
    /// <summary>
    /// Size and mode travel together in one call, because Width and Height have no setters.
    /// </summary>
    public static void SetResolution(int width, int height, bool fullScreen) => throw null!;
}
