/*
 * Drives developer windows as a person would, by pushing mouse and text input and stepping the
 * engine after each push, then checks their place, focus and number. Open, MoveTo, Press and Drag
 * are the building blocks; Sample exposes what a window normally keeps to itself. Screen size,
 * preferences, hidden state and the mouse button are shared by the whole running game, so Dispose
 * restores them after each test.
 */
using Orvex;
using Orvex.Development;
using Orvex.ZInput;
using VeltEngine;
using VeltEngine.EventSystems;
using VeltEngine.UI.Immediate;

namespace Play.Tests.Tools;

/// <summary>Windows of developers over the running game.</summary>
[Collection(nameof(RunningGame))]
public sealed class WindowTests : IDisposable
{
    /// <summary>
    /// Records the left pane's rectangle and each focus change, and draws a search field on the
    /// right, so that tests can read what the base class works out.
    /// </summary>
    sealed class Sample : SpliteDebugView
    {
        public Rect Place => viewRect;
        public Rect Left;
        public string Search = "";
        public readonly List<bool> Focus = [];

        protected override void OnLeftWindowGUI(Gui gui, Rect viewRect) => Left = viewRect;
        protected override void OnRightWindowGUI(Gui gui, Rect viewRect) => drawSearch(gui, viewRect, ref Search);
        protected override void OnTextInputFocusStateChange(bool stateFocus)
        {
            Focus.Add(stateFocus);
            base.OnTextInputFocusStateChange(stateFocus);
        }
    }

    /// <summary>
    /// Taken before any test changes the resolution, for Dispose to put back.
    /// </summary>
    readonly (int, int) size = (Screen.Width, Screen.Height);

    // The first screen frees the pointer. It may still be on its way.
    public WindowTests(RunningGame game) => game.Until(() => Scripts.Eval<bool>("return Z.UIMgr.open.sign_in ~= nil and Z.UIMgr.open.sign_in.isReady == true"));

    public void Dispose()
    {
        BaseDebugView.AreHidden = false;
        foreach (var view in VeltObject.FindAll<BaseDebugView>())
            VeltObject.DestroyImmediate(view.Scenode);
        // Windows keep their place, divider and search text in preferences. Left there, they would
        // decide where the next test's window opens.
        foreach (var key in (string[])["debug_view_rect_Sample", "splitePercent", "searchPatternSample", "EntNpc"])
            Preferences.DeleteKey(key);
        Screen.SetResolution(size.Item1, size.Item2, false);
        // Nobody after this one holds the button.
        Press(InputKind.MouseUp);
    }

    /// <summary>
    /// The steps around Open let the new resolution take hold before the window is placed, and let
    /// it draw once before its rectangle is read.
    /// </summary>
    Sample Open(int width = 1920, int height = 1080)
    {
        Screen.SetResolution(width, height, false);
        EngineHost.Step(0.02f);
        var view = BaseDebugView.Open<Sample>();
        EngineHost.Step(0.02f);
        return view;
    }

    /// <summary>
    /// Takes y from the top, as window rectangles do, while the input counts it from the bottom: on
    /// a height of 1080, y 280 is pushed as 800.
    /// </summary>
    void MoveTo(float x, float y)
    {
        Input.Push(new(InputKind.MouseMove, 0, 0, x, Screen.Height - y));
        EngineHost.Step(0.02f);
    }

    void Press(InputKind kind)
    {
        Input.Push(new(kind, 0, 0, 0, 0));
        EngineHost.Step(0.02f);
    }

    /// <summary>
    /// The last small move comes after the release: a window that still followed the pointer would
    /// shift by 5 and fail the next check.
    /// </summary>
    void Drag(float x, float y, float toX, float toY)
    {
        MoveTo(x, y);
        Press(InputKind.MouseDown);
        MoveTo(toX, toY);
        Press(InputKind.MouseUp);
        MoveTo(toX + 5, toY + 5);
    }

    [Fact]
    public void A_window_stays_within_reach_and_where_it_was_left()
    {
        var view = Open();
        // Half the screen in each direction and centred: (1920 - 960) / 2 = 480 and (1080 - 540) /
        // 2 = 270.
        Assert.Equal(new Rect(480, 270, 960, 540), view.Place);
        Drag(900, 280, 1000, 300);
        Assert.Equal(new Rect(580, 290, 960, 540), view.Place);
        Drag(1000, 300, -3000, -3000);
        // The centre stops 30 from the left edge, 30 - 960 / 2 = -450, and the top stops at 30, so
        // the title can still be grabbed.
        Assert.Equal(new Rect(-450, 30, 960, 540), view.Place);
        // Moves it by (600, 200) to (150, 230), which leaves room to resize from the upper left
        // corner.
        Drag(300, 35, 900, 235);
        // Elsewhere, or the window would take all these presses for a wish to close it.
        Drag(1900, 1000, 1900, 1000);
        Drag(600, 500, 600, 500);
        // By its upper left corner: the right edge gives way once it is at its smallest.
        Drag(view.Place.X, view.Place.Y, view.Place.X + 900, view.Place.Y + 10);
        // Ten down takes the height from 540 to 530. A move of 900 would leave a width of 60, so
        // the smallest width, 384, holds instead.
        Assert.Equal((384, 530), (view.Place.Width, view.Place.Height));
        var left = view.Place;
        VeltObject.DestroyImmediate(view.Scenode);
        Assert.Equal(left, Open().Place);
        VeltObject.DestroyImmediate(VeltObject.FindFirst<Sample>()!.Scenode);
        // The remembered place has to fit a narrower screen: with a width of 384 the centre may
        // reach 770, so X is at most 578.
        Assert.True(Open(800, 600).Place.X <= 800 - 30 - left.Width / 2);
    }

    [Fact]
    public void Four_quick_presses_close_a_window_and_its_place_is_free()
    {
        var view = Open();
        MoveTo(1300, 600);
        // The window adds its own check to the player's input, here the last in the list. At
        // (1300, 600) the pointer is inside the window, so it answers true.
        Assert.True(PlayerInputController.Instance.IsOverOtherUIDetectFunc[^1]());
        for (var i = 0; i < 3; i++)
            Press(InputKind.MouseDown);
        // Three presses are not enough; the fourth closes it, and one more step lets the removal
        // finish.
        Assert.True(view);
        Press(InputKind.MouseDown);
        EngineHost.Step(0.02f);
        Assert.False(view);
        Assert.Empty(PlayerInputController.Instance.IsOverOtherUIDetectFunc);
    }

    [Fact]
    public void The_cross_closes_a_window_with_a_row_below_it()
    {
        Screen.SetResolution(1920, 1080, false);
        EngineHost.Step(0.02f);
        DebugGUIView.OpenDebug(3);
        EngineHost.Step(0.02f);
        var view = Assert.Single(VeltObject.FindAll<BgmDebugView>());
        // The cross sits 15 left of the right edge and 10 below the top of a window in the default
        // place, at (1425, 280).
        MoveTo(480 + 960 - 15, 270 + 10);
        Press(InputKind.MouseDown);
        Press(InputKind.MouseUp);
        EngineHost.Step(0.02f);
        Assert.False(view);
    }

    [Fact]
    public void Panes_share_the_window_and_what_is_searched_drives_nobody()
    {
        var view = Open();
        ZInputMapModeMgr.Instance.EnterInputMode(EInputMode.UI);
        // The divider starts at 30 percent of the width, x 768. Pulled far beyond the window it
        // stops at 90 percent, which leaves 864 - 6 = 858 for the left pane.
        Drag(480 + 960 * 0.3f + 10, 600, 3000, 600);
        Assert.Equal(960 * 0.9f - 6, view.Left.Width, 0.1f);
        // Back to the middle, so that the right pane is wide enough for its search field to lie
        // under x 1200.
        Drag(480 + 960 * 0.9f + 10, 600, 480 + 480 + 10, 600);
        MoveTo(1200, 308);
        Press(InputKind.MouseDown);
        Press(InputKind.MouseUp);
        Input.Push(new(InputKind.Text, 0, 0, 0, 0, "hp"));
        EngineHost.Step(0.02f);
        // While the field has the keys the input mode is Default, although UI was entered before.
        // The text is also stored at once.
        Assert.Equal(("hp", "hp", EInputMode.Default), (view.Search, Preferences.GetString("searchPatternSample"), ZInputMapModeMgr.Instance.InputMode));
        VeltObject.DestroyImmediate(view.Scenode);
        // Destroying the window while its field is focused must still report the loss of focus, or
        // the mode would not return to UI.
        Assert.Equal([true, false], view.Focus);
        Assert.Equal(EInputMode.UI, ZInputMapModeMgr.Instance.InputMode);
        ZInputMapModeMgr.Instance.ExitInputMode();
    }

    [Fact]
    public void Keys_come_back_when_no_window_has_them()
    {
        // Places Sample at x 50 to 450, clear of the second window, which starts at 480. Each
        // press below then hits just one of them.
        Preferences.SetString("debug_view_rect_Sample", "50,100,400,300");
        Open();
        DebugGUIView.OpenDebug(1);
        EngineHost.Step(0.02f);
        // The first screen has a field of its own.
        EventSystem.Current?.SetSelected(null);
        ZInputMapModeMgr.Instance.EnterInputMode(EInputMode.UI);
        // From one to the other and back: either may hear of it first.
        foreach (var (x, y) in new[] { (390, 138), (1000, 308), (390, 138) })
        {
            MoveTo(x, y);
            Press(InputKind.MouseDown);
            Press(InputKind.MouseUp);
            Assert.Equal(EInputMode.Default, ZInputMapModeMgr.Instance.InputMode);
        }
        // Hides the windows instead of closing them; the focused one has to give the keys back all
        // the same.
        DebugGUIView.SwitchAll();
        EngineHost.Step(0.02f);
        Assert.Equal(EInputMode.UI, ZInputMapModeMgr.Instance.InputMode);
        ZInputMapModeMgr.Instance.ExitInputMode();
    }

    [Fact]
    public void Scripts_switch_windows_and_ports()
    {
        DebugGUIView.OpenDebug(1);
        DebugGUIView.OpenDebug(1);
        DebugGUIView.OpenDebug(0);
        DebugGUIView.OpenDebug(7);
        // A repeated number closes what it opened: 1 twice leaves nothing, so 0 and 7 make two.
        Assert.Equal(2, VeltObject.FindAll<BaseDebugView>().Length);
        DebugGUIView.OpenDebug(8054);
        var server = VeltObject.FindFirst<Orvex.ContainerTool.InspectDataServer>()!;
        // Port 8054 starts a server and a second attribute window bound to it. Sorting the unbound
        // one first makes the comparison independent of the order in which they are found.
        Assert.Equal([null, server], VeltObject.FindAll<RuntimeAttrDebugView>().Select(view => view.Server).OrderBy(bound => bound == null ? 0 : 1));
        DebugGUIView.OpenDebug(8054);
        DebugGUIView.OpenDebug(0);
        Assert.Empty(VeltObject.FindAll<Orvex.ContainerTool.InspectDataServer>());
        Assert.IsType<RuntimeBuffDebugView>(Assert.Single(VeltObject.FindAll<BaseDebugView>()));
    }
}
