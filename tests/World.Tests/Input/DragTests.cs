/*
 * Checks how mouse drags and fingers turn the view or zoom, and which touch phases a mouse button
 * produces. The constructor sets a small screen as ZTransformUtility.View, so a pixel counts as
 * two canvas units; the Desk already exists by then, as field initialisers run first. Tests push
 * pointer events, step frames, and then sum the world events in Heard or collect phases from
 * ZTouchManager. View is static, so Dispose clears it again.
 */
using Orvex;
using Orvex.Utility;
using Orvex.ZInput;
using VeltEngine;
using VeltEngine.EventSystems;
using VeltEngine.UI;
using static Orvex.ZGame.EEventLocalType;

namespace World.Tests.Inputs;

public sealed class DragTests : IDisposable
{
    readonly Desk desk = new();

    /// <summary>Half as many pixels as the screens are designed for.</summary>
    sealed class SmallScreen : IGameView
    {
        public Camera? MainCamera => null;
        public Camera? UICam => null;
        public Vector2 CurScreenSize => new(960, 540);
        public Vector2 ScreenDesignSize => new(1920, 1080);
        /// <summary>
        /// Has to fit the two sizes: 1920 / 960 = 1080 / 540 = 2.
        /// </summary>
        public float ScreenRatio => 2;
        public RectTransform? RectTransformUIRoot => null;
    }

    public DragTests()
    {
        ZTransformUtility.View = new SmallScreen();
        new Scenode("events").AddComponent<EventSystem>();
    }

    public void Dispose()
    {
        ZTransformUtility.View = null;
        desk.Dispose();
    }

    void Point(float x)
    {
        Desk.Push(new(InputKind.MouseMove, 0, 0, x, 100));
        desk.Frame();
    }

    /// <summary>
    /// Places are pixels to the right of 100. Going to 31 gives 31 * 2 = 62, so the way made before
    /// the drag was recognised counts as well; 3 pixels are too few to start one.
    /// </summary>
    [Theory]
    [InlineData(new[] { 2f, 30f, 31f }, 62)]   // in canvas units, once it has left its place
    [InlineData(new[] { 2f, 3f }, 0)]
    public void Whoever_drags_the_world_turns_the_view(float[] places, float expected)
    {
        ZMouseManager.Instance.SetMouseVisibleSource(EMouseLockSource.UI, true);
        desk.Frame();
        Point(100);
        desk.Heard.Clear();
        Desk.Push(new(InputKind.MouseDown, 0, 0, 0, 0));
        desk.Frame();
        foreach (var place in places)
            Point(100 + place);
        desk.Frame();
        Assert.Equal(expected, desk.HeardOf(InputRotation).Cast<Vector2>().Sum(turn => turn.X));
        Desk.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
        desk.Frame();
        desk.Frame();
        Assert.Equal(Vector2.Zero, Desk.Player.InputRotateDir);
    }

    /// <summary>The last finger moves on by 40 pixels. The left edge of the screen belongs to a control.</summary>
    [Theory]
    [InlineData(new[] { 500f }, 80, 0)]
    [InlineData(new[] { 500f, 700f }, 0, 0.8f)]
    [InlineData(new[] { 50f, 500f }, 80, 0)]   // two thumbs
    public void Fingers_turn_the_view_or_bring_it_nearer_while_the_mouse_is_locked(float[] places, float turn, float zoom)
    {
        var control = new Scenode("control", typeof(RectTransform));
        control.Transform.SetParent(new Scenode("canvas", typeof(Canvas), typeof(GraphicRaycaster)).Transform, false);
        // The image gives the raycaster something to hit: the finger at 50 lies on the control,
        // those at 500 and 700 beside it.
        control.AddComponent<Image>();
        var rect = (RectTransform)control.Transform;
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) = (default, default, new(200, 400));
        // The last press of the free mouse ends as it is locked.
        ZMouseManager.Instance.SetMouseVisibleSource(EMouseLockSource.UI, true);
        Point(300);
        Desk.Push(new(InputKind.MouseDown, 0, 0, 0, 0));
        desk.Frame();
        // The mouse is locked with the button still down. The move and the release that follow
        // have to end that press before the fingers come.
        ZMouseManager.Instance.SetMouseVisibleSource(EMouseLockSource.UI, false);
        Point(320);
        Desk.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
        desk.Frame();
        desk.Frame();
        Assert.True(ZMouseManager.Instance.IsMouseLock);

        desk.Heard.Clear();
        for (var i = 0; i < places.Length; i++)
            Desk.Push(new(InputKind.FingerDown, 0, i, places[i], 100));
        desk.Frame();
        // One finger alone turns by 40 * 2 = 80. Of two, the gap grows from 200 to 240 pixels,
        // which zooms by 0.8. With one finger on the control, the other counts as alone.
        Desk.Push(new(InputKind.FingerMove, 0, places.Length - 1, places[^1] + 40, 100));
        desk.Frame();
        // Fingers go up where they came down, and the expected sums show that this way back turns
        // nothing.
        for (var i = 0; i < places.Length; i++)
            Desk.Push(new(InputKind.FingerUp, 0, i, places[i], 100));
        desk.Frame();
        desk.Frame();
        Assert.Equal(turn, desk.HeardOf(InputRotation).Cast<Vector2>().Sum(way => way.X), 0.01f);
        Assert.Equal(zoom, desk.HeardOf(InputZoom).Cast<float>().Sum(), 0.01f);
    }

    /// <summary>The button goes down and up, frame by frame.</summary>
    [Theory]
    [InlineData("d - u", "Began Stationary Ended")]
    [InlineData("du", "Began Ended")]   // as touchpads do it
    [InlineData("du du", "Began Ended Began Ended")]
    [InlineData("d ud - - u", "Began Ended Began Stationary Ended")]
    public void Each_press_begins_and_ends(string frames, string expected)
    {
        List<TouchPhase> phases = [];
        // A word is a frame, and a dash is a frame without events. Three idle frames are added
        // because changes within one frame are spread over several: "d ud - - u" ends the first
        // touch in the second frame, begins the next in the third and ends it in the fifth.
        foreach (var frame in $"{frames} - - -".Split(' '))
        {
            foreach (var move in frame.Replace("-", ""))
                Desk.Push(new(move == 'd' ? InputKind.MouseDown : InputKind.MouseUp, 0, 0, 0, 0));
            desk.Frame();
            for (var i = 0; i < ZTouchManager.Instance.TouchCount; i++)
                phases.Add(ZTouchManager.Instance.GetTouch(i)!.Phase);
        }
        Assert.Equal(expected, string.Join(' ', phases));
    }
}
