/*
 * Tests two round controls with a simulated pointer: a joystick that reports direction and
 * strength while it is held, and a wheel that reports which sector was pressed, if one was.
 */
using Engine.Tests;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

public sealed class StickTests : WidgetStage
{
    /// <summary>The knob goes 100 units at most, and the script hears the direction and how far of that it is.</summary>
    [Theory]
    [InlineData(50, 0, 1, 0, 0.5f)]
    [InlineData(150, 0, 1, 0, 1)]
    [InlineData(0, -80, 0, -1, 0.8f)]
    public void A_stick_tells_how_it_is_held(float x, float y, float across, float up, float share)
    {
        var frame = Add<Image>(canvas, "frame", w: 400, h: 200);
        var knob = Add<RectTransform>(frame.Scenode, "knob");
        var stick = Put<ZUIJoystick>(frame.Scenode, ("backgroundRect_", frame.RectTransform), ("knobRect_", knob), ("CustomJoystickRange", 100f));
        var (told, begun) = (default(Vector4), 0);
        stick.OnDragEvent.AddListener(held => told = held);
        stick.OnBeginDragEvent.AddListener(() => begun++);

        UiDriver.MoveTo(UiDriver.MiddleOf(frame));
        // The pointer stays down, because the following frames have to see a stick that is still
        // held.
        UiDriver.Drag(new(x, y), release: false);
        Frames(2);
        Assert.True(begun > 0);
        // X and Y hold the direction, Z the share of the range of 100. A drag of 150 is cut to
        // share 1 with the knob at 100; one of 80 downwards gives 0.8 and 80.
        foreach (var (expected, actual) in new[] { (across, told.X), (up, told.Y), (share, told.Z), (share * 100, knob.AnchoredPosition.Length) })
            Assert.Equal(expected, actual, 0.01f);

        // A view that closes meanwhile lets go.
        frame.Scenode.SetActive(false);
        frame.Scenode.SetActive(true);
        // Cleared after reopening, so that a value told from here on would show; the pointer is
        // still pressed.
        told = default;
        Frames(2);
        Assert.Equal((default, default), (told, knob.AnchoredPosition));
        UiDriver.Release();
    }

    /// <summary>Sectors count from the top to the right; the middle is empty.</summary>
    [Theory]
    [InlineData(50, 87, true, 1)]
    [InlineData(-98, -17, true, 6)]
    [InlineData(0, 20, false, 0)]
    public void A_wheel_tells_the_sector_that_was_chosen(float x, float y, bool isOne, int sector)
    {
        // Within 60 units of the middle nothing is chosen, as for (0, 20). The point (50, 87) lies
        // about 30 degrees clockwise from the top and gives 1; (-98, -17) lies at about 260
        // degrees and gives 6.
        var disc = Put<ZWheelDisc>(Add<RectTransform>(canvas, "disc").Scenode, ("EmptyRadius", 60f));
        var chosen = (false, -1);
        disc.OnWheelDiscSelected = (isChosen, area) => chosen = (isChosen, area);
        UiDriver.MoveTo(UiDriver.MiddleOf(disc) + new Vector2(x, y));
        UiDriver.Press();
        UiDriver.Release();
        Assert.Equal((isOne, sector), chosen);
    }
}
