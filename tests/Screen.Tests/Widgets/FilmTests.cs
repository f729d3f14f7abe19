/*
 * Tests three widgets that change as time passes or the pointer moves: a picture animation, a
 * canvas to draw on and a group of items that appear in turn. Each is built on the canvas from
 * WidgetStage and driven by frames or by the pointer, and the test then reads its texture, its
 * pixels or the order of its events.
 */
using Engine.Tests;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

public sealed class FilmTests : WidgetStage
{
    /// <summary>
    /// Each look is 0.1 seconds after the last, which is two pictures on. From picture 2 that leads
    /// past the end: without a loop the film stays at 3, with one it begins again at 0.
    /// </summary>
    [Theory]
    [InlineData(false, "0 2 3 3")]
    [InlineData(true, "0 2 0 2")]
    public void Frames_follow_the_time(bool loops, string expected)
    {
        var textures = Enumerable.Range(0, 4).Select(i => new Texture2D(1, 1, TextureFormat.RGBA32) { Name = $"{i}" }).ToArray();
        var image = Add<ZRawImage>(canvas, "film");
        var film = Put<ZTextureAnimator>(image.Scenode, ("isLoop_", loops));
        film.AnimationSequences = [new() { name = "still", textures = textures, framesPerSecond = -1 }, new() { name = "walk", textures = textures }];
        film.SetAnimation("still");   // would never get to its next picture
        Assert.Null(image.Texture);
        film.SetAnimation("walk");
        var seen = new List<string>();
        for (var i = 0; i < 4; i++)
        {
            seen.Add(image.Texture!.Name);
            Frames(1, 0.1f);
        }
        Assert.Equal(expected, string.Join(' ', seen));
    }

    [Fact]
    public void A_quick_stroke_leaves_a_whole_line()
    {
        var canDraw = Make<ZCanDrawRawImage>(canvas, "canvas");
        canDraw.RawImg = Add<RawImage>(canvas, "picture");
        var picture = new Texture2D(268, 201, TextureFormat.RGBA32, mips: false);
        picture.GetPixels<Color32>().Fill(new Color32 { R = 255, A = 255 });
        canDraw.InitUI(picture);
        UiDriver.MoveTo(new(20, 150));
        // The whole way is made in a single move, so a line drawn only where the pointer was
        // reported would have a gap.
        UiDriver.Drag(new(200, 0), 1);
        var drawn = canDraw.submitText;
        // The picture starts out red, so a red of 0 marks what was drawn. Row 100 is about the
        // middle of its 201 rows.
        var row = drawn.GetPixels<Color32>().Slice(100 * 268, 268).ToArray().Select(pixel => pixel.R == 0).ToArray();
        Assert.True(row[21..219].All(isDark => isDark) && !row[10] && !row[230]);
        canDraw.Clean();
        Assert.Equal(255, canDraw.submitText.GetPixels<Color32>()[100 * 268 + 100].R);
        canDraw.ClearAll();
        Frames(1);
        // A destroyed object converts to false, which shows that ClearAll also disposes of the
        // picture it was given.
        Assert.False(picture);
    }

    [Fact]
    public void Items_appear_group_by_group()
    {
        var group = Make<ZMotweenContainerGroupAnim>(canvas, "group", ("ruleDict_", new ZRuleDictionary { [MotweenAnimType.Open] = default }));
        var heard = new List<int>();
        var members = Enumerable.Range(0, 4).Select(i =>
        {
            var member = Make<ZMotweenProviderContainer>(canvas, $"{i}");
            member.OnPlay.AddListener(() => heard.Add(i));
            group.AddTweenContainer(member);
            return member;
        }).ToArray();
        // The member is destroyed but was never taken out of the group, so the group must pass
        // over it and still play those after it.
        VeltObject.DestroyImmediate(members[1].Scenode);
        group.Restart();   // a group of none would never come to an end
        Until(() => heard.Count == 3);
        Assert.Equal([0, 2, 3], heard);
    }
}
