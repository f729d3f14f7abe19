using System.Reflection;
using SDL;

namespace VeltEngine;

/// <summary>The running program: what it is, where its files lie, and what happens to it.</summary>
public static partial class Application
{
    /// <summary>Tools that build scenes would say otherwise.</summary>
    public static bool IsPlaying { get; internal set; } = true;

    /// <summary>The program's name, which also names the folder of its files.</summary>
    public static string Product { get; } = Assembly.GetEntryAssembly()?.GetCustomAttribute<AssemblyProductAttribute>()?.Product ?? "VeltEngine";

    public static string Version { get; } =
        Assembly.GetEntryAssembly()?.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+')[0] ?? "1.0.0";

    /// <summary>Every desktop counts as this one: client code knows no other.</summary>
    public static PlatformKind Platform => PlatformKind.WindowsPlayer;

    /// <summary>Frames per second; 0 or less is no limit.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    public static bool RunInBackground { get; set; } = true;
    public static BackgroundPriority BackgroundLoadingPriority { get; set; } = BackgroundPriority.BelowNormal;

    /// <summary>No desktop pays for what it downloads.</summary>
    public static NetworkReachability InternetReachability { get; internal set; } = NetworkReachability.ReachableViaLocalAreaNetwork;

    /// <summary>The link that started the program, or an empty text.</summary>
    public static string LaunchUrl { get; } = Array.Find(Environment.GetCommandLineArgs(), argument => argument.Contains("://")) ?? "";

    public static void Quit() => EngineHost.RequestQuit();

    /// <summary>Shows a web page in the player's browser. Addresses come from servers and scripts, so nothing but http and https is opened.</summary>
    /// <returns>Whether a browser has it.</returns>
    public static bool OpenUrl(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            EngineConsole.LogWarning($"Not a web address: {url}");
            return false;
        }
        if (EngineHost.Options is not { Headless: false })
            EngineHost.OpenedUrls.Add(url);
        else if (!SDL3.SDL_OpenURL(address.AbsoluteUri))
        {
            EngineConsole.LogWarning($"No browser opened {url}: {SDL3.SDL_GetError()}");
            return false;
        }
        return true;
    }

    internal static void ShowFolder(string path)
    {
        var address = new Uri(Path.GetFullPath(path)).AbsoluteUri;
        if (EngineHost.Options is not { Headless: false })
            EngineHost.OpenedUrls.Add(address);
        else if (!SDL3.SDL_OpenURL(address))
            EngineConsole.LogWarning($"{path} cannot be shown: {SDL3.SDL_GetError()}");
    }
}
