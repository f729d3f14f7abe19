using Orvex;
using Orvex.Utility;
using Orvex.ZInput;
using VeltEngine;
using VeltEngine.EventSystems;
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

    /// <summary>The button goes down and up, frame by frame.</summary>
    [Theory]
    [InlineData("d - u", "Began Stationary Ended")]
    [InlineData("du", "Began Ended")]   // as touchpads do it
    [InlineData("du du", "Began Ended Began Ended")]
    [InlineData("d ud - - u", "Began Ended Began Stationary Ended")]
    public void Each_press_begins_and_ends(string frames, string expected)
    {
        List<TouchPhase> phases = [];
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
