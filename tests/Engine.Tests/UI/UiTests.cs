/*
 * Checks the interface on the headless canvas of UiStage by the numbers it gives back: rectangles,
 * hits, order of events, values, vertices and batches. Tests build objects with Add, act through
 * UiDriver or by setting properties, and step the engine where a result needs a frame to come
 * about. HitsAt steps by itself before it looks. Recorder and Dragged write into one static log,
 * which has to be cleared before its lines are compared.
 */
using VeltEngine;
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Engine.Tests;

public class UiTests : UiStage
{
    /// <summary>
    /// In the third row the anchors span the full width at the top edge. Width is 400 + 0 from x 5,
    /// so 5 to 405; the pivot is the top, 5 below 300, so with a height of 40 it reaches from 255
    /// to 295. In the second, a negative size leaves a margin: 400 - 20 = 380.
    /// </summary>
    [Theory]   // parent 400 x 300; anchors, pivot, position and size give corners measured from the parent's lower left
    [InlineData(0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 10, 20, 100, 50, 160, 145, 260, 195)]
    [InlineData(0, 0, 1, 1, 0.5f, 0.5f, 0, 0, -20, -10, 10, 5, 390, 295)]
    [InlineData(0, 1, 1, 1, 0, 1, 5, -5, 0, 40, 5, 255, 405, 295)]
    [InlineData(0.25f, 0.5f, 0.75f, 0.5f, 1, 0, 0, 0, 0, 30, 100, 150, 300, 180)]
    public void Rectangles_follow_anchors_pivot_and_size(float minX, float minY, float maxX, float maxY, float pivotX, float pivotY, float x, float y, float w, float h,
        float left, float bottom, float right, float top)
    {
        var rect = Add<Image>(canvas, "rect").RectTransform;
        rect.AnchorMin = new Vector2(minX, minY);
        rect.AnchorMax = new Vector2(maxX, maxY);
        rect.Pivot = new Vector2(pivotX, pivotY);
        rect.AnchoredPosition = new Vector2(x, y);
        rect.SizeDelta = new Vector2(w, h);
        var corners = new Vector3[4];
        rect.GetWorldCorners(corners);
        // Corners 0 and 2 are lower left and upper right, which together fix the rectangle.
        Assert.Equal((new Vector3(left, bottom), new Vector3(right, top)), (corners[0], corners[2]));
        // Offsets run from the anchors to the edges. In the first row the left one is 10 - 100 *
        // 0.5 = -40 and the top one 20 + 50 * 0.5 = 45.
        Assert.Equal((rect.OffsetMin.X, rect.OffsetMax.Y), (x - w * pivotX, y + h * (1 - pivotY)));

        // The local position is the anchored one seen from the parent's pivot.
        var before = rect.AnchoredPosition;
        rect.LocalPosition += new Vector3(7, 0, 0);
        Assert.Equal(before + new Vector2(7, 0), rect.AnchoredPosition);

        // A copy below another parent keeps its settings and takes its size from there.
        var half = Add<Image>(canvas, "half", w: 200, h: 300);
        // The new parent is 200 wide, so the second row, stretched with -20, becomes 180 wide,
        // while the first, with both anchors at one point, stays at 100.
        var copy = VeltObject.Instantiate(rect.Scenode, half.Transform).GetComponent<RectTransform>()!;
        Assert.Equal((rect.AnchoredPosition, w + 200 * (maxX - minX)), (copy.AnchoredPosition, copy.Rect.Width));
    }

    /// <summary>Views are made before they get their place, and lists in them lay themselves out at once.</summary>
    [Fact]
    public void A_canvas_that_stood_alone_for_a_while_fills_its_place()
    {
        var view = new Scenode("view").AddComponent<Canvas>();
        var rect = (RectTransform)view.Transform;
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) = (Vector2.Zero, Vector2.One, new(-20, 0));
        // Without a parent the canvas takes the size of the screen, whatever its anchors and size
        // say.
        Canvas.ForceUpdateCanvases();
        Assert.Equal(Screen.Width, rect.Rect.Width);
        // The screen size must not have been written into the settings: below the parent the
        // anchors and the -20 count again and give 400 - 20 = 380.
        rect.SetParent(canvas.Transform, false);
        Assert.Equal((((RectTransform)canvas.Transform).Rect.Width - 20, Vector2.One, Vector2.Zero), (rect.Rect.Width, rect.AnchorMax, rect.AnchoredPosition));
    }

    [Fact]
    public void A_plain_object_keeps_its_place_when_it_becomes_a_rectangle()
    {
        var (parent, node, child) = (new Scenode("parent"), new Scenode("node"), new Scenode("child"));
        node.Transform.SetParent(parent.Transform);
        child.Transform.SetParent(node.Transform);
        node.Transform.LocalPosition = new Vector3(1, 2, 3);
        var old = node.Transform;
        // A picture needs a rectangle, so the plain transform is replaced by a new one that takes
        // over position, parent and children.
        node.AddComponent<Image>();
        // The variable still holds the old object; it compares equal to null because the replaced
        // transform is destroyed. Code that keeps a transform across such a change has to fetch it
        // again.
        Assert.True(old == null);
        Assert.Equal((new Vector3(1, 2, 3), new Vector2(1, 2), 100f), (node.Transform.LocalPosition, ((RectTransform)node.Transform).AnchoredPosition, ((RectTransform)node.Transform).Rect.Width));
        Assert.Same(node.Transform, child.Transform.Parent);
    }

    [Theory]
    [InlineData(0, 800, 600, 2, 200)]     // width rules
    [InlineData(1, 400, 600, 2, 200)]     // height rules
    public void Canvases_scale_with_the_screen(float match, int width, int height, float factor, float rectWidth)
    {
        var scaler = canvas.AddComponent<CanvasScaler>();
        (scaler.Mode, scaler.ReferenceResolution, scaler.MatchWidthOrHeight) = (ScaleMode.ScaleWithScreenSize, new Vector2(400, 300), match);
        Screen.SetResolution(width, height, false);
        EngineHost.Step(0.02f);
        // By width, 800 / 400 gives factor 2 and 800 / 2 = 400 units. By height, 600 / 300 also
        // gives 2, but the width is 400 / 2 = 200 units. The doubling for match 0 turns the 200 of
        // the data into that 400.
        Assert.Equal((factor, rectWidth * (match == 0 ? 2 : 1)), (canvas.GetComponent<Canvas>()!.ScaleFactor, canvas.GetComponent<RectTransform>()!.Rect.Width));
    }

    [Fact]
    public void A_button_answers_clicks_that_reach_it()
    {
        var button = Add<Image>(canvas, "button").Scenode.AddComponent<Button>();
        // Lies in front of the button's middle, so the click hits the label first and has to find
        // its way up to the button.
        Add<Image>(button.Scenode, "label", w: 50, h: 20);
        var clicks = 0;
        button.OnClick.AddListener(() => clicks++);
        UiDriver.Click(button);
        Assert.Equal(1, clicks);

        UiDriver.MoveTo(UiDriver.MiddleOf(button));
        // The click selected the button, and that shows even while the pointer is over it.
        Assert.Equal(SelectionState.Selected, button.State);
        UiDriver.Press();
        Assert.Equal(SelectionState.Pressed, button.State);
        UiDriver.MoveTo(new Vector2(5, 5));
        UiDriver.Release();
        Assert.Equal(1, clicks);   // released elsewhere

        button.Interactable = false;
        // Click also asserts that the button is what the pointer hits, so a button that is
        // switched off must still block what lies behind it.
        UiDriver.Click(button);
        // Switched on again, so that only the group on the canvas can hold back the next click.
        button.Interactable = true;
        canvas.AddComponent<CanvasGroup>().Interactable = false;
        UiDriver.Click(button);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Hits_go_to_the_front_through_whatever_does_not_block()
    {
        var back = Add<Image>(canvas, "back");
        // Shifted by 20 it covers x 170 to 270 and the other 150 to 250, so the point at 200 lies
        // in both.
        var front = Add<Image>(canvas, "front", x: 20);
        static string Top() => HitsAt(200, 150);
        Assert.Equal("front back", Top());
        front.Transform.SetAsFirstSibling();
        Assert.Equal("back front", Top());
        front.RaycastTarget = false;
        Assert.Equal("back", Top());
        front.RaycastTarget = true;
        // The first way of letting hits through is undone above, so this tests the group alone.
        front.Scenode.AddComponent<CanvasGroup>().BlocksRaycasts = false;
        Assert.Equal("back", Top());
        back.RectTransform.AnchoredPosition = new Vector2(500, 0);
        front.Scenode.SetActive(false);
        Assert.Equal("", Top());

        // A canvas with an order of its own lies over its siblings; without a raycaster it is looked through.
        back.RectTransform.AnchoredPosition = default;
        back.Transform.SetAsFirstSibling();
        // A child of the rearmost picture, so that only its sorting order can bring it to the
        // front.
        var over = Add<Canvas>(back.Scenode, "over");
        (over.OverrideSorting, over.SortingOrder) = (true, 10);
        Add<Image>(over.Scenode, "sign");
        Add<Image>(canvas, "later");
        // The sign is missing from the hits although it is drawn in front, as its canvas has no
        // raycaster yet.
        Assert.Equal("later back", Top());
        over.Scenode.AddComponent<GraphicRaycaster>();
        Assert.Equal("sign later back", Top());
        over.Enabled = false;
        Assert.Equal("later back", Top());
    }

    sealed class Recorder : UIBehaviour, IPointerEnterHandler, IPointerExitHandler, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler
    {
        /// <summary>
        /// Shared by all recorders and by Dragged, so that calls to different objects stand in one
        /// order.
        /// </summary>
        public static readonly List<string> Log = [];
        public void OnPointerEnter(PointerEventData d) => Log.Add($"{Name} enter");
        public void OnPointerExit(PointerEventData d) => Log.Add($"{Name} exit");
        public void OnPointerDown(PointerEventData d) => Log.Add($"{Name} down");
        public void OnPointerUp(PointerEventData d) => Log.Add($"{Name} up");
        public void OnPointerClick(PointerEventData d) => Log.Add($"{Name} click");
    }

    /// <summary>
    /// Takes no clicks or presses itself; it stands for a list that a drag on one of its items
    /// belongs to.
    /// </summary>
    sealed class Dragged : UIBehaviour, IInitializePotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IDropHandler
    {
        public void OnInitializePotentialDrag(PointerEventData d) => Recorder.Log.Add($"{Name} ready");
        public void OnBeginDrag(PointerEventData d) => Recorder.Log.Add($"{Name} begin");
        public void OnDrag(PointerEventData d) => Recorder.Log.Add($"{Name} drag");
        public void OnEndDrag(PointerEventData d) => Recorder.Log.Add($"{Name} end");
        public void OnDrop(PointerEventData d) => Recorder.Log.Add($"{Name} drop");
    }

    /// <summary>
    /// The drag threshold lies between 5 and 20. Once it is passed, the item gets its release
    /// without a click, before the list's first drag call. At the end the list gets the drop before
    /// the end of the drag.
    /// </summary>
    [Theory]
    [InlineData(0, "list enter, item enter, item down, list ready, item up, item click")]
    [InlineData(5, "list enter, item enter, item down, list ready, item up, item click")]                        // below the threshold
    [InlineData(20, "list enter, item enter, item down, list ready, list begin, item up, list drag, list drop, list end")]   // the list takes the press over
    public void Presses_drags_and_releases_call_in_order(float moved, string expected)
    {
        var list = Add<Image>(canvas, "list", w: 300, h: 200);
        list.Scenode.AddComponent<Dragged>();
        list.Scenode.AddComponent<Recorder>();
        var item = Add<Image>(list.Scenode, "item");
        item.Scenode.AddComponent<Recorder>();
        EngineHost.Step(0.02f);
        // Clears what building the scene or an earlier case left in the static log.
        Recorder.Log.Clear();
        var start = UiDriver.MiddleOf(item);
        UiDriver.MoveTo(start);
        // Enter events come from the inside out.
        Assert.Equal(["item enter", "list enter"], Recorder.Log);
        // Turned round in place, so that the expected strings can start from the outer object.
        Recorder.Log.Reverse();
        UiDriver.Press();
        if (moved > 0)
            UiDriver.MoveTo(start + new Vector2(moved, 0));
        UiDriver.Release();
        // The list has a recorder too; its own presses and releases are left out of the
        // comparison.
        Assert.Equal(expected, string.Join(", ", Recorder.Log.Where(line => line != "list down" && line != "list up")));
    }

    /// <summary>
    /// The slider is 200 wide for 0 to 10, so a whole number takes 20 units. At -60 from the middle
    /// it stands at 40 / 20 = 2; at -58 it is 2.1, rounded to 2 again and not told; at +40 it is 7.
    /// </summary>
    [Fact]
    public void A_slider_follows_the_pointer_and_tells_changes_only()
    {
        var slider = Add<Image>(canvas, "slider", w: 200, h: 20).Scenode.AddComponent<Slider>();
        slider.FillRect = Add<Image>(slider.Scenode, "fill", w: 0, h: 0).RectTransform;
        (slider.MaxValue, slider.WholeNumbers) = (10, true);
        var told = new List<float>();
        slider.OnValueChanged.AddListener(told.Add);
        EngineHost.Step(0.02f);
        var middle = UiDriver.MiddleOf(slider);
        UiDriver.MoveTo(middle + new Vector2(-60, 0));
        UiDriver.Press();
        UiDriver.MoveTo(middle + new Vector2(-58, 0));
        UiDriver.MoveTo(middle + new Vector2(40, 0));
        UiDriver.Release();
        // Changes value and fill without telling, so 5 is missing from the list while the fill is
        // half of 200.
        slider.SetValueWithoutNotify(5);
        Assert.Equal([2, 7], told);
        Assert.Equal((5f, 100f), (slider.Value, slider.FillRect.Rect.Width));
    }

    [Fact]
    public void A_picture_that_was_resized_while_it_was_hidden_shows_with_its_new_size()
    {
        var image = Add<Image>(canvas, "image", w: 100);
        EngineHost.Step(0.02f);
        image.Scenode.SetActive(false);
        image.RectTransform.SizeDelta = new Vector2(200, 50);
        EngineHost.Step(0.02f);
        image.Scenode.SetActive(true);
        EngineHost.Step(0.02f);
        // Two vertices on each side, 100 from the pivot in the middle. A mesh kept from before
        // would give 50.
        Assert.Equal([-100, -100, 100, 100], image.Renderer.Mesh.Vertices.ToArray().Select(vertex => vertex.Position.X).Order());
    }

    [Fact]
    public void Group_alpha_reaches_the_picture_and_fades_keep_the_colour()
    {
        var image = Add<Image>(canvas, "image");
        image.color = new Color(1, 0, 0);
        var group = canvas.AddComponent<CanvasGroup>();
        group.Alpha = 0.5f;
        // The fade runs for 0.1 seconds, so the two steps of 0.05 stop it halfway and at its end.
        image.CrossFadeAlpha(0, 0.1f, ignoreTimeScale: true);
        EngineHost.Step(0.05f);
        // Fade and group are held apart: the renderer's own alpha has the fade, the inherited one
        // the group. Each is 0.5 here, not their product.
        Assert.Equal((0.5f, 0.5f), (MathF.Round(image.Renderer.GetColor().A, 3), image.Renderer.GetInheritedAlpha()));
        EngineHost.Step(0.05f);
        Assert.Equal((0f, new Color(1, 0, 0)), (image.Renderer.GetColor().A, image.color));
        // What has faded out completely is not drawn and so belongs to no batch.
        Assert.Equal(-1, canvas.GetComponent<Canvas>()!.Batches.BatchOf(image));
    }

    [Fact]
    public void An_idle_interface_allocates_nothing()
    {
        Add<Image>(canvas, "button").Scenode.AddComponent<Button>();
        UiDriver.MoveTo(new Vector2(200, 150));
        // The first frames may still build meshes and layouts; they pass before anything is
        // measured.
        for (var i = 0; i < 10; i++)
            EngineHost.Step(0.02f);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 50; i++)
                EngineHost.Step(0.02f);
        }));
    }

    [Fact]
    public void Neighbours_that_agree_share_a_batch()
    {
        var batches = canvas.GetComponent<Canvas>()!.Batches;
        var (a, b) = (Add<Image>(canvas, "a"), Add<Image>(canvas, "b"));
        var c = Add<RawImage>(canvas, "c");
        c.Texture = Texture2D.Black;
        var d = Add<Image>(canvas, "d");
        EngineHost.Step(0.02f);
        // All four lie on the same spot, so their order must hold. The other texture of the third
        // one parts the fourth from the first two, although it would fit their batch.
        Assert.Equal([0, 0, 1, 2], new Graphic[] { a, b, c, d }.Select(batches.BatchOf));
        c.Transform.SetAsLastSibling();
        EngineHost.Step(0.02f);
        // Now the odd one is drawn last and the three pictures join. The array keeps the order a,
        // b, c, d, so the 1 is still third.
        Assert.Equal([0, 0, 1, 0], new Graphic[] { a, b, c, d }.Select(batches.BatchOf));
    }

    /// <summary>
    /// Stands over the middle of the canvas and answers for button 0 only. Both answers come from
    /// IsDown, so up is reported for as long as the pen is raised.
    /// </summary>
    sealed class Pen : PointerInput
    {
        public bool IsDown;
        public override bool GetMouseButtonDown(int b) => b == 0 && IsDown;
        public override bool GetMouseButtonUp(int b) => b == 0 && !IsDown;
        public override Vector2 mousePosition => new(200, 150);
    }

    [Fact]
    public void Another_pointer_takes_the_place_of_the_mouse()
    {
        var system = EventSystem.Current!;
        VeltObject.Destroy(system.GetComponent<PointerInput>());
        EngineHost.Step(0.02f);
        EngineHost.Step(0.02f);   // without any there is nothing to follow
        var pen = system.Scenode.AddComponent<Pen>();
        system.GetComponent<InputModule>()!.InputOverride = pen;
        var clicks = 0;
        Add<Image>(canvas, "button").Scenode.AddComponent<Button>().OnClick.AddListener(() => clicks++);
        // The real mouse goes to a corner away from the button, so the click can only come from
        // the pen.
        Input.Push(new InputEvent(InputKind.MouseMove, 0, 0, 5, 5));
        EngineHost.Step(0.02f);
        pen.IsDown = true;
        EngineHost.Step(0.02f);
        // Pointer 3 was never used, so it is over nothing even while the pen is over the button.
        Assert.True(system.IsPointerOver() && !system.IsPointerOver(3));
        pen.IsDown = false;
        EngineHost.Step(0.02f);
        Assert.Equal(1, clicks);

        Cursor.LockState = CursorLock.Locked;   // points at nothing, wherever it is said to be
        EngineHost.Step(0.02f);
        Assert.False(system.IsPointerOver());
        // The lock is static and would carry over into other tests.
        Cursor.LockState = CursorLock.None;
    }
}
