/*
 * Hands scripts the state of the core GameContext, which is called Context here to tell it from
 * this class of the same name. Almost every member passes straight through to the core and keeps
 * no copy, so a script reads the value of the moment. The exceptions are InstallChannel, which
 * comes from ZCorvane, and InstallChannelEncryption, which is fixed.
 */
using Orvex.SDK.Corvane;
using Context = Orvex.Core.GameContext;

namespace Orvex.Core.Wrap;

/// <summary>The run context as scripts see it.</summary>
public static class GameContext
{
    /// <summary>
    /// These three are the only ones that scripts can set. The setter writes into the core class,
    /// so the change holds for the whole program and not for scripts alone.
    /// </summary>
    public static bool UseECSModel { get => Context.UseECSModel; set => Context.UseECSModel = value; }
    public static bool StarterRun { get => Context.StarterRun; set => Context.StarterRun = value; }
    public static string ServerAddr { get => Context.ServerAddr; set => Context.ServerAddr = value; }

    /// <summary>
    /// From here on there are getters only; a script that needs another value has to have it
    /// changed in the core.
    /// </summary>
    public static bool IsEmulator => Context.IsEmulator;
    public static bool IsDevelopment => Context.IsDevelopment;
    public static bool IsEditor => Context.IsEditor;
    public static bool IsPC => Context.IsPC;
    public static bool IsBlockGM => Context.IsBlockGM;
    public static bool IsHideGM => Context.IsHideGM;
    public static bool IsBlockBUGReport => Context.IsBlockBUGReport;
    public static bool IsHideBUGReport => Context.IsHideBUGReport;
    public static bool IsOfficalVersion => Context.IsOfficalVersion;
    public static bool ScreenMark => Context.ScreenMark;
    public static bool IsPlayInMobile => Context.IsPlayInMobile;
    public static bool IsPlayInPCMode => Context.IsPlayInPCMode;
    public static bool IsInRuntimeEditor => Context.IsInRuntimeEditor;
    public static bool IsPreFaceMode => Context.IsPreFaceMode;

    public static bool EnableHotUpdate => Context.EnableHotUpdate;
    public static int DefaultLanguageIdx => Context.DefaultLanguageIdx;
    public static int DefaultVoiceLanguageIdx => Context.DefaultVoiceLanguageIdx;
    public static uint GlobbinChannel => Context.GlobbinChannel;
    public static uint PorpexChannel => Context.PorpexChannel;
    /// <summary>
    /// The core calls this one Environment. Its type is nested in the core class, so a change to
    /// that enum reaches scripts as well.
    /// </summary>
    public static Context.GameEnvironment GameEnvironment => Context.Environment;
    public static bool IsNimbraPreRelease => Context.IsNimbraPreRelease;
    public static string Domain => Context.Domain;

    public static string Version => Context.Version;
    /// <summary>
    /// May be null, as may ResourceVersion, ResourcePatchVersion, KodelVersion and
    /// CommandLineParams. A script has to test for nil before it joins one of them to other text.
    /// </summary>
    public static string? ResVersion => Context.ResVersion;
    public static string AppVersion => Context.AppVersion;
    public static int AppBuildNumber => Context.AppBuildNumber;
    public static int CurrentClientBuildNumber => Context.CurrentClientBuildNumber;
    public static int CurrentResourcesBuildNumber => Context.CurrentResourcesBuildNumber;
    public static string? ResourceVersion => Context.ResourceVersion;
    public static int ResourceBuildNumber => Context.ResourceBuildNumber;
    public static string? ResourcePatchVersion => Context.ResourcePatchVersion;
    public static int ResourcePatchBuildNumber => Context.ResourcePatchBuildNumber;
    public static string? KodelVersion => Context.KodelVersion;
    public static int KodelBuildNumber => Context.KodelBuildNumber;
    public static string? CommandLineParams => Context.CommandLineParams;
    public static int SeasonId => Context.SeasonId;

    public static bool IsUnderReview => Context.IsUnderReview;
    public static string AurixWebURL => Context.AurixWebURL;
    public static string HalcyraFriendsURL => Context.HalcyraFriendsURL;

    public static string InstallChannel => ZCorvane.InstallChannel;

    /// <summary>Nothing is encrypted any more; scripts still ask.</summary>
    public static string InstallChannelEncryption => "";

    /// <summary>
    /// Methods here, as in the core, so the work is done at each call; a script that needs the text
    /// repeatedly can keep it.
    /// </summary>
    public static string GetProtocolVersionJsonStr() => Context.GetProtocolVersionJsonStr();
    public static string GetConfigVersionJsonStr() => Context.GetConfigVersionJsonStr();
    /// <summary>
    /// Must be called, unlike the Is properties above: in Lua the bare function counts as true,
    /// whatever the environment.
    /// </summary>
    public static bool IsPreviewEnvironment() => Context.IsPreviewEnvironment();
    public static void QuitGame() => Context.QuitGame();
}
