/*
 * Drives the widgets of one sample view with a simulated pointer and reads the results from their
 * state, their events or their labels. SampleStage has opened the view twice by the time a test
 * runs and fails the test on logged errors. Widgets are looked up by type, or by node name where
 * several share a type. Where a widget reacts over time, tests step frames or wait with Until.
 */
using Engine.Tests;
using Orvex;
using Orvex.ZGame;
using Orvex.ZInput;
using Orvex.ZUi;
using VeltEngine;

namespace Client.Tests;

/// <summary>Widgets that no screen has yet, as a template makes them.</summary>
public sealed class SampleWidgetTests(RunningGame game) : SampleStage(game, "ui/samples/widgets")
{
    [Fact]
    public void Players_arrange_their_screen_inside_its_area()
    {
        var movable = Of<ZDynamicEditorUIPosition>();
        movable.Init();
        movable.ChangeEditorMode(true);
        UiDriver.MoveTo(UiDriver.MiddleOf(movable));
        // The drag goes far past the right edge, so the horizontal share must stop at 1, while the
        // small downward part shows as a negative Y.
        UiDriver.Drag(new(2000, -10));
        Assert.Equal((true, 1f), (movable.IsOn, movable.GetPositionPercentage().X));
        Assert.True(movable.GetPosition().Y < 0);
    }

    [Fact]
    public void Presses_and_tips_find_their_button()
    {
        var (check, told) = (Of<ZUIPointPressCheck>(), new List<bool>());
        check.ContainGoEvent.AddListener(told.Add);
        check.StartCheck();
        UiDriver.Click(Of<ZImage>("watched"));
        UiDriver.Click(Of<ZImage>("grown"));
        // The listener hears for each click whether it hit what is being checked: "watched"
        // counts, "grown" does not.
        Assert.Equal([true, false], told);

        var tip = Of<ZTipsAutoAdaptPos>();
        tip.UpdatePosition(Of<ZImage>("watched").Transform, true, true, false, true);
        var (beside, at) = (UiDriver.MiddleOf(tip), UiDriver.MiddleOf(Of<ZImage>("watched")));
        // The tip must stand to the right of its button, with its middle still on the screen, and
        // at nearly the same height.
        Assert.True(beside.X > at.X && beside.X < Screen.Width && MathF.Abs(beside.Y - at.Y) < 100);

        var grown = Of<ZUISyncScaleByAnchorPos>();
        grown.CollectChildRect();
        grown.SetSize(new(2, 0), true);
        Assert.Equal(new(100, 50), Of<RectTransform>("inside").Rect.Size);
        grown.ResetSize();
    }

    [Fact]
    public void A_text_takes_a_style_of_the_build_and_a_panel_turns_dark()
    {
        var text = Of<ZText>("typed");
        text.text = "Harbour";
        text.ApplyTextStyle(ZTextStyleAsset.Instance!.TextStyleDic["headline"]);
        Frames(2);
        Assert.Equal((34, FontStyle.Bold, ZText.ETextEffect.Underlay), (text.FontSize, text.Style, text.TextEffect));
        Assert.True(text.preferredWidth > 80);
        Assert.Empty(Of<ZSdftText>("fitted").FontInfoDict);
        Of<ZPanel>().UIStyle!.SwitchStyle(UIStyle.Dark);
        Assert.Equal(UIStyle.Dark, Of<ZText>("plain").UIStyle);
    }

    [Fact]
    public void Lines_light_up_behind_what_is_done()
    {
        var tree = Of<ZSysDevelopmentTreeNodeUtil>();
        tree.Init(ZSysDevelopTreeActiveType.StartAndEnd);
        tree.SetActiveNodes([1, 3]);
        Assert.Equal([true, false, true], new[] { "line_1", "line_2", "line_3" }.Select(line => Of<RectTransform>(line).GetComponentInChildren<CanvasGroup>(true)!.Alpha == 1));
    }

    [Fact]
    public void A_reel_stops_at_the_chosen_number()
    {
        var (reel, hasStopped) = (Of<ZUiRollDot>(), false);
        reel.OnChangeEvent.AddListener(_ => hasStopped = true);
        reel.SetSpeed(20);
        reel.SetStopNum(7);
        reel.Play();
        // Stop does not halt the reel at once: it runs on to the number set before Play, and the
        // event tells when it has arrived.
        reel.Stop();
        Until(() => hasStopped);
        // The labels are the children of the parent of number_3. The one whose height is within 1
        // of the centre is the one players see, and there must be one such label.
        var middle = reel.Transform.Find("number_3")!.Parent!.Where(label => MathF.Abs(label.LocalPosition.Y) < 1).Select(label => label.GetComponent<ZSdftText>()!.text);
        Assert.Equal(["7"], middle);
    }

    [Fact]
    public void Colours_are_chosen_on_ring_and_board()
    {
        var (ring, board) = (Of<ZColorRing>(), Of<ZColorBoard>());
        // Starting at -1, outside the range of hue, saturation and value, shows whether the
        // listeners were called at all.
        var (hue, strong) = (-1f, (S: -1f, V: -1f));
        ring.AddListener(null);
        board.AddListener(null);
        // The event is taken from a private field, which has to be filled by now; that is why
        // AddListener comes first.
        Heard<ZVeltEvent<float>>(ring, "onValueChanged_").AddListener(value => hue = value);
        Heard<ZVeltEvent<float, float>>(board, "onValueChanged_").AddListener((s, v) => strong = (s, v));
        board.SetSelectColorGroupID(1);
        Press(ring, new(74, 0));
        Assert.Equal(0.25f, hue, 0.01f);
        // The hue heard from the ring is passed on to the board, as the two are used together.
        board.SetSelectColor(hue, 1, 1);
        Press(board, new(0, 40));
        // The press is in the middle across and 40 units above the middle, so the saturation lies
        // around a half and the value above it. Ranges are used because the exact share depends on
        // the board's size.
        Assert.True(strong is { S: > 0.3f and < 0.7f, V: > 0.6f and < 0.9f }, $"{strong}");
    }

    [Fact]
    public void A_far_mark_waits_at_the_side_of_the_screen()
    {
        var mark = Of<WorldMapFlag>();
        mark.Init();
        mark.ResetLocalPos(9000, 0);
        Frames(2);
        Assert.True(mark.IsBorderLimit);
        // Sent 9000 units away, the mark is held with its middle 30 pixels from the right edge,
        // give or take 1.
        Assert.Equal(Screen.Width - 30, UiDriver.MiddleOf(mark).X, 1f);
        mark.UnInit();
    }

    [Fact]
    public void Only_what_is_taught_can_be_clicked()
    {
        var (mask, button, clicks) = (Of<ZUiSteerMask>(), Of<ZButton>("lesson_button"), 0);
        button.OnClickEvent.AddListener(() => clicks++);
        mask.SetSteerId(90);
        Frames(2);
        UiDriver.MoveTo(UiDriver.MiddleOf(button));
        UiDriver.Press();
        UiDriver.Release();
        UiDriver.MoveTo(UiDriver.MiddleOf(mask) - new Vector2(60, 0));
        UiDriver.Press();
        UiDriver.Release();
        // Two presses were made, one on the button and one 60 pixels left of the mask's middle;
        // together they may give one click.
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_stick_that_is_hidden_lets_go()
    {
        var stick = Of<ZJoystickTransverse>();
        UiDriver.MoveTo(UiDriver.MiddleOf(stick));
        // The pointer stays down, so the stick is hidden in the middle of a drag.
        UiDriver.Drag(new(60, 0), release: false);
        Frames(1);
        Assert.Equal(1, Steered);
        stick.Scenode.SetActive(false);
        // No frame passes in between: hiding itself must bring the axis back to 0, or the
        // character would walk on.
        Assert.Equal((0, false), (Steered, stick.IsDraging));
        UiDriver.Release();
        stick.Scenode.SetActive(true);
    }

    [Fact]
    public void Quests_count_their_seconds()
    {
        var (deadline, run) = (Of<QuestTimeLimitCountDownComp>(), Of<QuestParkourTimeLimitCountDownComp>());
        // The division turns milliseconds into the seconds that StartTime gets.
        var now = Orvex.Utility.ZServerTime.Instance.GetServerTime() / 1000;
        deadline.StartTime(now + 90, "{0} s");
        run.StartTime(now + 75, 10, null);
        // 75 seconds show as 01:15, so this accepts 01:10 to 01:19. The other countdown likewise
        // has leeway from 90 down to 85 for time lost while waiting.
        Until(() => run.GetComponent<ZSdftText>()!.text.StartsWith("01:1", StringComparison.Ordinal));
        Assert.Matches("^(90|8[5-9]) s$", deadline.GetComponent<ZSdftText>()!.text);
        deadline.EndTime();
        run.EndTime();
    }

    static float Steered => ZTouchManager.Instance.TouchController.GetAxis((int)CustomPadElement.MoveX);
}
