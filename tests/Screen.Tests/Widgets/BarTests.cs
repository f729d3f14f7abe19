/*
 * Tests the widgets that show an amount: timed bars, cut-off bars, the loading bar, counting
 * numbers, the health bar and a gradient. Each test builds its widget on the canvas it has from
 * WidgetStage, sets private fields by name, and then moves time on with Frames, so the expected
 * values follow from the number and length of the frames. Where the shape matters, ProbedImage
 * hands out the quads of the mesh instead of a picture.
 */
using System.Runtime.CompilerServices;
using Orvex;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

public sealed class BarTests : WidgetStage
{
    /// <summary>
    /// The looks come at the start, after 2.5 seconds and after 10. From 0 to 1 the middle one is
    /// 0.25, written 0.3. With a progress time of 5 the seconds are divided by 5 and stop at full:
    /// 2.5 gives 0.5, and 7.5 gives 1.0.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 10, 0, "0.0 0.3 1.0", "2.5/10.0")]
    [InlineData(1, 0, 10, 0, "1.0 0.8 0.0", "7.5/10.0")]
    [InlineData(1, 0, 10, 5, "1.0 1.0 0.0", "7.5/10.0")]   // only the last five seconds show
    [InlineData(0, 1, 10, 5, "0.0 0.5 1.0", "2.5/10.0")]
    public void A_bar_runs_for_its_time(float begin, float target, float time, float progressTime, string amounts, string label)
    {
        var (image, text) = (Make<ZImage>(canvas, "image"), Make<ZSdftText>(canvas, "label", ("languageKey_", "")));
        var bar = Make<ZImageBar>(canvas, "bar", ("image_", image), ("label_", text));
        // Counts the ends of the second bar, which is started from within the callback of the
        // first.
        var done = 0;
        // The next one may start when this one ends.
        bar.Play(begin, target, time, () => bar.Play(0, 1, 1, () => done++, 0), progressTime);
        var seen = new List<string> { $"{image.FillAmount:0.0}" };
        Frames(10, 0.25f);
        seen.Add($"{image.FillAmount:0.0}");
        Assert.Equal(label, text.text);
        Frames(30, 0.25f);
        seen.Add($"{image.FillAmount:0.0}");
        // After 40 frames the first bar must still show its target; the second, which begins at 0,
        // has not ended yet.
        Assert.Equal((amounts, 0), (string.Join(' ', seen), done));
        // These 1.75 seconds are more than the one second of the second bar, so its callback must
        // have come, and just once.
        Frames(7, 0.25f);
        Assert.Equal(1, done);
    }

    /// <summary>
    /// The bar reaches from -50 to 50. Half from the left ends at 0, a quarter from the right
    /// begins at 25, and an amount as small as 0.0005 leaves no quad, for which the test puts 0 and
    /// 0.
    /// </summary>
    [Theory]
    [InlineData(ZSlicedFilledImage.FillDirection.Right, 0.5f, -50, 0)]
    [InlineData(ZSlicedFilledImage.FillDirection.Left, 0.25f, 25, 50)]
    [InlineData(ZSlicedFilledImage.FillDirection.Right, 1, -50, 50)]
    [InlineData(ZSlicedFilledImage.FillDirection.Right, 0.0005f, 0, 0)]
    public void A_bar_is_cut_off_and_keeps_the_shape_of_its_ends(ZSlicedFilledImage.FillDirection direction, float amount, float from, float to)
    {
        var sprite = new Sprite { Texture = new Texture2D(40, 40, TextureFormat.RGBA32), Rect = new(0, 0, 40, 40), TextureRect = new(0, 0, 40, 40), Border = new(10, 10, 10, 10) };
        var probe = Put<ProbedImage>(Add<RectTransform>(canvas, "bar").Scenode, ("sprite_", sprite), ("fillDirection_", direction));
        probe.fillAmount = amount;
        // Quads without width show nothing and would falsify the ends.
        var shown = probe.Quads().Where(quad => quad.To.X > quad.From.X).ToArray();
        Assert.Equal((from, to), shown.Length == 0 ? (0, 0) : (shown.Min(quad => quad.From.X), shown.Max(quad => quad.To.X)));
        // The left end is 10 units wide and shows the left quarter of the texture.
        foreach (var quad in shown.Where(quad => quad.From.X == -50))
            Assert.Equal((-40, 0, 0.25f), (quad.To.X, quad.UvFrom.X, quad.UvTo.X));
    }

    [Theory]
    [InlineData(ZSlicedFilledImage.FillDirection.Right, "left lower upper")]
    [InlineData(ZSlicedFilledImage.FillDirection.Left, "right")]
    [InlineData(ZSlicedFilledImage.FillDirection.Up, "left right lower")]
    [InlineData(ZSlicedFilledImage.FillDirection.Down, "upper")]
    public void A_bar_whose_picture_takes_the_hits_takes_none_where_it_is_cut_off(ZSlicedFilledImage.FillDirection direction, string hit)
    {
        var texture = new Texture2D(40, 40, TextureFormat.RGBA32);
        // Only its border is painted.
        texture.SetPixels<Color32>([.. Enumerable.Range(0, 40 * 40).Select(i => new Color32(255, 255, 255, (byte)(i % 40 is >= 10 and < 30 && i / 40 is >= 10 and < 30 ? 0 : 255)))]);
        var sprite = new Sprite { Texture = texture, Rect = new(0, 0, 40, 40), TextureRect = new(0, 0, 40, 40), Border = new(10, 10, 10, 10) };
        var bar = Put<ZSlicedFilledImage>(Add<RectTransform>(canvas, "bar").Scenode, ("sprite_", sprite), ("fillDirection_", direction));
        // Filled to the right by 0.6 the bar ends at x = 10, so the place at 45 is cut off; filled
        // to the left by 0.3 it begins at 20, and only that place remains. Up and down work the
        // same way with y. The place called middle lies inside the border, where the texture is
        // transparent.
        bar.fillAmount = direction is ZSlicedFilledImage.FillDirection.Right or ZSlicedFilledImage.FillDirection.Up ? 0.6f : 0.3f;
        (string Name, Vector3 At)[] places = [("left", new(-45, 0)), ("right", new(45, 0)), ("lower", new(0, -45)), ("upper", new(0, 45)), ("middle", new(-35, 0))];
        // Without a threshold the whole rectangle takes hits, even where the bar is cut off.
        Assert.All(places, place => Assert.True(Takes(place.At)));
        bar.alphaHitTestMinimumThreshold = 0.5f;
        Assert.Equal(hit, string.Join(' ', places.Where(place => Takes(place.At)).Select(place => place.Name)));

        bool Takes(Vector3 at) => bar.IsRaycastLocationValid(RectUtility.WorldToScreen(null, bar.RectTransform.TransformPoint(at)), null);
    }

    [Fact]
    public void The_loading_bar_follows_evenly_and_shows_both_ends_at_once()
    {
        var (image, text) = (Make<ZImage>(canvas, "fill"), Make<ZSdftText>(canvas, "amount", ("languageKey_", "")));
        Make<LoadingProgressComp>(canvas, "bar", ("progressImage_", image), ("progressText_", text));
        // No constructor runs, so the fields have their default values and no scene switch is
        // under way until the test sets one.
        SceneSwitchController.Install((SceneSwitchController)RuntimeHelpers.GetUninitializedObject(typeof(SceneSwitchController)));
        var change = FieldOf(typeof(SceneSwitchController), "switchCtx_");
        LoadingProgress.Report(0.005f);
        Assert.Equal((0, $"{0:P0}"), (image.FillAmount, text.text));

        change.SetValue(SceneSwitchController.Instance, new SceneSwitchData(null!, 0, 0) { IsShowLoadingUI = true });
        LoadingProgress.Report(0.6f);
        // The report itself moves nothing; the bar follows only as frames pass.
        Assert.Equal(0, image.FillAmount);
        Frames(2, 0.2f);
        // Each frame of 0.2 seconds covers a fifth of what is left: 0.6 * 0.2 = 0.12, then 0.12 +
        // 0.48 * 0.2 = 0.216.
        Assert.Equal((0.216f, $"{0.22f:P0}"), (MathF.Round(image.FillAmount, 3), text.text));

        // With no switch under way the bar stays where it is, though 0.6 was reported. A report
        // close to the end still fills it at once.
        change.SetValue(SceneSwitchController.Instance, null);
        Frames(2, 0.2f);
        Assert.Equal(0.216f, image.FillAmount, 3);
        LoadingProgress.Report(0.995f);
        Assert.Equal((1, $"{1:P0}"), (image.FillAmount, text.text));
    }

    [Fact]
    public void A_count_ends_when_its_view_is_closed()
    {
        var text = Make<ZSdftText>(canvas, "text", ("languageKey_", ""));
        var count = text.Scenode.AddComponent<ZTextNumAnim>();
        count.SetNumTextWithNoAnim(10, "{0} gold");
        count.SetIntNumTextAnim(110, "{0} gold");
        // After 1.5 seconds the count is half way from 10 to 110.
        Frames(6, 0.25f);
        Assert.Equal("60 gold", text.text);
        // Closing the view must set the final number at once, as a hidden view gets no more frames
        // to count in.
        text.Scenode.SetActive(false);
        Assert.Equal("110 gold", text.text);
        text.Scenode.SetActive(true);
        count.SetIntNumTextAnim(10, "{0}");
        Frames(2, 0.5f);
        // A number set without animation must also stop the count that is running, or the next
        // frames would write over the 7.
        count.SetNumTextWithNoAnim(7, "{0}");
        Frames(2, 0.5f);
        Assert.Equal("7", text.text);
    }

    [Fact]
    public void A_health_bar_moves_at_its_speed_but_never_for_long()
    {
        var image = Make<ZImageClipAnim>(canvas, "anim", ("image_", Make<ZImage>(canvas, "image")), ("speed_", 0.5f));
        image.SetFilled(0.25f, true);
        Frames(1, 0.25f);
        var shown = canvas.Transform.Find("image")!.GetComponent<ZImage>()!;
        // A speed of 0.5 for 0.25 seconds gives 0.125; the next two frames would lead to 0.375,
        // but the bar stops at its target.
        Assert.Equal(0.125f, shown.FillAmount, 3);
        Frames(2, 0.25f);
        Assert.Equal(0.25f, shown.FillAmount);
        image.SetFilled(1, true);   // no longer than a second
        // At its speed the way from 0.25 to 1 would take 1.5 seconds. Held to one second, half of
        // it is done after 0.5: 0.25 + 0.375 = 0.625.
        Frames(2, 0.25f);
        Assert.Equal(0.625f, shown.FillAmount, 3);
    }

    [Fact]
    public void A_gradient_spans_the_mesh_as_it_is_now()
    {
        var image = Add<Image>(canvas, "image", w: 100, h: 100);
        var colors = new ColorGradient { ColorKeys = [new() { Color = Color.White }, new() { Color = Color.Black, Time = 1 }] };
        var gradient = Put<ZUIGrandient>(image.Scenode, ("gradientColor_", colors));
        // The same component gets a large mesh and then a small one. If it kept the first extent,
        // the small mesh would get greys from the middle of the gradient instead of black and
        // white.
        foreach (var half in new[] { 100f, 20f })
        {
            var mesh = new UIMesh();
            mesh.AddRectangle(new(-half, -half), new(half, half), default, default, Color.White);
            gradient.ModifyMesh(mesh);
            mesh.Get(0, out var low);
            mesh.Get(1, out var high);
            Assert.Equal((0, 255), (low.Color.R, high.Color.R));
        }
    }

    sealed class ProbedImage : ZSlicedFilledImage
    {
        /// <summary>
        /// Calls the protected mesh method directly. Each quad has four vertices, and the first and
        /// third are opposite corners, so these two give its extent and its part of the texture.
        /// </summary>
        public IEnumerable<(Vector3 From, Vector3 To, Vector4 UvFrom, Vector4 UvTo)> Quads()
        {
            var mesh = new UIMesh();
            OnPopulateMesh(mesh);
            for (var i = 0; i < mesh.Count; i += 4)
            {
                mesh.Get(i, out var low);
                mesh.Get(i + 2, out var high);
                yield return (low.Position, high.Position, low.Uv0, high.Uv0);
            }
        }
    }
}
