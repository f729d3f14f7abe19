/*
 * Checks which picture a ZRawImage or ZEffectImage shows when several are asked for, when
 * downloads come late or fail, and how a picture is clipped to its place. The constructor replaces
 * the static ZRawImage.Download with a lookup in downloads, so a test decides when and how each
 * download ends by completing its task source. An image is disabled while it waits, and the tests
 * follow Enabled to see it come back.
 */
using Data.Tests;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

public sealed class RawImageTests : WidgetStage
{
    const string Crate = "samples/crate", Panel = "ui/parts/panel";

    /// <summary>
    /// Keyed by full address. A source must be put in before the image asks, as the lookup throws
    /// for an unknown address.
    /// </summary>
    readonly Dictionary<string, VeltTaskSource<Texture2D?>> downloads = [];

    /// <summary>
    /// xUnit makes a new instance per test, so the static hook is pointed at that test's own
    /// dictionary each time.
    /// </summary>
    public RawImageTests() => ZRawImage.Download = url => downloads[url].Task;

    [Fact]
    public void Only_the_picture_that_was_asked_for_last_shows()
    {
        var image = Make<ZRawImage>(canvas, "image");
        var told = new List<string>();
        image.SetImageWithCallback(Crate, () => told.Add("crate"));
        // What hears of a picture may ask for the next one.
        image.SetImageWithCallback(Panel, () => image.SetImageWithCallback(Crate, () => told.Add("crate at last")));
        Until(() => told.Count > 0);
        // The first request for the crate was overtaken by the panel, so its callback never runs.
        // The panel's callback asks for the crate again, and that request is the single one told.
        Assert.Equal("crate at last", Assert.Single(told));
        Assert.EndsWith("crate", image.Texture!.Name);
        image.ClearAll();
        Assert.Null(image.Texture);
    }

    [Fact]
    public void A_download_that_comes_too_late_shows_nothing_and_leaves_nothing()
    {
        var image = Make<ZRawImage>(canvas, "image");
        var told = new List<string>();
        var pictures = new Dictionary<string, Texture2D>();
        foreach (var name in new[] { "first", "second", "third" })
            Ask(name);
        Arrive("second");
        Arrive("first");
        // The third is still awaited, so neither earlier arrival is told or shown and the image
        // stays disabled. A texture that converts to false has been destroyed: the late one is not
        // left in memory.
        Assert.Equal(("", false, false), (string.Join(' ', told), (bool)pictures["first"], image.Enabled));
        image.ClearAll();
        Arrive("third");
        // ClearAll gives up the third request: the image is enabled at once, and the texture that
        // arrives afterwards is destroyed.
        Assert.Equal((null, false, true), (image.Texture, (bool)pictures["third"], image.Enabled));
        Ask("fourth");
        Arrive("fourth");
        Assert.Equal(("fourth", pictures["fourth"], true), (string.Join(' ', told), image.Texture, image.Enabled));

        void Ask(string name)
        {
            downloads[Url(name)] = new();
            pictures[name] = new Texture2D(2, 2, TextureFormat.RGBA32) { Name = name };
            image.AsyncLoadUrlImage(Url(name), () => told.Add(name)).Forget();
        }

        void Arrive(string name)
        {
            // The result is set first; the two frames then let the waiting code go on.
            downloads[Url(name)].TrySetResult(pictures[name]);
            Frames(2);
        }
    }

    [Fact]
    public void A_download_that_fails_ends_as_one_without_a_picture_unless_another_has_begun()
    {
        var image = Make<ZRawImage>(canvas, "image");
        var told = new List<string>();
        foreach (var name in new[] { "first", "second" })
        {
            downloads[Url(name)] = new();
            image.AsyncLoadUrlImage(Url(name), () => told.Add(name)).Forget();
        }
        var picture = new Texture2D(2, 2, TextureFormat.RGBA32);
        // Set while both downloads are pending. The failure of "first", already overtaken, leaves
        // this picture in place, but that of "second", the latest request, ends as an empty
        // result: its callback runs and the texture becomes null.
        image.SetTexture(picture);
        Fail("first");
        Assert.Equal(("", picture), (string.Join(' ', told), image.Texture));
        Fail("second");
        Assert.Equal(("second", null, true), (string.Join(' ', told), image.Texture, image.Enabled));

        void Fail(string name) => LoggedErrors.During(() =>
        {
            // The failure is logged, so it is raised inside LoggedErrors.During, frames included.
            downloads[Url(name)].TrySetException(new IOException("cut off"));
            Frames(2);
        });
    }

    [Fact]
    public void An_image_with_effects_is_there_again_after_a_download_that_failed()
    {
        var image = Make<ZEffectImage>(canvas, "image");
        downloads[Url("first")] = new();
        var errors = LoggedErrors.During(() =>
        {
            image.AsyncLoadUrlImage(Url("first")).Forget();
            // Disabled while waiting; the failed download must enable it again, with one error
            // logged.
            Assert.False(image.Enabled);
            downloads[Url("first")].TrySetException(new IOException("cut off"));
            Frames(2);
        });
        Assert.Contains("[ZEffectImage]", Assert.Single(errors));
        Assert.True(image.Enabled);
        // Nor does one keep it away that nobody waits for.
        downloads[Url("second")] = new();
        image.AsyncLoadUrlImage(Url("second")).Forget();
        // The second download never ends, so it is ClearAll alone that enables the image.
        image.ClearAll();
        Assert.True(image.Enabled);
    }

    [Theory]
    [InlineData("http://example.org/a.png")]
    [InlineData("file:///etc/passwd")]
    [InlineData("not an address")]
    public void Only_safe_addresses_are_loaded(string address)
    {
        var image = Make<ZRawImage>(canvas, "image");
        var told = 0;
        // No source is registered and no frame is run: the address is refused before any lookup,
        // and the callback is still told once, straight away.
        var errors = LoggedErrors.During(() => image.AsyncLoadUrlImage(address, () => told++).Forget());
        Assert.Contains("no safe address", Assert.Single(errors));
        Assert.Equal((1, true), (told, image.Enabled));
    }

    /// <summary>
    /// The place is 100 by 100. A 200 by 100 picture fits in height and shows half its width, from
    /// 0.25 to 0.75; a 50 by 100 one fits in width and shows the middle half of its height.
    /// </summary>
    [Theory]
    [InlineData(200, 100, 0.25, 0, 0.5, 1)]
    [InlineData(50, 100, 0, 0.25, 1, 0.5)]
    public void The_middle_of_a_picture_fills_its_place(int width, int height, float x, float y, float w, float h)
    {
        var image = Put<ProbedImage>(Add<RectTransform>(canvas, "image", w: 100, h: 100).Scenode);
        image.Texture = new Texture2D(width, height, TextureFormat.RGBA32);
        image.IsClip = true;
        var mesh = image.Fill();
        // Corners 0 and 2 lie opposite each other, so they give the whole range of the picture
        // that shows.
        mesh.Get(0, out var low);
        mesh.Get(2, out var high);
        Assert.Equal((new Vector4(x, y), new Vector4(x + w, y + h)), (low.Uv0, high.Uv0));
        image.GeometryType = GeometryClipType.Circle;
        image.Segments = 4;
        Assert.Equal(6, image.Fill().Count);
    }

    static string Url(string name) => $"https://example.org/{name}.png";

    /// <summary>
    /// Derives from ZRawImage to reach OnPopulateMesh, which can't be called from outside, and
    /// returns a fresh mesh each time.
    /// </summary>
    sealed class ProbedImage : ZRawImage
    {
        public UIMesh Fill()
        {
            var mesh = new UIMesh();
            OnPopulateMesh(mesh);
            return mesh;
        }
    }
}
