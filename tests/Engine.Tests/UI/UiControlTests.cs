/*
 * Drives toggles, scroll views and scroll bars through UiDriver and checks their values together
 * with the events they send. Most tests build on AddScroll, which makes a view of 200 by 200 over
 * taller content and leaves the pointer in its middle, ready for a drag or the wheel. Its content
 * hangs from the top edge, so position 0 is the top and larger values show what lies further down.
 * Frames last 0.02 seconds, and 50 of them make the second that movements get to settle.
 */
using VeltEngine;
using VeltEngine.UI;

namespace Engine.Tests;

public class UiControlTests : UiStage
{
    [Fact]
    public void One_toggle_of_a_group_is_on_and_the_old_one_tells_first()
    {
        var group = canvas.AddComponent<ToggleGroup>();
        var told = new List<string>();
        var toggles = Enumerable.Range(0, 3).Select(i =>
        {
            var toggle = Add<Image>(canvas, $"{i}", y: i * 60).Scenode.AddComponent<Toggle>();
            toggle.Group = group;
            toggle.OnValueChanged.AddListener(on => told.Add($"{i}{(on ? "on" : "off")}"));
            return toggle;
        }).ToArray();
        // The group may not be empty, so this frame switches the first toggle on, which is where
        // 0on comes from before any click.
        EngineHost.Step(0.02f);
        UiDriver.Click(toggles[1]);
        UiDriver.Click(toggles[1]);   // the last one stays on
        Assert.Equal(["0on", "0off", "1on"], told);

        told.Clear();
        group.AllowSwitchOff = true;
        UiDriver.Click(toggles[1]);
        toggles[2].SetIsOnWithoutNotify(true);
        // Out of the group, toggle 2 is no longer switched off when toggle 0 goes on; it was set
        // without notice, so it adds nothing to the list.
        toggles[2].Group = null;
        UiDriver.Click(toggles[0]);
        Assert.Equal(["1off", "0on"], told);
        Assert.True(toggles[2].IsOn);
    }

    sealed class Scrolled : ScrollRect
    {
        /// <summary>
        /// Counts the moves that pass through the overridable method, to tell them from moves that
        /// set the content directly.
        /// </summary>
        public int Moves;
        protected override void SetContentAnchoredPosition(Vector2 p)
        {
            Moves++;
            base.SetContentAnchoredPosition(p);
        }
    }

    Scrolled AddScroll(float contentHeight = 500)
    {
        var scroll = Add<Image>(canvas, "scroll", w: 200, h: 200).Scenode.AddComponent<Scrolled>();
        scroll.Content = Add<RectTransform>(scroll.Scenode, "content");
        (scroll.Content.AnchorMin, scroll.Content.AnchorMax, scroll.Content.Pivot) = (new Vector2(0, 1), new Vector2(1, 1), new Vector2(0.5f, 1));
        (scroll.Content.AnchoredPosition, scroll.Content.SizeDelta, scroll.Horizontal) = (default, new Vector2(0, contentHeight), false);
        UiDriver.MoveTo(new Vector2(200, 150));
        return scroll;
    }

    [Theory]   // the content starts at its top; a drag of 80 units after the frame that starts it
    [InlineData(MovementType.Clamped, 80, 80, 80)]
    [InlineData(MovementType.Clamped, -80, 0, 0)]
    [InlineData(MovementType.Elastic, -80, -36.07f, 0)]     // stretched like rubber, then it comes back
    [InlineData(MovementType.Unrestricted, -80, -80, -80)]
    public void Drags_scroll_up_to_the_edges(MovementType movement, float dragged, float during, float after)
    {
        var scroll = AddScroll();
        (scroll.MovementType, scroll.Inertia) = (movement, false);
        // A quarter of the way is used up by starting the drag, so 4/3 is asked for: 106.67 leaves
        // 80. The 30 sideways must have no effect, since Horizontal is off.
        UiDriver.Drag(new Vector2(30, dragged / 3 * 4), release: false);
        Assert.Equal(during, scroll.Content!.AnchoredPosition.Y, 0.6f);
        UiDriver.Release();
        for (var i = 0; i < 50; i++)
            EngineHost.Step(0.02f);
        Assert.Equal((0f, after), (scroll.Content.AnchoredPosition.X, MathF.Round(scroll.Content.AnchoredPosition.Y)));
    }

    [Fact]
    public void A_flick_goes_on_and_slows_down()
    {
        var scroll = AddScroll(5000);
        scroll.Velocity = new Vector2(0, 1000);
        for (var i = 0; i < 50; i++)
            EngineHost.Step(0.02f);
        // In one second the speed falls from 1000 to 135, about 0.96 of it being kept per frame.
        // The steps shrink from about 19 units to 2.7 and add up to some 423, far from the end of
        // the content at 4800.
        Assert.Equal((135f, 0f), (MathF.Round(scroll.Velocity.Y), scroll.Velocity.X));
        Assert.InRange(scroll.Content!.AnchoredPosition.Y, 420, 440);   // the sum of a second's steps
        UiDriver.Press();
        Assert.Equal(default, scroll.Velocity);
    }

    [Fact]
    public void Wheel_bars_and_positions_agree()
    {
        var scroll = AddScroll();
        var bar = Add<Image>(canvas, "bar", x: 110, w: 10, h: 200).Scenode.AddComponent<Scrollbar>();
        bar.Direction = SliderDirection.BottomToTop;
        bar.HandleRect = Add<Image>(bar.Scenode, "handle", w: 0, h: 0).RectTransform;
        (scroll.VerticalBar, scroll.VerticalBarVisibility) = (bar, ScrollbarVisibility.AutoHide);
        var told = new List<float>();
        scroll.OnValueChanged.AddListener(p => told.Add(p.Y));
        EngineHost.Step(0.02f);
        // 200 of 500 units are in view, so the size is 0.4 and the handle takes 80 of the bar's
        // 200. The bar runs from bottom to top, which makes 1 the start.
        Assert.Equal((1f, 0.4f, 80f), (bar.Value, bar.Size, MathF.Round(bar.HandleRect.Rect.Height)));

        scroll.Moves = 0;
        UiDriver.Wheel(0, -1.5f);
        // The content can move by 300, so 60 down leaves 1 - 60 / 300 = 0.8.
        Assert.Equal((60f, 0.8f), (scroll.Content!.AnchoredPosition.Y, bar.Value));
        Assert.Equal((true, 0.8f), (scroll.Moves > 0, told[^1]));

        scroll.Moves = 0;
        scroll.VerticalNormalizedPosition = 0.5f;   // moves the content directly
        Assert.Equal((150f, 0), (scroll.Content.AnchoredPosition.Y, scroll.Moves));
        // The handle follows the new position in this frame; its middle is only then the right
        // place to grab it.
        EngineHost.Step(0.02f);
        UiDriver.MoveTo(UiDriver.MiddleOf(bar.HandleRect));
        UiDriver.Drag(new Vector2(0, -60));         // half of what the handle can go
        Assert.Equal((0f, 300f), (bar.Value, MathF.Round(scroll.Content.AnchoredPosition.Y)));

        // Content of 150 fits into the view of 200, so there is nothing to scroll and the bar's
        // node is switched off.
        scroll.Content.SizeDelta = new Vector2(0, 150);
        EngineHost.Step(0.02f);
        Assert.False(bar.Scenode.ActiveSelf);
    }
}
