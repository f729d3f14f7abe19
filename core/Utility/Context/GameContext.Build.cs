namespace Orvex.Core;

partial class GameContext
{
    /// <summary>Tools for developers are there.</summary>
    public static bool IsDevelopment { get; set; }

    public static bool IsEditor => false;
    public static bool IsPC => false;
    public static bool IsPlayInMobile => true;

    /// <summary>False while somebody works on the game.</summary>
    public static bool IsOfficalVersion { get; set; } = true;

    public static bool IsBlockGM => true;
    public static bool IsHideGM => false;
    public static bool IsBlockBUGReport => true;
    public static bool IsHideBUGReport => false;
    public static bool ScreenMark => false;
    public static bool IsPreFaceMode => false;

    /// <summary>The edition that this build is published as.</summary>
    public static PublishChannel Channel => PublishChannel.Corvane;

    /// <summary>The servers that this run belongs to; scripts read it as GameEnvironment.</summary>
    public static GameEnvironment Environment { get; internal set; }

    public static bool IsPreviewEnvironment() => Environment == GameEnvironment.Preview;

    /// <summary>Base address of the entry services.</summary>
    public static string Domain { get; internal set; } = "";

    public static bool EnableHotUpdate { get; internal set; }
    public static bool IsSmallPack { get; internal set; }
    public static int DefaultLanguageIdx { get; internal set; }
    public static int DefaultVoiceLanguageIdx { get; internal set; }

    /// <summary>Where the publisher's cloud looks for new versions.</summary>
    public static uint PorpexChannel { get; internal set; }

    /// <summary>Where the publisher's cloud gets resources from.</summary>
    public static uint GlobbinChannel { get; internal set; }

    public static bool IsNimbraPreRelease { get; internal set; }

    /// <summary>Signs membership codes for the publisher.</summary>
    public static string SuperVipSecret { get; internal set; } = "";
}
