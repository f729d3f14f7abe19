using VeltEngine;

namespace Orvex.Core;

/// <summary>The build and the run that every layer may ask about. Start-up fills it.</summary>
public static partial class GameContext
{
    /// <summary>Where the player's choice of a text language is kept in the local settings.</summary>
    public const string LanguagePrefsKey = "LanguageIndex";

    public const string LanguageVoicePrefsKey = "LanguageVoiceIndex";

    /// <summary>Length of a tick of the servers, in seconds.</summary>
    public const float ServerFrameTime = 0.05f;

    /// <summary>Posts to the main thread from wherever the platform calls back.</summary>
    public static SynchronizationContext? VeltThreadContext { get; set; }

    /// <summary>An account is signed in.</summary>
    public static bool IsGameEntered { get; set; }

    public static bool IsRunning => Application.IsPlaying;
    public static bool IsPause { get; set; }
    public static bool IsHudTest { get; set; }
    public static bool StarterRun { get; set; }
    public static bool OpenServerPosition { get; set; }
    public static bool UseECSModel { get; set; }
    public static bool IsCloseLockEffect { get; set; }
    public static bool IsInRuntimeEditor { get; set; }
    public static string ServerAddr { get; set; } = "";

    /// <summary>The arguments that the program was started with, joined by commas; null without any.</summary>
    public static string? CommandLineParams { get; internal set; }

    public static Vector3 SceneCenterPos { get; set; }

    public static void QuitGame()
    {
        IsGameEntered = false;
        Application.Quit();
    }
}
