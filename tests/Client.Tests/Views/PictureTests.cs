/*
 * Covers how ZImage and ZImageTarget behave while pictures load: the latest request wins, clearing
 * cancels, and a tint survives the wait. Loads finish some frames after SetImage, so the tests
 * either poll with Until or step twenty frames to show that nothing arrives late.
 */
using Orvex.ZUi;
using VeltEngine;

namespace Client.Tests;

public sealed class PictureTests(RunningGame game) : ViewStage(game)
{
    const string Crate = "samples/crate", Panel = "ui/parts/panel";

    static readonly Color red = new(1, 0, 0), green = new(0, 1, 0);

    [Fact]
    public void The_last_picture_that_was_asked_for_shows()
    {
        var image = Add<ZImage>();
        image.SetImage(Crate);
        // Whether the sprite is there at once is left open; the image must be enabled exactly when
        // it has one.
        Assert.Equal((bool)image.Sprite, image.Enabled);
        image.SetImage(Panel);
        Until(() => Shows("panel"));
        Assert.True(image.Enabled);

        // The old one stays until the next is there, and an empty address changes nothing.
        image.SetImage(Crate);
        image.SetImage("");
        Assert.True(image.Sprite);
        Until(() => Shows("crate"));

        bool Shows(string name) => image.Sprite?.Name.EndsWith(name) == true;
    }

    [Fact]
    public void Clearing_ends_the_load_and_brings_back_the_authored_picture()
    {
        var own = new Sprite();
        var image = Add<ZImage>(null, "image", ("sprite_", own));
        image.SetImage(Crate);
        image.ClearAll();
        for (var i = 0; i < 20; i++)
            EngineHost.Step(0.02f);
        Assert.Same(own, image.Sprite);
    }

    [Fact]
    public void A_tint_set_while_a_picture_loads_shows_with_it()
    {
        var image = Add<ZImageTarget>(null, "image", ("needAutoSize_", true), ("designSize_", new Vector2(100, 20)));
        image.SetImage(Crate);
        image.SetColor(red);
        // Without a sprite the tint is held back by alpha 0, so no plain red box shows during the
        // load.
        Assert.Equal(image.Sprite ? 1 : 0, image.color.A);
        Until(() => image.Sprite);
        Assert.Equal(red, image.color);
        Assert.Equal(new Vector2(20, 20), image.RectTransform.Rect.Size);
        // An empty address takes it away, and whatever is on its way.
        image.SetImage(Panel);
        // Unlike ZImage above, which keeps its picture on an empty address, ZImageTarget drops it
        // and keeps the colour.
        image.SetImage("");
        for (var i = 0; i < 20; i++)
            EngineHost.Step(0.02f);
        Assert.Equal((null, red), (image.Sprite, image.color));
    }

    [Theory]
    [InlineData("#FF000080", true)]
    [InlineData("FF0000", false)]
    public void Colours_are_read_as_in_pages(string text, bool isColor)
    {
        var image = Add<ZImage>();
        image.color = green;
        image.SetColorByHex(text);
        // The last two digits are alpha: 80 in hex is 128, hence 128 / 255. Without the # the text
        // is refused and green stays.
        Assert.Equal(isColor ? new Color(1, 0, 0, 128 / 255f) : green, image.color);
    }
}
