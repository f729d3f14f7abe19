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
}
