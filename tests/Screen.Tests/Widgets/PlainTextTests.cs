/*
 * Checks ZText: links, emoji, cutting and shortening, typing, the shade effect and the switch to a
 * dark style. Put builds a text, hooks its private link event to the shared list followed, and
 * runs two frames so that character positions exist before a test reads them. Tests that use emoji
 * must call LoadEmoji before Put. Meshes are fetched by calling the non-public OnPopulateMesh
 * through reflection.
 */
using Engine.Tests;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.Motween;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

public sealed class PlainTextTests : WidgetStage
{
    static readonly Vector2 Size = new(380, 120);

    readonly List<string> followed = [];

    /// <summary>
    /// The given fields come after the text and font size. AddListener(null) runs before
    /// onHrefClick_ is read, since the cast result is used at once and a null event would throw.
    /// </summary>
    ZText Put(string said, params (string Name, object Value)[] fields)
    {
        var text = Make<ZText>(canvas, "text", [("text_", said), ("fontSize_", 20f), .. fields]);
        text.RectTransform.SizeDelta = Size;
        text.AddListener(null);
        ((ZVeltEventString)FieldOf(typeof(ZText), "onHrefClick_").GetValue(text)!).AddListener(followed.Add);
        Frames(2);
        return text;
    }

    /// <summary>Where a character shows.</summary>
    static Vector2 At(ZText text, int character)
    {
        // The middle of a character is the average of two opposite corners in the text's local
        // space; it is then taken to world and on to screen space, where the pointer lives.
        ref readonly var shown = ref text.TextInfo.Characters[character];
        return RectUtility.WorldToScreen(null, text.Transform.TransformPoint((shown.BottomLeft + shown.TopRight) / 2));
    }

    /// <summary>
    /// The number counts shown characters, not letters of the source. In "so be it" the tags take
    /// no place, so 7 is the "t"; an emoji takes one place, so after it and a space the "i" is 2.
    /// Character 0 of the first text lies outside the link and must report nothing.
    /// </summary>
    [Theory]
    [InlineData("go <link=inn>to the inn</link> now", 4, "inn")]
    [InlineData("go <link=inn>to the inn</link> now", 0, "")]
    [InlineData("<b>so</b> <line>be</line> <color=#FF0000><link=it>it</link></color>", 7, "it")]          // spaces and tags before it
    [InlineData("<emoji=heart> <link=it>it</link>", 2, "it")]
    [InlineData("<link=far>over the hills, and far away, over the hills and far away</link>", 50, "far")]      // in the second line
    public void A_link_is_where_its_words_are(string said, int character, string link)
    {
        LoadEmoji();
        var text = Put(said, ("isUseCustomRichText_", true));
        // Repeated rebuilds must neither shift a link nor double it: a click told twice would read
        // "inn inn".
        for (var again = 0; again < 3; again++)
        {
            text.SetAllDirty();
            Frames(1);
        }
        UiDriver.MoveTo(At(text, character));
        UiDriver.Press();
        UiDriver.Release();
        Assert.Equal(link, string.Join(' ', followed));
    }

    [Fact]
    public void Emoji_stand_between_the_letters()
    {
        LoadEmoji();
        var text = Put("ab <emoji=heart><emoji=none>c", ("isUseCustomRichText_", true));
        // A known emoji takes one character, for which the M stands here, while an unknown one
        // stays as its literal tag. That puts the emoji at index 3, after "a", "b" and the space.
        Assert.Equal("ab M<emoji=none>c".Length, text.TextInfo.CharacterCount);
        var seen = new UIMesh();
        typeof(ZText).GetMethod("OnPopulateMesh", System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!.Invoke(text, [seen]);
        seen.Get(text.TextInfo.Characters[3].VertexIndex, out var corner);
        // The emoji's corner carries a W above zero and the letter's is exactly 0, so the two can
        // be told apart by it.
        Assert.Equal((0.5f + 0.5f / 64, 0.5f / 64), (corner.Uv0.Z, corner.Uv0.W));
        seen.Get(text.TextInfo.Characters[1].VertexIndex, out var letter);
        Assert.Equal(0, letter.Uv0.W);
    }

    /// <summary>
    /// The count covers shown characters, spaces included. Two of "abc" keep the opening tag and
    /// lose the closing one; all three keep both. In "1 &lt; 2 &gt; 0" the "&lt;" opens no tag, so
    /// it counts as the third character.
    /// </summary>
    [Theory]
    [InlineData("<b>abc</b>", 2, "<b>ab")]
    [InlineData("a b c", 3, "a b")]
    [InlineData("<b>abc</b>", 3, "<b>abc</b>")]
    [InlineData("1 < 2 > 0", 3, "1 <")]
    public void A_cut_text_keeps_its_tags(string said, int count, string cut) => Assert.Equal(cut, Put("").GetText(said, count));

    [Fact]
    public void What_has_no_room_ends_in_dots()
    {
        // Without wrapping the 60 letters have to fit one line of 380, which they don't at size
        // 20.
        var text = Put("", ("wrapping_", false));
        var words = $"<b>{new string('m', 60)}</b>";
        var shown = text.GetOutputText(words);
        Assert.EndsWith("m...", shown);
        text.text = shown;
        // The shortened text must use at least 342 of the 380 units, so cutting far too much fails
        // as well.
        Assert.InRange(text.preferredWidth, Size.X * 0.9f, Size.X);
        Assert.Equal("<b>short</b>", text.GetOutputText("<b>short</b>"));

        // Or all of it shows smaller.
        text.BestFit = true;
        text.text = words;
        Frames(1);
        // Index 59 is the last of the 60 letters. X is measured from the middle of the text, so
        // the right edge is at 380 / 2 = 190, with one unit to spare.
        Assert.True(text.TextInfo.Characters[59].BottomRight.X <= Size.X / 2 + 1);
    }

    /// <summary>
    /// The speed is in characters per second: 20 for 0.25 s shows 5, and the rest is filled with
    /// the scramble sign. The rows with -1 come out at 5 per second.
    /// </summary>
    [Theory]
    [InlineData(-1, ScrambleMode.None, 1, "01234")]
    [InlineData(-1, ScrambleMode.None, 2, "0123456789")]
    [InlineData(20, ScrambleMode.Custom, 0.25, "01234*****")]
    public void A_text_is_typed_at_its_speed(float speed, ScrambleMode mode, double seconds, string seen)
    {
        var (text, ended) = (Put(""), 0);
        text.AddTyperCompleteListener(null);
        ((ZVeltEvent)FieldOf(typeof(ZText), "typerCompleteEvent_").GetValue(text)!).AddListener(() => ended++);
        text.DoTextByPreSec("0123456789", speed, true, mode, "*");
        // Counts 50 frames to a second and adds one: 0.25 s gives 12 + 1 = 13 frames.
        Frames((int)(seconds * 50) + 1);
        // The completion event may come once, and only when the last character, 9, has been
        // reached.
        Assert.Equal((seen, seen.EndsWith('9') ? 1 : 0), (text.text, ended));
        // ClearAll must stop the typing; otherwise 100 more frames would lengthen the half-typed
        // text.
        text.ClearAll();
        Frames(100);
        Assert.Equal(seen, text.text);
    }

    [Fact]
    public void A_shade_lies_below_the_letters()
    {
        var text = Put("a");
        Assert.Equal(4, Mesh(text).Count);
        text.ApplyTextStyle(new());
        (text.EffectWidth, text.TextEffect) = (1, ZText.ETextEffect.Underlay);
        var mesh = Mesh(text);
        mesh.Get(0, out var shade);
        mesh.Get(4, out var letter);
        // One letter has 4 corners, with the shade 8. The shade's come first, so it is drawn
        // beneath, and it is shifted right and down by the same amount.
        Assert.Equal((8, 2.83f, -2.83f), (mesh.Count, MathF.Round(shade.Position.X - letter.Position.X, 2), MathF.Round(shade.Position.Y - letter.Position.Y, 2)));

        static UIMesh Mesh(ZText text)
        {
            var mesh = new UIMesh();
            typeof(ZText).GetMethod("OnPopulateMesh", System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!.Invoke(text, [mesh]);
            return mesh;
        }
    }

    [Fact]
    public void A_view_changes_all_its_texts_to_dark()
    {
        var (one, other) = (Put("one"), Put("other"));
        // The element without a StyleComp must be passed over, and "one" stands in both the colour
        // and the alpha list.
        var view = Make<ZUIStyle>(canvas, "view",
            ("StyleColorElemList", new List<UIStyleElement<string>> { new() { StyleComp = one }, new() { StyleComp = other }, new() }),
            ("StyleAlphaElemList", new List<UIStyleElement<float>> { new() { StyleComp = one } }));
        view.SwitchStyle(UIStyle.Dark);
        Assert.Equal((UIStyle.Dark, UIStyle.Dark, UIStyle.Dark), (view.CurUIStyle, one.UIStyle, other.UIStyle));
    }

    static void LoadEmoji()
    {
        var loading = EmojiMgr.Instance.InitAsync();
        // InitAsync is not awaited, so the test keeps the engine going until the assets are there.
        Until(() => EmojiMgr.Instance.EmojiAssets);
        loading.Forget();
    }
}
