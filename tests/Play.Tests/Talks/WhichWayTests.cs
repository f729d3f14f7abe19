/*
 * Plays one flow from its start to each of its two ends and checks which end the game reports. The
 * constructor signs a player in and waits until the scene stands. The test then starts the flow,
 * moves its line on, picks an answer by keys, wheel or pointer, and waits for the stop event. Lua
 * and C# meet in the script global "ended", which the event handler fills and the test polls.
 */
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZUi;
using VeltEngine;
using Weftwright.Event;
using Weftwright.Logic;
using static Play.Tests.Scripts;

namespace Play.Tests.Talks;

/// <summary>The flow "which_way" in the game's own screens, as somebody plays it who has keys and a wheel, only keys or only the pointer.</summary>
[Collection(nameof(RunningGame))]
public sealed class WhichWayTests : IDisposable
{
    const int WhichWay = 1;

    readonly LocalWorld world = new();
    readonly Walker walker;

    public WhichWayTests()
    {
        var player = world.SignIn("maya");
        walker = new(world);
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
    }

    public void Dispose()
    {
        // Flows and the script handler live outside this world object, so they are ended by hand
        // before it goes.
        EPFlowManager.Instance.StopAllFlows();
        Run("Z.Events.RemoveAll('test')");
        world.Dispose();
    }

    /// <summary>
    /// Gives null while no cell has that place, which lets the test wait for the answers to appear.
    /// </summary>
    static ZButton? AnswerButton(int place) => Eval<ZButton>($"for _, cell in pairs(Z.UIMgr.open.talk.rows.cells) do if cell.place == {place} then return cell.btn_answer end end");

    [Theory]
    [InlineData("keys", 1)]
    [InlineData("keys", 2)]
    [InlineData("arrows", 2)]
    [InlineData("pointer", 1)]
    [InlineData("pointer", 2)]
    public void Each_answer_leads_to_its_own_end(string means, int answer)
    {
        // Joins the first two arguments of the event, so flow 1 with answer 2 leaves "1 2". A
        // second stop would be appended and spoil the comparison.
        Run("ended = '' Z.Events.Add('ON_EPFLOW_STOP', function(_, ...) ended = ended .. table.concat({ ... }, ' ', 1, 2) end, 'test')");
        // Once more while it loads, and while it plays, changes nothing.
        EPFlowFromLuaBridge.StartFlow(WhichWay);
        EPFlowFromLuaBridge.StartFlow(WhichWay);
        world.Until(() => Eval<bool>("local talk = Z.UIMgr.open.talk return talk ~= nil and talk.isReady == true and talk.line ~= nil"));
        EPFlowFromLuaBridge.StartFlow(WhichWay);
        // The first time shows the rest of the line.
        for (var i = 0; i < 2; i++)
            if (means != "pointer")
                walker.Tap(KeyCode.F);
            else
                walker.Click(Eval<ZButton>("return Z.UIMgr.open.talk.ui.btn_on")!);
        world.Until(() => AnswerButton(answer));
        if (means != "pointer")
        {
            // The first answer is already chosen when the list appears, so answer 2 needs one step
            // down and answer 1 none.
            for (var i = 1; i < answer; i++)
            {
                if (means == "arrows")
                {
                    walker.Tap(KeyCode.DownArrow);
                    continue;
                }
                Input.Push(new(InputKind.Wheel, 0, 0, 0, -1));
                walker.Pass(0.1f);
            }
            walker.Tap(KeyCode.F);
        }
        else
            walker.Click(AnswerButton(answer)!);
        world.Until(() => Eval<string>("return ended") != "");
        Assert.Equal($"{WhichWay} {answer}", Eval<string>("return ended"));
        // The windows may still be closing when the stop event arrives.
        world.Until(() => !Eval<bool>("return Z.UIMgr.open.talk ~= nil or Z.UIMgr.open.story_picture ~= nil or Z.UIMgr.open.curtain ~= nil"));
        Assert.Equal((0, false), (EPFlowCommonEventMgr.Instance.Count, ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Zoom)));
    }
}
