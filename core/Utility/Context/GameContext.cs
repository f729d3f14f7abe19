namespace Orvex.Core;

/// <summary>The build and the run that every layer may ask about. Start-up fills it.</summary>
public static partial class GameContext
{
    /// <summary>Where the player's choice of a text language is kept in the local settings.</summary>
    public const string LanguagePrefsKey = "LanguageIndex";

    public const string LanguageVoicePrefsKey = "LanguageVoiceIndex";

    /// <summary>The servers that this run belongs to; scripts read it as GameEnvironment.</summary>
    public static GameEnvironment Environment { get; set; }

    public static bool IsGameEntered { get; set; }

    public static int DefaultLanguageIdx { get; set; }

    public static int DefaultVoiceLanguageIdx { get; set; }
}
