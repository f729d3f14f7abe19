/*
 * Calls the bridges through which flows reach the Lua interface, and checks the views that appear
 * in Z.UIMgr.open. Views load over several frames, so each test waits with Until before it reads
 * or presses anything. Answers come back as events of EPFlowCommonEventMgr, which outlives a test,
 * so each listener that is registered is taken off again.
 */
using Orvex.ZUi;
using VeltEngine;
using Weftwright.Event;
using Weftwright.Logic;

namespace Client.Tests;

/// <summary>What flows show by themselves, in the scripts of the game.</summary>
public sealed class StoryViewTests(RunningGame game) : ViewStage(game)
{
    /// <summary>
    /// For a view that is not open the first comparison already gives false, so isReady is never
    /// read from nil. A view can be in the table before it is ready, hence the second part.
    /// </summary>
    static bool IsOpen(string view) => Eval<bool>($"return Z.UIMgr.open.{view} ~= nil and Z.UIMgr.open.{view}.isReady == true");

    /// <summary>
    /// The view must be open, or the script indexes nil; callers ask IsOpen first.
    /// </summary>
    static float Alpha(string view, string part) => Eval<float>($"return Z.UIMgr.open.{view}.ui.{part}.CanvasGroup.Alpha");

    [Fact]
    public void A_curtain_falls_and_rises()
    {
        Orvex.CallLuaBridge.SetBlackMaskIn(isWhite: true);
        Until(() => IsOpen("curtain") && Alpha("curtain", "motween_cloth") == 1);
        Assert.True(Eval<bool>("return Z.UIMgr.open.curtain.ui.img_white.Scenode.ActiveSelf"));
        Orvex.CallLuaBridge.SetBlackMaskOut();
        Until(() => !IsOpen("curtain"));
    }

    [Fact]
    public void A_picture_stands_behind_a_talk_until_the_flow_takes_it_away()
    {
        EPFlowCallLuaBridge.SetBackGround(true, 1, false);
        // The texture itself is the second condition: it converts to bool, so the wait lasts until
        // the picture has one.
        Until(() => IsOpen("story_picture") && Eval<ZRawImage>("return Z.UIMgr.open.story_picture.ui.rimg_picture")!.Texture);
        EPFlowCallLuaBridge.SetBackGround(false, 1, true);
        Until(() => !IsOpen("story_picture"));
    }

    [Fact]
    public void An_argument_is_answered_in_the_window_of_talks()
    {
        var chosen = -1;
        // Kept in a variable because Unregister needs the same delegate that was registered.
        Action<int> hear = place => chosen = place;
        EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.ConfrontationOptionClicked, hear);
        EPFlowCallLuaBridge.OpenConfrontationOptions(new() { options = [new() { content = "yes" }, new() { content = "no" }] }, 3);
        Until(() => IsOpen("talk"));
        // Lua counts the options from one and the event from zero: Answer(2) picks "no", and
        // chosen becomes 1.
        Run("Z.UIMgr.open.talk:Answer(2)");
        EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.ConfrontationOptionClicked, hear);
        EPFlowCallLuaBridge.EndAllTalk(false);
        // No frame passes after EndAllTalk, so the window has to be gone by the time the call
        // returns.
        Assert.Equal((1, false), (chosen, IsOpen("talk")));
    }

    /// <summary>What the key does; nobody has one before the world is there.</summary>
    const string Press = "local view = Z.UIMgr.open.prompts view:Hold() view:Feel('pressed')";

    [Fact]
    public void Prompts_are_answered_each_in_its_way()
    {
        var passed = new List<string>();
        EPFlowCommonEventType[] kinds = [EPFlowCommonEventType.QteClickOnce, EPFlowCommonEventType.QteClickMulti, EPFlowCommonEventType.QteLongPress, EPFlowCommonEventType.QteSlide];
        // ConvertAll builds each delegate once and keeps it with its kind, so the loop at the end
        // can unregister the very same ones. Each entry reads like "QteSlide 4".
        var heard = Array.ConvertAll(kinds, kind => (kind, (Action<int>)(id => passed.Add($"{kind} {id}"))));
        foreach (var (kind, hear) in heard)
            EPFlowCommonEventMgr.Instance.Register(kind, hear);

        EPFlowCallLuaBridge.OpenQteClickOnce(1, 0.3f, 0.5f, 5, 0, "");
        EPFlowCallLuaBridge.OpenQteClickMulti(2, 0.7f, 0.5f, 2);
        // Each prompt has a node of its own that may come later than the view, so both are awaited
        // before the key is pressed.
        Until(() => IsOpen("prompts") && Eval<bool>("local all = Z.UIMgr.open.prompts.prompts return all[1].node ~= nil and all[2].node ~= nil"));
        Run(Press);
        // One press reaches both prompts: it completes prompt 1, while prompt 2 needs the next
        // press as well. With the last prompt done the view closes at once.
        Assert.Equal(["QteClickOnce 1"], passed);
        Run(Press);
        Assert.Equal("QteClickMulti 2", passed[^1]);
        Assert.False(IsOpen("prompts"));

        EPFlowCallLuaBridge.OpenQteLongPress(3, 0.5f, 0.5f, 0.2f);
        EPFlowCallLuaBridge.OpenQteSlide(4, 0.5f, 0.2f);
        Until(() => IsOpen("prompts"));
        Run(Press);
        // Lets go of the key. In the 20 frames that follow 0.4 seconds pass, and passed must stay
        // at two entries, so a press that was broken off does not count.
        Run("Z.UIMgr.open.prompts.hold = nil");
        for (var i = 0; i < 20; i++)
            EngineHost.Step(0.02f);
        Assert.Equal(2, passed.Count);
        Run(Press);
        Until(() => passed.Count == 3);
        // Prompt 3 has passed by now, and failing prompt 4 removes the last one, so the view
        // closes.
        EPFlowCallLuaBridge.QteFail(4);
        Until(() => !IsOpen("prompts"));
        EPFlowCallLuaBridge.OpenQteSlide(5, 0.5f, 0.2f);
        EPFlowCallLuaBridge.QteFail(5);
        // Prompt 5 fails before a single frame has passed since it was opened. IsOpen could be
        // false here just because the view is still loading, so the manager is asked whether it is
        // active at all.
        Until(() => !Eval<bool>("return Z.UIMgr:IsActive('prompts')"));
        // Neither failed slide added an entry, so the long press is still the last.
        Assert.Equal("QteLongPress 3", passed[^1]);
        foreach (var (kind, hear) in heard)
            EPFlowCommonEventMgr.Instance.Unregister(kind, hear);
    }
}
