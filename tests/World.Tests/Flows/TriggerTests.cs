/*
 * Plays small flows written as JSON whose actions wait for clicks, answers, timers or closed
 * views, and feeds them through EPFlowFromLuaBridge as scripts would. Results are read in three
 * places: Heard for what scripts were told, IsRunning and endPort for the flow, and Waiting for
 * handlers still registered. That count and the cache are shared by the process, so the
 * constructor resets both before each test.
 */
using Weftwright.Event;
using Weftwright.Logic;

namespace World.Tests.Flows;

/// <summary>What the player clicks reaches who waits for it, and nobody who has stopped waiting.</summary>
public sealed class TriggerTests : IDisposable
{
    readonly RecordedScripts scripts = new();
    readonly FlowText files = new();

    public TriggerTests()
    {
        EPFlowCacheMgr.Instance.Reset();
        EPFlowCommonEventMgr.Instance.Reset();
    }

    public void Dispose() => scripts.Dispose();

    /// <summary>
    /// Handlers now registered for common events; 0 after a flow has ended means that it has signed
    /// off completely.
    /// </summary>
    static int Waiting => EPFlowCommonEventMgr.Instance.Count;

    /// <summary>A flow that begins with these actions on a node without end, and leaves that for its end.</summary>
    EPFlow Play(string actions, string more = "")
    {
        // The text in more is put among the nodes as it stands, so it has to end with a comma and
        // define "second", which the first node then leads to.
        var flow = files.Make($$"""
            { "is": "QJXEPFlow", "variables": { "way": "int" }, "nodes": { "start": { "is": "Start", "endTrans": "first" },
              "first": { "is": "Duration", "infinity": true, "endTransition": "{{(more == "" ? "end" : "second")}}", "actions": [{{actions}}] }, {{more}}
              "end": { "is": "End", "endPortIndex": 1 } } }
            """);
        // Drops what was logged earlier, so the next Heard begins with this flow.
        scripts.Take();
        flow.Play(true);
        return flow;
    }

    /// <summary>
    /// Ends its node when clicked. The text should be one word, since Heard cuts it at the first
    /// space; more has to begin with a comma.
    /// </summary>
    static string Say(string text, string more = "") =>
        $$"""{ "is": "TriggerDialogue", "infinity": true, "closeUi": true, "finishTriggerMode": "FinishNode", "content": { "content": "{{text}}" }{{more}} }""";

    static string Tell(string name, string more = "") => $$"""{ "is": "BroadcastEvent", "eventName": "{{name}}"{{more}} }""";

    /// <summary>What was heard, lines and told names only.</summary>
    string Heard() => string.Join(' ', scripts.Take().Split('|').Select(e =>
        e.StartsWith("OPEN_COMMON") ? "say:" + e[(e.IndexOf("Content=") + 8)..].Split(' ')[0] : e.Replace("EPFLOW_BROADCAST_EVENT ", "").Replace("CLOSE_COMMON_TALK_DIALOG_UI", "close")));

    [Fact]
    public void Each_click_goes_on_by_one_line()
    {
        var flow = Play(Say("one"), $$""" "second": { "is": "Duration", "infinity": true, "endTransition": "end", "actions": [{{Say("two")}}] }, """);
        EPFlowFromLuaBridge.OnTalkDialogClick();
        // One click closes the first line and opens the second, but must not count for the second
        // as well, which is still open and waiting.
        Assert.Equal("say:one close say:two", Heard());
        Assert.Equal((true, 1), (EPFlowCallLuaBridge.IsDialogOpen, Waiting));
        EPFlowFromLuaBridge.OnTalkDialogClick();
        Assert.Equal(("close", false, 0), (Heard(), flow.IsRunning, Waiting));
    }

    [Fact]
    public void Every_answer_ends_in_its_own_way_and_others_are_no_answers()
    {
        const string Options = """
            { "is": "TriggerDialogueOption", "infinity": true, "options": [
              { "content": "a", "endEffects": [{ "is": "BroadcastEvent", "eventName": "a" }] },
              { "content": "b", "finishMode": "FinishNode", "endEffects": [{ "is": "BroadcastEvent", "eventName": "b" }] }],
              "triggerEffects": [{ "is": "BroadcastEvent", "eventName": "any" }], "endEffects": [{ "is": "BroadcastEvent", "eventName": "end" }] }
            """;
        var flow = Play(Options);
        Heard();
        // The options have indexes 0 and 1, so 2 and -1 are out of range: nothing is told and the
        // handler stays.
        EPFlowFromLuaBridge.OnOptionSelected(2);
        EPFlowFromLuaBridge.OnOptionSelected(-1);
        Assert.Equal(("", 1), (Heard(), Waiting));
        EPFlowFromLuaBridge.OnOptionSelected(0);
        // Effects run from the inside out: those of the chosen option, those of any trigger, those
        // of the end. Option a has no finishMode, so the node goes on although nobody waits any
        // more.
        Assert.Equal(("a any end", true, 0), (Heard(), flow.IsRunning, Waiting));

        flow = Play(Options);
        Heard();
        EPFlowFromLuaBridge.OnOptionSelected(1);
        // Option b carries FinishNode, so the same order of effects is followed by the end of the
        // flow.
        Assert.Equal(("b any end", false), (Heard(), flow.IsRunning));
    }

    [Fact]
    public void Conditions_and_ends_count_the_present_occasion()
    {
        var flow = Play($$"""
            { "is": "TriggerTimer", "infinity": true, "intervalVar": 1, "finishTriggerMode": "FinishNode", "triggerEffects": [{{Tell("run")}}], "endEffects": [{{Tell("end")}}],
              "triggerConditions": [{ "is": "TriggerCount", "count": 2 }], "endConditions": [{ "is": "TriggerEffectCount", "count": 2 }] }
            """);
        for (var i = 0; i < 2; i++)
            flow.Update(1);
        // The first second is only occasion one and tells nothing. The second is already counted
        // when the condition is checked, so "run" is told at 2 and not at 3.
        Assert.Equal("run", Heard());
        flow.Update(1);
        // This occasion passes too, so the count is a minimum. Its effect is the second one, which
        // meets the end condition at once.
        Assert.Equal(("run end", false), (Heard(), flow.IsRunning));
    }

    [Fact]
    public void An_overshoot_delays_the_next_periods()
    {
        var flow = Play($$"""{ "is": "TriggerTimer", "infinity": true, "intervalVar": 2, "triggerEffects": [{{Tell("x")}}] }""");
        var fired = new List<int>();
        for (var i = 1; i <= 9; i++)
        {
            flow.Update(0.7f);
            if (Heard() == "x")
                fired.Add(i);
        }
        // Three ticks of 0.7 make 2.1, the first sum to reach the interval of 2, so the timer
        // fires on each third tick.
        Assert.Equal([3, 6, 9], fired);
    }

    [Fact]
    public void Effects_that_end_their_own_flow_leave_nothing_behind()
    {
        EPFlow flow = null!;
        // Runs inside the click handler of the first flow, in the middle of its trigger effects.
        scripts.Answers["EPFLOW_BROADCAST_EVENT"] = () =>
        {
            flow.Release();
            // Another flow takes what the pools have, before this one's handler has returned.
            Play(Say("next"));
        };
        flow = Play(Say("first", $$""", "triggerEffects": [{{Tell("stop")}}, {{Tell("never")}}]"""));
        EPFlowFromLuaBridge.OnTalkDialogClick();
        // The one handler and the open dialog belong to the new flow; the old one must not have
        // closed or removed them while its handler returned.
        Assert.Equal((false, 1, true), (flow.Active, Waiting, EPFlowCallLuaBridge.IsDialogOpen));
        // Playing the new flow emptied the log, so a "never" told by the released flow afterwards
        // would be seen here.
        Assert.DoesNotContain("never", scripts.Take());
        scripts.Answers.Clear();
        EPFlowFromLuaBridge.OnTalkDialogClick();
        Assert.Equal((0, false), (Waiting, EPFlowCallLuaBridge.IsDialogOpen));
    }

    [Fact]
    public void The_first_of_a_group_to_end_ends_all()
    {
        var flow = files.Make("""
            { "is": "QJXEPFlow", "nodes": { "start": { "is": "Start", "endTrans": "wait" },
              "wait": { "is": "Action", "endTrans": "end", "actions": [{ "is": "TriggerGroup", "triggers": [{ "is": "TriggerTimer", "intervalVar": 60 }, { "is": "TriggerDialogue", "content": {} }] }] },
              "end": { "is": "End", "endPortIndex": 1 } } }
            """);
        flow.Play(true);
        flow.Update(1);
        // Only the dialogue registers a handler; the timer of 60 seconds is driven by updates.
        Assert.Equal((true, 1), (flow.IsRunning, Waiting));
        EPFlowFromLuaBridge.OnTalkDialogClick();
        // A tick of no length is enough for the node to notice that its group is done, and the
        // timer cannot have run out by it.
        flow.Update(0);
        Assert.Equal((false, 1, 0), (flow.IsRunning, flow.endPort, Waiting));
        flow.Release();
    }

    [Fact]
    public void A_prompt_passed_in_time_is_no_failure()
    {
        var flow = Play($$"""
            { "is": "TriggerQteSlide", "infinity": true, "finishTriggerMode": "FinishNode", "triggerEffects": [{{Tell("passed")}}], "endConditions": [{ "is": "TriggerEffectCount", "count": 1 }] }
            """);
        Heard();
        EPFlowFromLuaBridge.OnQteSlide(99);
        // A slide with 99 is not the one waited for, so it neither passes nor fails the prompt.
        Assert.Equal("", Heard());
        EPFlowFromLuaBridge.OnQteSlide(1);
        // "passed" stands alone: leaving the node after success must not report a miss as well.
        Assert.Equal(("passed", false, 0), (Heard(), flow.IsRunning, Waiting));
    }

    /// <summary>Scripts may send the flow somewhere else as soon as they hear of it, which is while the node is left.</summary>
    [Theory]
    [InlineData(false, "say:missed")]
    [InlineData(true, "")]   // it is over all the same
    public void A_missed_prompt_can_lead_to_another_node(bool stops, string heard)
    {
        EPFlow flow = null!;
        // Reads flow only when called, so it can be set before the flow exists. The event wakes
        // the listener "miss", which breaks the running node.
        scripts.Answers["DISPATCH_EVENT"] = () => flow.OnEvent(new EPFlowEvent { eventType = EPFlowEventType.Confrontation }, true);
        flow = files.Make($$"""
            { "is": "QJXEPFlow", "nodes": { "start": { "is": "Start", "endTrans": "first" },
              "first": { "is": "Duration", "duration": 1, "endTransition": "end", "actions": [{ "is": "TriggerQteSlide", "infinity": true }, { "is": "TriggerQteSlide", "infinity": true }] },
              "miss": { "is": "Listener", "watchEvent": "Confrontation", "breakRunningNode": true, "trueTransition": "second" },
              "second": { "is": "Duration", "infinity": true, "endTransition": "end", "actions": [{{Say("missed")}}] }, "end": { "is": "End" } } }
            """);
        flow.Play(true);
        Heard();
        if (stops)
            flow.Stop();
        else
            flow.Update(1);
        // Both prompts on the node can be missed and each may send the flow on, so repeated lines
        // are reduced to one. After Stop the event must not start "second".
        Assert.Equal((heard, !stops), (string.Join(' ', Heard().Split(' ').Where(e => e.StartsWith("say:")).Distinct()), flow.IsRunning));
        flow.Release();
        Assert.Equal((0, false), (Waiting, EPFlowCallLuaBridge.IsDialogOpen));
    }

    [Theory]
    [InlineData("Default", "StoryMeesageViewClose", "MessageViewClosed")]
    [InlineData("Story", "MessageViewClosed", "StoryMeesageViewClose")]
    public void A_message_waits_until_its_own_view_is_closed(string type, string other, string own)
    {
        var flow = files.Make($$"""
            { "is": "QJXEPFlow", "nodes": { "start": { "is": "Start", "endTrans": "show" },
              "show": { "is": "Action", "endTrans": "end", "actions": [{ "is": "OpenMessage", "messageType": "{{type}}", "waitForCallback": true }] }, "end": { "is": "End" } } }
            """);
        flow.Play(true);
        // Closing the view of the other message type must not let the action finish, and the
        // update gives it the chance to do so wrongly.
        EPFlowFromLuaBridge.OnLuaFunctionCallback(other);
        flow.Update(1);
        Assert.True(flow.IsRunning);
        EPFlowFromLuaBridge.OnLuaFunctionCallback(own);
        flow.Update(1);
        Assert.Equal((false, 0), (flow.IsRunning, Waiting));
    }

    [Fact]
    public void Other_flows_that_end_leave_a_talk_open()
    {
        var flow = Play(Say("wait"));
        // This flow opened no talk of its own, so its release must leave alone the one that the
        // first flow is still showing.
        Play("""{ "is": "OpenMessage" }""").Release();
        Assert.True(EPFlowCallLuaBridge.IsDialogOpen);
        flow.Release();
        Assert.False(EPFlowCallLuaBridge.IsDialogOpen);
    }
}
