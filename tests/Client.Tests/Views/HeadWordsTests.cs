/*
 * Switches the language several times in a row and checks that the texture of words over heads is
 * replaced and the former one destroyed. The language is set back at the end, whatever happened.
 */
using Orvex;
using Orvex.Hud;
using Orvex.Utility.Localization;
using VeltEngine;

namespace Client.Tests;

public sealed class HeadWordsTests(RunningGame game) : ViewStage(game)
{
    /// <summary>Another language is chosen while the pictures of the last are on their way.</summary>
    [Fact]
    public void Words_over_heads_are_of_the_last_language_and_others_are_let_go()
    {
        var (languages, words) = (LocalizationMgr.Instance, Shader.PropertyId("_Tex2"));
        var old = languages.GetCurrentLanguage();
        Until(() => Shown() != null);
        var first = Shown();
        try
        {
            languages.SetLanguage((int)LanguageType.ja, true);
            languages.SetLanguage((int)LanguageType.en, true);
            languages.SetLanguage((int)LanguageType.ja, true);
            // The variable still refers to the old texture, but a destroyed engine object counts
            // as false, so !first waits for its release.
            Until(() => Shown() != first && !first);
        }
        finally
        {
            var last = Shown();
            languages.SetLanguage(old, true);
            Until(() => Shown() != last && !last);
        }

        Texture? Shown() => HudMgr.Instance.Mat?.GetTexture(words);
    }
}
