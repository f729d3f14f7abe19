/*
 * Checks text labels on the stage: typing letter by letter, rows of spaces, memory use and the
 * change of language. Typing moves on only with the frames, so the tests step the engine, follow
 * State and read how far a letter has faded in from its vertex colours. Language and fonts belong
 * to managers that all tests share, so the tests that change them put the old language back in a
 * finally block.
 */
using System.Reflection;
using DAraz;
using Orvex;
using Orvex.Utility.Localization;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.Lua;
using Sonvex;
using ZResource;

namespace Client.Tests;

public sealed class TextTests(RunningGame game) : ViewStage(game)
{
    [Fact]
    public void Typed_out_text_fades_in_and_tells_when_it_is_there()
    {
        var text = MakeText();
        text.DoTextByPreSec("Hello", 50, ZCancelSource.NeverCancelToken);
        Until(() => text.State == TypewriterState.Outputting);
        // In the first frame of output the two alphas add up to 255, as when "H" is fully there
        // (255) and "o" has not begun (0).
        Assert.Equal(255, AlphaOf(text, 0) + AlphaOf(text, 4));
        Until(() => text.State == TypewriterState.Completed);
        Assert.Equal(255, AlphaOf(text, 4));
        // The next text of the label may be longer.
        text.text = "Hello again";
        // Builds the mesh now, so that TextInfo describes the new text. Index 10 is the last
        // letter of "Hello again", beyond the five letters that were typed.
        text.ForceMeshUpdate();
        Assert.True(text.TextInfo.Characters[10].IsVisible);
    }

    [Fact]
    public void Slow_frames_dont_slow_a_typed_text()
    {
        var text = MakeText();
        text.DoTextByPreSec(new('a', 60), 60, ZCancelSource.NeverCancelToken);
        Until(() => text.State == TypewriterState.Outputting);
        // Sixty letters at 60 a second take one second, and twelve frames of 0.1 make 1.2. Each
        // frame has to bring about six letters; with one letter a frame only twelve would be out.
        for (var i = 0; i < 12; i++)
            EngineHost.Step(0.1f);
        Assert.Equal(TypewriterState.Completed, text.State);
        Assert.Equal(255, AlphaOf(text, 30));
    }

    [Theory]
    [InlineData("Hi", 60)]   // fewer characters than seconds
    [InlineData("Hi", 0)]
    [InlineData("", 1)]
    public void Every_output_ends(string words, float duration)
    {
        var text = MakeText();
        // The global lives on between the cases, so a 1 left by the last case would end the wait
        // too early.
        Run("ended = nil");
        // Lua's load turns the piece of script into a function that stores its first argument in
        // ended. The label calls it with 1 when the output is complete.
        using var ended = LuaClient.GetMainState().GetFunction("load")!.Invoke<string, LuaFunction>("ended = ...")!;
        text.AddTyperCompleteListener(ended);
        text.DoTextAnimByDuration(words, duration, ZCancelSource.NeverCancelToken);
        Until(() => Eval<bool>("return ended == 1"));
        Assert.Equal(words, text.text);
    }

    [Fact]
    public void A_text_that_was_put_away_says_nothing_more()
    {
        var text = MakeText();
        text.text = "before";
        text.DoTextByPreSec("after", 10, ZCancelSource.NeverCancelToken);
        // The label is put away before any frame has passed since typing began. The five frames
        // after it would give a run that lives on the time to write "after".
        text.UnInit();
        for (var i = 0; i < 5; i++)
            EngineHost.Step(0.02f);
        Assert.Equal(("before", TypewriterState.Interrupted), (text.text, text.State));
    }

    [Fact]
    public void Rows_of_spaces_hold_together()
    {
        var text = MakeText();
        text.SetTextWithReplaceSpace("a  b");
        text.ForceMeshUpdate();
        // Both spaces are counted, so "a  b" has four characters.
        Assert.Equal(4, text.TextInfo.CharacterCount);
    }

    [Fact]
    public void Text_that_types_or_counts_leaves_no_garbage()
    {
        var (typing, counter) = (MakeText(), MakeText());
        // At one letter a second, 100 letters last far longer than the 4 seconds (200 frames of
        // 0.02) that one Count takes, so typing goes on during the whole measurement.
        typing.DoTextByPreSec(new string('a', 100), 1, ZCancelSource.NeverCancelToken);
        Until(() => typing.State == TypewriterState.Outputting);
        // Without a device the frame itself decodes the music.
        SoundEngine.StopAll();
        var number = 1000;
        // Garbage has to come out as exactly zero for typing, counting and the frames together.
        Assert.Equal(0, Garbage.Of(Count));

        void Count()
        {
            // Twelve characters hold any int, whose longest form has eleven with its sign. The
            // buffer is on the stack, so the test adds no garbage of its own.
            Span<char> digits = stackalloc char[12];
            for (var i = 0; i < 200; i++)
            {
                number++.TryFormat(digits, out var length);
                counter.SetText(digits[..length]);
                EngineHost.Step(0.02f);
            }
        }
    }

    /// <summary>The next language is chosen while the fonts of the last are on their way.</summary>
    [Fact]
    public void The_last_language_has_its_fonts_and_looks()
    {
        var languages = LocalizationMgr.Instance;
        var old = languages.GetCurrentLanguage();
        var fonts = ZSdfTextMgr.Instance;
        var text = MakeText();
        text.SharedMaterial = fonts.GetCurrentLanguageMaterial("outline");
        var hidden = MakeText();
        hidden.SharedMaterial = fonts.GetCurrentLanguageMaterial("underlay");
        // A label that is switched off has to change its material too, though it is not drawn.
        hidden.Scenode.SetActive(false);
        var number = MakeText();
        number.Font = fonts.NumberFontAsset;
        var own = MakeText();
        // A copy with its own name is not one of the language's materials, so the change of
        // language has to leave it on the label.
        var subtitle = own.SharedMaterial = new(text.SharedMaterial!) { Name = "subtitle" };
        try
        {
            // No frame passes between the three calls, so the later choices come before the first
            // can have finished. The last one, ja, has to win.
            languages.SetLanguage((int)LanguageType.ja, true);
            languages.SetLanguage((int)LanguageType.en, true);
            languages.SetLanguage((int)LanguageType.ja, true);
            Until(() => fonts.CurrentLanguageFontAsset!.Name.EndsWith("_jp"));
            // The manager can have the new font before the labels have taken it, so two more
            // frames pass before they are checked.
            EngineHost.Step(0.02f);
            EngineHost.Step(0.02f);
            Assert.Same(fonts.CurrentLanguageFontAsset, text.Font);
            Assert.Equal("common_sdf_static_jp_outline", text.SharedMaterial!.Name);
            Assert.Equal("common_sdf_static_jp_underlay", hidden.SharedMaterial!.Name);
            // The number font belongs to no language and stays where it was set.
            Assert.Same(fonts.NumberFontAsset, number.Font);
            Assert.Same(subtitle, own.SharedMaterial);
        }
        finally
        {
            languages.SetLanguage(old, true);
            // Waits for the old font to be back on the label, so that the next test does not begin
            // in the middle of a change.
            Until(() => fonts.CurrentLanguageFontAsset == text.Font);
        }
    }

    [Fact]
    public void Texts_keep_their_font_when_the_next_language_has_none()
    {
        var languages = LocalizationMgr.Instance;
        var old = languages.GetCurrentLanguage();
        var (font, text) = (ZSdfTextMgr.Instance.CurrentLanguageFontAsset, MakeText());
        // The field is private and static, so it is reached by its name; if it is renamed,
        // GetField returns null and the test ends at its first use.
        var hidden = typeof(ResourceManager).GetField("resourceBlacklist_", BindingFlags.Static | BindingFlags.NonPublic)!;
        var before = hidden.GetValue(null);
        // With the address of the Japanese font on this list, the manager cannot get the font that
        // the next call asks for.
        hidden.SetValue(null, new HashSet<uint> { ResourceManager.GetAddressRealHash("ui/sdft/common_sdf_static_jp") });
        try
        {
            languages.SetLanguage((int)LanguageType.ja, true);
            // Nothing is meant to happen, so there is no condition to wait for; 20 frames give a
            // wrong change the time to show.
            for (var i = 0; i < 20; i++)
                EngineHost.Step(0.02f);
            Assert.Same(font, ZSdfTextMgr.Instance.CurrentLanguageFontAsset);
            Assert.Same(font, text.Font);
        }
        finally
        {
            // The list goes back first, so that it no longer stands in the way when the old
            // language is set.
            hidden.SetValue(null, before);
            languages.SetLanguage(old, true);
        }
    }

    ZSdftText MakeText() => Add<ZSdftText>(null, "text", ("languageKey_", ""));

    /// <summary>
    /// Takes one vertex for the whole character and looks only in the first mesh, so the character
    /// must be drawn from there.
    /// </summary>
    static int AlphaOf(ZSdftText text, int character) => text.TextInfo.Meshes[0].Colors[text.TextInfo.Characters[character].VertexIndex].A;
}
