/*
 * Checks how presses, clicks, drags and scrolls travel between overlapping objects, and the sums
 * of ZDragTool. Listen places an image whose events are written to the shared list heard as
 * "name.event"; Heard returns that record and empties it, so each check covers only what happened
 * since the last. The canvas is centred at (200, 150) on the screen, which turns an object's x of
 * -60 into 140.
 */
using Engine.Tests;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

public sealed class PointerTests : WidgetStage
{
    readonly List<string> heard = [];

    /// <summary>
    /// The name goes into each entry, so several listeners can share one list and their order can
    /// still be read.
    /// </summary>
    ZEventTriggerListener Listen(Scenode parent, string name, float x = 0)
    {
        var listener = Add<Image>(parent, name, x).Scenode.AddComponent<ZEventTriggerListener>();
        foreach (var (what, e) in new[] { ("click", listener.onClick), ("down", listener.onDown), ("up", listener.onUp), ("begin", listener.onBeginDrag), ("drag", listener.onDrag), ("end", listener.onEndDrag) })
            e.AddListener((_, _) => heard.Add($"{name}.{what}"));
        return listener;
    }

    string Heard()
    {
        var all = string.Join(' ', heard);
        heard.Clear();
        return all;
    }

    [Fact]
    public void An_overlay_hands_presses_clicks_and_drags_to_what_lies_below()
    {
        Listen(canvas, "left", -60);
        Listen(canvas, "right", 60);
        foreach (var layer in new[] { "lower", "upper" })
        {
            // Both overlays cover the whole canvas and each has a child lying on it, so a press
            // meets a decoration first and has to pass two layers to reach the listener.
            var overlay = Add<Image>(canvas, layer, w: 400, h: 300).Scenode;
            overlay.AddComponent<EventPenetration>();
            Add<Image>(overlay, "decoration", w: 400, h: 300);
        }
        UiDriver.MoveTo(new(140, 150));
        UiDriver.Press();
        UiDriver.Release();
        Assert.Equal("left.down left.up left.click", Heard());

        // The next press finds its own object, and keeps it.
        UiDriver.MoveTo(new(260, 150));
        // Takes the pointer from 260 to 140, right over "left", and still "right" alone hears of
        // the drag and the release.
        UiDriver.Drag(new(-120, 0), 2);
        Assert.Equal("right.down right.begin right.drag right.drag right.up right.end", Heard());
    }

    [Fact]
    public void A_click_never_comes_back_to_who_hands_it_on()
    {
        var button = Listen(canvas, "button");
        var lower = Add<Image>(canvas, "lower", w: 400, h: 300).Scenode;
        lower.AddComponent<ClickEventPenetration>();
        var upper = Add<Image>(canvas, "upper", w: 400, h: 300).Scenode.AddComponent<EventPenetration>();
        var passed = 0;
        // Counts how often the upper layer is told. With two layers that both hand clicks on, one
        // click must count once and not go round between them.
        upper.AddListener(() => passed++);
        UiDriver.MoveTo(new(200, 150));
        UiDriver.Press();
        UiDriver.Release();
        Assert.Contains("button.click", Heard());
        Assert.Equal(1, passed);

        // PenetrationGo names the object that the click is meant for. "elsewhere" lies 150 to the
        // side of the pointer, so nothing is heard and the counter stays at 1; with the button
        // named, the click arrives again.
        upper.PenetrationGo = Add<Image>(canvas, "elsewhere", 150).Scenode;
        UiDriver.Press();
        UiDriver.Release();
        Assert.Equal(("", 1), (Heard(), passed));
        upper.PenetrationGo = button.Scenode;
        UiDriver.Press();
        UiDriver.Release();
        Assert.Contains("button.click", Heard());
    }

    [Fact]
    public void A_drag_scrolls_the_list_around_it_and_ends_when_the_window_is_left()
    {
        var list = Add<Image>(canvas, "list", w: 200, h: 100).Scenode.AddComponent<ScrollRect>();
        list.Content = Add<RectTransform>(list.Scenode, "content", w: 200, h: 500);
        // Unrestricted, so that no limit pulls the content back and its position can be compared
        // exactly.
        list.MovementType = MovementType.Unrestricted;
        var row = Listen(list.Content.Scenode, "row");
        // The row passes its own transform, not the list; the scrolling checked below shows that
        // the list around it is found from there.
        row.SetScrollRect(row.Transform);
        UiDriver.MoveTo(new(200, 150));
        // The button stays down, so the drag is still open when the window loses its focus.
        UiDriver.Drag(new(0, 40), 2, release: false);
        Assert.Equal("row.down row.begin row.drag row.drag", Heard());
        // The pointer moves 40 in two steps of 20, and the list has moved by one of them.
        Assert.Equal(20, list.Content.AnchoredPosition.Y);

        Input.Push(new InputEvent(InputKind.FocusLost, 0, 0, 0, 0));
        Frames(2);
        // The release may be told before or after the end of the drag, so it is cut out on either
        // side.
        Assert.Equal("row.end", Heard().Replace("row.up ", "").Replace(" row.up", ""));

        // A row that is used again may lie in another list.
        row.UnInit();
        row.Init();
        var at = list.Content.AnchoredPosition;
        // After UnInit and Init the row no longer knows its old list, so scrolling over it must
        // leave that list where it is.
        row.OnScroll(new PointerEventData(null) { ScrollDelta = new(0, 5) });
        Assert.Equal(at, list.Content.AnchoredPosition);
    }

    [Fact]
    public void A_handle_scales_and_turns()
    {
        var tool = Make<ZDragTool>(canvas, "tool");
        tool.UnOriDir(VeltEngine.Screen.Width / 2f, VeltEngine.Screen.Height / 2f, 300, 0);
        Assert.Equal(2.683f, tool.ComputeScale(0, 0, 200, 100, 1, 2), 3);
        Assert.Equal(2, tool.ComputeScale(0, 0, 200, 100, 1), 3);   // it was held back
        tool.ClearAll();
        tool.ComputeScaleXY(-100, 0, 200, 100);
        Assert.Equal(new Vector2(0, 2), tool.ComputeScaleXY(100, -100, 200, 100));
        Assert.Equal(90, tool.ComputeRotate().Z, 3);
        // Both results keep the 2 to 1 shape of the 100 by 50 that goes in: one is twice its size,
        // the other half.
        Assert.Equal(new Vector2(200, 100), tool.GetNewDelta(100, 50, 100, 150));
        Assert.Equal(new Vector2(50, 25), tool.GetNewDelta(100, 50, 100, -80));
    }
}
