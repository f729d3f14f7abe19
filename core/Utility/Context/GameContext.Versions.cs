namespace Orvex.Core;

partial class GameContext
{
    public static string AppVersion { get; internal set; } = "0.0.0";
    public static int AppBuildNumber { get; internal set; }

    public static string? ResourceVersion { get; internal set; }
    public static int ResourceBuildNumber { get; internal set; }

    /// <summary>What an update made of the resources.</summary>
    public static string? ResourcePatchVersion { get; internal set; }

    public static int ResourcePatchBuildNumber { get; internal set; }
    public static string? ResVersion => ResourcePatchVersion;

    /// <summary>The update of the code, null when there is none that was made for this build.</summary>
    public static string? KodelVersion { get; internal set; }

    public static int KodelBuildNumber { get; internal set; }

    public static string Version => !string.IsNullOrEmpty(KodelVersion) && KodelBuildNumber != 0 ? KodelVersion : AppVersion + ".0";
    public static int CurrentClientBuildNumber => KodelBuildNumber != 0 ? KodelBuildNumber : AppBuildNumber;
    public static int CurrentResourcesBuildNumber => ResourcePatchBuildNumber != 0 ? ResourcePatchBuildNumber : ResourceBuildNumber;
}
