/*
 * Sends raw input events to the headless canvas of UiStage and checks how presses, hovering and
 * the wheel reach the objects under the pointer. Push decides which events share a frame, which
 * UiDriver cannot do, as it steps after every press and release. The other two tests use UiDriver
 * for the pointer and the wheel.
 */
using VeltEngine;
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Engine.Tests;

public class UiPointerTests : UiStage
{
    /// <summary>
    /// Queues all events before a single step, so they arrive within one frame. Each lies at 200,
    /// 150, the middle of the canvas, where Add puts things by default.
    /// </summary>
    static void Push(params ReadOnlySpan<(InputKind Kind, int Code)> events)
    {
        foreach (var (kind, code) in events)
            Input.Push(new InputEvent(kind, 0, code, 200, 150));
        EngineHost.Step(0.02f);
    }

    /// <summary>
    /// An entry of (default, 0) sends nothing but ends a frame. The last number is the clicks
    /// expected.
    /// </summary>
    public static TheoryData<string, (InputKind Kind, int Code)[], int> Presses => new()
    {
        { "within one frame", [(InputKind.MouseDown, 0), (InputKind.MouseUp, 0)], 1 },
        { "let go and pressed again within a frame", [(InputKind.MouseDown, 0), (default, 0), (InputKind.MouseUp, 0), (InputKind.MouseDown, 0), (default, 0), (InputKind.MouseUp, 0)], 2 },
        { "the window loses the focus", [(InputKind.MouseDown, 0), (default, 0), (InputKind.FocusLost, 0)], 0 },
        { "a tap within one frame", [(InputKind.FingerDown, 7), (InputKind.FingerUp, 7)], 1 },
        { "a cancelled touch", [(InputKind.FingerDown, 7), (default, 0), (InputKind.FingerCancel, 7)], 0 },
        { "the right button", [(InputKind.MouseDown, 1), (default, 0), (InputKind.MouseUp, 1)], 0 },
    };

    [Theory]
    [MemberData(nameof(Presses))]
    public void A_press_clicks_once_when_it_ends_on_the_button(string what, (InputKind Kind, int Code)[] events, int expected)
    {
        var button = Add<Image>(canvas, what).Scenode.AddComponent<Button>();
        var clicks = 0;
        button.OnClick.AddListener(() => clicks++);
        UiDriver.MoveTo(new Vector2(200, 150));
        var frame = new List<(InputKind, int)>();
        // The marker added at the end flushes the last frame. The second case becomes three
        // frames, down, then up and down, then up, and gives two clicks.
        foreach (var e in events.Append((default, 0)))
            if (e == default((InputKind, int)))
            {
                Push([.. frame]);
                frame.Clear();
            }
            else
                frame.Add(e);
        EngineHost.Step(0.02f);
        Assert.Equal(expected, clicks);
    }

    /// <summary>
    /// Enters less exits: 1 while the pointer is over it, 0 when calls are balanced, and below 0 if
    /// an exit came twice.
    /// </summary>
    sealed class Hover : UIBehaviour, IPointerEnterHandler, IPointerExitHandler
    {
        public int Over;
        public void OnPointerEnter(PointerEventData d) => Over++;
        public void OnPointerExit(PointerEventData d) => Over--;
    }

    [Fact]
    public void Those_above_a_destroyed_object_are_left_once_the_pointer_goes()
    {
        var panel = Add<Image>(canvas, "panel");
        var hover = panel.Scenode.AddComponent<Hover>();
        // Lies over the panel with the same size, so the panel is entered through its child.
        var label = Add<Image>(panel.Scenode, "label");
        EngineHost.Step(0.02f);
        UiDriver.MoveTo(new Vector2(200, 150));
        Assert.Equal(1, hover.Over);
        // The object under the pointer goes while the pointer rests on it; the panel must still
        // get its one exit when the pointer moves off.
        VeltObject.Destroy(label.Scenode);
        EngineHost.Step(0.02f);
        UiDriver.MoveTo(new Vector2(5, 5));
        Assert.Equal(0, hover.Over);
    }

    [Fact]
    public void The_wheel_leads_on_in_a_horizontal_list_too()
    {
        var scroll = Add<Image>(canvas, "scroll", w: 200, h: 200).Scenode.AddComponent<ScrollRect>();
        scroll.Content = Add<RectTransform>(scroll.Scenode, "content", w: 900, h: 200);
        (scroll.Vertical, scroll.MovementType) = (false, MovementType.Unrestricted);
        UiDriver.MoveTo(new Vector2(200, 150));
        UiDriver.Wheel(0, -1);
        Assert.True(scroll.Content.AnchoredPosition.X < 0);
    }
}
