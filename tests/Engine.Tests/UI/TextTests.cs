/*
 * Checks text from its markup to the mesh: tags, line breaks, alignment, overflow, links, fonts
 * and the glyph atlas. Most tests call Make, which starts a headless host and lays a text out at
 * once, and then read TextInfo; tests of tags alone use TextMarkup without a scene. One font
 * asset, loaded on first use, serves all of them and other test classes too. The font, the atlas
 * and the default style sheet are shared static state, so a test that depends on them clears them
 * first or puts them back afterwards.
 */
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace Engine.Tests;

public class TextTests
{
    /// <summary>
    /// Lazy, so the font file is read and parsed once, by the first test that asks for it, and the
    /// same asset is shared from then on.
    /// </summary>
    static readonly Lazy<FontAsset> font = new(() => new FontAsset
    {
        Name = "common SDF", SourceFont = new Font("wqy-microhei", File.ReadAllBytes(Path.Combine(Repository, "content/builtin/Fonts & Materials/wqy-microhei.ttc"))),
    });

    public static FontAsset Font => font.Value;

    static string Repository
    {
        get
        {
            var at = AppContext.BaseDirectory;
            // Climbs from the output directory until the solution file lies beside it.
            // GetDirectoryName gives null above the root, which ends the search with an exception
            // instead of an endless loop.
            while (!File.Exists(Path.Combine(at, "Vexor.slnx")))
                at = Path.GetDirectoryName(at) ?? throw new DirectoryNotFoundException("The tests run outside of the repository.");
            return at;
        }
    }

    static SdfText Make(string text, float width = 1000, float height = 200)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var canvas = new Scenode("canvas", typeof(Canvas));
        var node = new Scenode("text", typeof(RectTransform));
        node.Transform.SetParent(canvas.Transform, false);
        ((RectTransform)node.Transform).SizeDelta = new Vector2(width, height);
        var made = node.AddComponent<SdfText>();
        (made.Font, made.FontSize, made.text) = (Font, 20, text);
        // Lays the text out now, so that TextInfo can be read without stepping a frame. Tests that
        // change a property afterwards have to call this again.
        made.ForceMeshUpdate();
        return made;
    }

    static string[] Lines(SdfText text)
    {
        // TextInfo knows the line of each character but is not asked for its code, so the text is
        // read a second time with the same size and both lists are matched by index. The smaller
        // count bounds the loop in case the layout holds fewer or more characters than the markup.
        var markup = new TextMarkup();
        markup.Read(text.text, text.FontSize, 0, text.RichText);
        return [.. Enumerable.Range(0, text.TextInfo.LineCount).Select(line => string.Concat(Enumerable.Range(0, Math.Min(text.TextInfo.CharacterCount, markup.Characters.Count))
            .Where(i => text.TextInfo.Characters[i].Line == line).Select(i => char.ConvertFromUtf32(markup.Characters[i].Code))))];
    }

    /// <summary>
    /// Spaces and line breaks stay at the end of the line they close. At a width of 85 four Chinese
    /// characters fit, as the fourth case shows; in the fifth the comma would then come first on
    /// the next line, so 戏 moves down with it.
    /// </summary>
    [Theory]
    [InlineData("one two three", 75, "one two |three")]
    [InlineData("one\\ntwo\nthree", 500, "one\n|two\n|three")]
    [InlineData("incomprehensibility", 60, "incom|prehe|nsibilit|y")]                     // wider than the line
    [InlineData("开始游戏开始游戏", 85, "开始游戏|开始游戏")]
    [InlineData("开始游戏，开始", 85, "开始游|戏，开始")]                                      // a comma starts no line
    [InlineData("see <nobr>one two</nobr> three", 75, "see |one two |three")]
    public void Lines_break_where_readers_expect(string text, float width, string expected) =>
        Assert.Equal(expected, string.Join('|', Lines(Make(text, width))));

    /// <summary>
    /// The numbers count links, bold characters and characters of size 40, which is 200% of the 20
    /// given to Read. Tags that are unknown or close nothing stay in the text as they were written.
    /// </summary>
    [Theory]
    [InlineData("a<b>b</b>c", "abc", 0, 1, 0)]
    [InlineData("a<color=#ff0000>b</color>c", "abc", 0, 0, 0)]
    [InlineData("1 < 2 <unknown> </x>", "1 < 2 <unknown> </x>", 0, 0, 0)]
    [InlineData("<link=\"shop\">buy</link> now", "buy now", 1, 0, 0)]
    [InlineData("\\u4f60<size=200%>A</size>\\t", "你A\t", 0, 0, 1)]
    public void Tags_leave_the_text(string text, string shown, int links, int bold, int large)
    {
        var markup = new TextMarkup();
        markup.Read(text, 20, 0, tags: true);
        Assert.Equal(shown, string.Concat(markup.Characters.Select(c => char.ConvertFromUtf32(c.Code))));
        Assert.Equal((links, bold, large), (markup.Links.Count, markup.Characters.Count(c => c.Style == FontStyle.Bold), markup.Characters.Count(c => c.Size == 40)));
        // Without tags the markup itself has to come out letter by letter. Backslashes are taken
        // out first, so that escapes play no part. The same object is read into twice, so Read
        // must also drop what it held before.
        markup.Read(text.Replace("\\", ""), 20, 0, tags: false);
        Assert.Equal(text.Replace("\\", ""), string.Concat(markup.Characters.Select(c => char.ConvertFromUtf32(c.Code))));
    }

    [Fact]
    public void A_counter_makes_no_garbage()
    {
        var text = Make("0");
        // Puts the text under a layout, so that the measured loop includes the layout's answer to
        // each new text.
        text.Transform.Parent!.Scenode.AddComponent<VerticalLayoutGroup>();
        void Count()
        {
            Span<char> digits = stackalloc char[8];
            for (var i = 0; i < 100; i++)
            {
                i.TryFormat(digits, out var length);
                text.SetText(digits[..length]);
                Canvas.ForceUpdateCanvases();
            }
        }
        // A first round lets buffers and glyphs settle; only the second round is measured.
        Count();
        Assert.Equal(0, Garbage.Of(Count));
        // The digits came in as a span, yet a copy of the component must carry the last of them,
        // 99, as its text.
        Assert.Equal("99", VeltObject.Instantiate(text).text);
    }

    [Fact]
    public void Styles_stand_for_tags()
    {
        var sheet = new StyleSheet();
        // The list of styles is private, so reflection fills it. The loop style opens with itself:
        // reading it has to come to an end and still keep the x that follows.
        typeof(StyleSheet).GetField("styles_", System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!.SetValue(sheet, new List<TextStyle>
        {
            new() { Name = "item", Opening = "<b>[", Closing = "]</b>" }, new() { Name = "loop", Opening = "<style=loop>", Closing = "" },
        });
        StyleSheet.Default = sheet;
        var markup = new TextMarkup();
        markup.Read("a<style=item>b</style>c<style=none>", 20, 0, tags: true);
        Assert.Equal("a[b]c<style=none>", string.Concat(markup.Characters.Select(c => (char)c.Code)));
        Assert.Equal("[b]", string.Concat(markup.Characters.Where(c => c.Style == FontStyle.Bold).Select(c => (char)c.Code)));
        markup.Read("<style=loop>x", 20, 0, tags: true);
        Assert.Equal('x', markup.Characters[^1].Code);
        // The default sheet is static; left in place, it would change how other tests read style
        // tags.
        StyleSheet.Default = null;
    }

    [Fact]
    public void Every_shown_character_has_an_entry_and_one_stands_at_the_end()
    {
        var text = Make("a <link=x>b</link>");
        var info = text.TextInfo;
        Assert.Equal(3, info.CharacterCount);
        Assert.Equal([true, false, true], info.Characters.Take(3).Select(c => c.IsVisible));
        // A visible character owns four vertices and a space none, so a starts at 0 and b at 4
        // although b is the third character.
        Assert.Equal((0, 4), (info.Characters[0].VertexIndex, info.Characters[2].VertexIndex));
        // Entry 3 lies one past the last character and marks where the text ends.
        Assert.Equal(info.Characters[2].BottomRight.X, info.Characters[3].BottomLeft.X);
        Assert.Equal(("x", "b", 2, 1), (info.Links[0].Id, info.Links[0].Text, info.Links[0].FirstCharacter, info.Links[0].Length));
        EngineHost.Step(0.02f);
        // The middle of b is taken from the text's own space into the world, where FindLink looks.
        // Ten units to the left lies outside of the link, which gives -1.
        var over = text.Transform.TransformPoint((info.Characters[2].BottomLeft + info.Characters[2].TopRight) * 0.5f);
        Assert.Equal((0, -1), (text.FindLink(over, null), text.FindLink(over - new Vector3(10, 0, 0), null)));

        // A typewriter hides letters by their colours, and the next frames keep that.
        info.Meshes[0].Colors[4].A = 0;
        text.UpdateVertexColors();
        EngineHost.Step(0.02f);
        Assert.Equal((byte)0, text.Renderer.Mesh.Vertices[4].Color.A);
    }

    [Theory]
    [InlineData(TextAlignment.TopLeft, -50, 100)]
    [InlineData(TextAlignment.Center, 0, 0)]
    [InlineData(TextAlignment.BottomRight, 50, -100)]
    public void Alignment_places_the_block(TextAlignment alignment, float x, float y)
    {
        var text = Make("Aligned", 100, 200);
        text.Alignment = alignment;
        text.ForceMeshUpdate();
        var (first, last, size) = (text.TextInfo.Characters[0], text.TextInfo.Characters[6], text.GetPreferredValues("Aligned"));
        var middle = (first.BottomLeft + last.TopRight) * 0.5f;
        // x and y name the edge or middle of a 100 by 200 box around the origin, and half the
        // text's size leads inwards from there. A text 60 wide at the left edge has its middle at
        // -50 + 30 = -20; Sign(0) is 0, so centred text stays at 0.
        Assert.Equal((x - MathF.Sign(x) * size.X / 2, y - MathF.Sign(y) * size.Y / 2), (middle.X, middle.Y), (a, b) => MathF.Abs(a.Item1 - b.Item1) < 0.1f && MathF.Abs(a.Item2 - b.Item2) < 1);
    }

    [Fact]
    public void What_does_not_fit_ends_in_an_ellipsis()
    {
        var text = Make("A long sentence that goes on", 100, 24);
        (text.Overflow, text.Wrapping) = (Overflow.Ellipsis, false);
        text.ForceMeshUpdate();
        var last = text.TextInfo.Characters[text.TextInfo.CharacterCount - 1];
        // The box is 100 wide around the origin, so its right edge is at 50: the ellipsis has to
        // end inside, but close to it.
        Assert.InRange(last.BottomRight.X, 30, 50.01f);
        Assert.True(text.TextInfo.CharacterCount < 14);
        // With wrapping on, the height of 24 has room for one line of size 20, and the others must
        // be dropped.
        text.Overflow = Overflow.Truncate;
        text.Wrapping = true;
        text.ForceMeshUpdate();
        Assert.Equal(1, text.TextInfo.LineCount);
    }

    [Fact]
    public void Fonts_help_each_other_out_and_damaged_ones_are_named()
    {
        // The fallbacks hold a null before the useful font and the asset itself after it; neither
        // may keep the two characters from being found.
        var empty = new FontAsset { Name = "empty", Fallbacks = { null, Font } };
        empty.Fallbacks.Add(empty);
        Assert.True(empty.Find('A').Glyph > 0 && empty.Find('始').Glyph > 0);
        Assert.Equal(0, Font.Find(0x10ffff).Glyph);
        // Stands before AM and PM.
        Assert.Equal(Font.Find(' '), Font.Find('\u202f'));
        // The last one names tables beyond its end.
        var whole = File.ReadAllBytes(Path.Combine(Repository, "content/builtin/Fonts & Materials/wqy-microhei.ttc"));
        // No bytes, too few, only zeros, the head of a program and the head of a real font must
        // all fail with the file's name in the message. The program is read from /proc, so this
        // test needs Linux.
        foreach (var bytes in new byte[][] { [], [1, 2, 3], new byte[64], [.. File.ReadAllBytes("/proc/self/exe").AsSpan(0, 4096)], [.. whole.AsSpan(0, 4096)] })
            Assert.Contains("broken.ttf", Assert.Throws<InvalidDataException>(() => new Font("broken.ttf", bytes)).Message);
    }

    [Fact]
    public void Glyphs_stay_what_they_are_while_the_atlas_grows()
    {
        // Starts from an empty atlas, so that the 700 characters below make it grow whatever ran
        // before.
        FontAsset.ClearGlyphs();
        var text = Make("A");
        byte[] Texels()
        {
            // Texture coordinates are fractions of the atlas, so they shrink as it grows;
            // multiplied by its width they give texels again. The width serves both axes, which
            // takes the atlas to be square.
            var (glyph, atlas) = (SdfAtlas.Get(Font.Find('A').Font, Font.Find('A').Glyph), SdfAtlas.Texture);
            var (x, y, w, h) = ((int)MathF.Round(glyph.UvMin.X * atlas.Width), (int)MathF.Round(glyph.UvMin.Y * atlas.Width),
                (int)MathF.Round((glyph.UvMax.X - glyph.UvMin.X) * atlas.Width), (int)MathF.Round((glyph.UvMax.Y - glyph.UvMin.Y) * atlas.Width));
            return [.. Enumerable.Range(0, h).SelectMany(row => atlas.GetPixels<byte>().Slice((y + row) * atlas.Width + x, w).ToArray())];
        }
        var (before, width) = (Texels(), SdfAtlas.Texture.Width);
        SdfAtlas.Prepare([.. Enumerable.Range(0x4e00, 700).Select(c => Font.Find(c))]);
        // The brightness check makes sure that a real glyph was read, since two blank areas would
        // be equal as well.
        Assert.True(SdfAtlas.Texture.Width > width && before.Max() > 128);
        Assert.Equal(before, Texels());
        // The text was built for the smaller atlas; one frame must give it the new texture and new
        // coordinates.
        EngineHost.Step(0.02f);
        Assert.Same(SdfAtlas.Texture, text.Renderer.Texture);
        Assert.Equal(SdfAtlas.Get(Font.Find('A').Font, Font.Find('A').Glyph).UvMax.X, text.Renderer.Mesh.Vertices[2].Uv0.X);
    }

    [Fact]
    public void Plain_glyphs_come_in_whole_pixels()
    {
        var file = Font.SourceFont!;
        file.RequestCharacters("Ag ", 40);
        // A single & evaluates all three calls, so the compiler knows that a, g and space are
        // assigned afterwards.
        Assert.True(file.GetCharacter('A', out var a, 40) & file.GetCharacter('g', out var g, 40) & file.GetCharacter(' ', out var space, 40));
        // B was not requested at this size, so it has to be reported as missing.
        Assert.False(file.GetCharacter('B', out _, 40));
        Assert.Equal((a.GlyphWidth, a.GlyphHeight), (a.MaxX - a.MinX, a.MaxY - a.MinY));
        Assert.True(a.MinY == 0 && a.MaxY is > 25 and < 35 && g.MinY < -5 && space is { GlyphWidth: 0, Advance: > 5 });
    }
}
