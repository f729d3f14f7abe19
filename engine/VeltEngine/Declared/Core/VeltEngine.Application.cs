/*
 * Static access to process-wide facts: platform, version, data paths, frame rate, and notices of
 * focus, pause, quit and memory pressure.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class Application
{
    public static bool IsPlaying => throw null!;
    public static string Version => throw null!;
    public static PlatformKind Platform => throw null!;
    public static int TargetFrameRate { get; set; }
    public static bool RunInBackground { get; set; }
    public static BackgroundPriority BackgroundLoadingPriority { get; set; }
    /// <summary>
    /// Complements DeepLinkActivated, which passes a string to its handlers.
    /// </summary>
    public static string LaunchUrl => throw null!;
    public static string PersistentDataPath => throw null!;
    public static string StreamingAssetsPath => throw null!;
    public static string TemporaryCachePath => throw null!;
    public static void Quit() => throw null!;
    public static void OpenUrl(string url) => throw null!;
    /// <summary>
    /// Handlers receive one bool; as a static event it has no instance to release it, so
    /// subscribers should detach themselves.
    /// </summary>
    public static event Action<bool>? FocusChanged { add { } remove { } }
    public static event Action<bool>? PauseChanged { add { } remove { } }
    public static event Action? Quitting { add { } remove { } }
    public static event Action? LowMemory { add { } remove { } }
    public static event Action<string>? DeepLinkActivated { add { } remove { } }
    /// <summary>
    /// Handlers get a LogKind and two strings.
    /// </summary>
    public static event Action<LogKind, string, string>? LogReceivedThreaded { add { } remove { } }
}
