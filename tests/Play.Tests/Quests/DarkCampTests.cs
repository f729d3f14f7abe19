/*
 * Leads one player through quest 1, from a refused wish over steps 1001 to 1004 to the reward, and
 * checks that nothing is counted twice. Talks run through the client's flow manager, while fights,
 * finds and zones are reported straight to the server's player. Step is the server's view and
 * ShownStep the client's, so the test waits for the second before it relies on the first. Time
 * passes only through the stage, in Until and Talk.
 */
extern alias server;

using Orvex.ZGame.EPFlowGraph;
using server::VexorServer.World;
using Weftwright.Logic;
using static Play.Tests.Scripts;

namespace Play.Tests.Quests;

/// <summary>The sample quest from the elder's wish to his thanks: the server leads it, the scripts show it.</summary>
[Collection(nameof(RunningGame))]
public sealed class DarkCampTests(RunningGame game) : IDisposable
{
    const int Wish = 101, Thanks = 102, Greeting = 104, Evening = 201, Camp = 2, Wolf = 4, Troll = 1, Golem = 5, Spark = 1014, Potion = 1013;
    const uint Quest = 1;

    readonly Stage stage = new Stage(withServer: true).Player();

    Player Account => stage.Account!;

    /// <summary>
    /// 0 stands for a quest that is not under way, whether not yet taken or already finished.
    /// </summary>
    uint Step => Account.Data.QuestList?.QuestMap.GetValueOrDefault(Quest)?.StepId ?? 0;

    public void Dispose()
    {
        EPFlowManager.Instance.StopAllFlows();
        stage.Dispose();
    }

    void GoToElder()
    {
        Account.Teleport(new(394, 48.2f, 443, 0));
        Until(() => stage.Me.StateMachine.CurrentState == Zproto.EActorState.ActorStateDefault);
    }

    /// <summary>Skips to the end of what is said and takes an answer.</summary>
    void Talk(int flow, int answer)
    {
        // A negative answer means that the talk asks nothing, as with the thanks. Otherwise the
        // option can be taken only once the question is there.
        EPFlowFromLuaBridge.StartFlow(flow);
        Until(() => EPFlowManager.Instance.IsRunning(flow));
        EPFlowManager.Instance.SkipFlow(flow);
        if (answer >= 0)
        {
            Until(() => IsAsked);
            EPFlowFromLuaBridge.OnOptionSelected(answer);
        }
        Until(() => !EPFlowManager.Instance.IsLoadingOrRunning(flow));
        stage.Pass(0.3f);
    }

    [Fact]
    public void The_whole_quest_is_done_once()
    {
        GoToElder();
        // Option 2 declines: no step begins, and the elder goes on offering the same talk.
        Talk(Wish, 2);
        Assert.Equal(0u, Step);
        Assert.Equal(Wish, Eval<int>("return require('data.quest_data'):FlowOf(2) or 0"));
        Talk(Wish, 0);
        Until(() => ShownStep == 1001);
        Assert.Equal(1001u, Step);

        Account.Defeat(Wolf);
        Account.OnZone(Camp, true);
        Until(() => ShownStep == 1002);
        // Collects 0, 1 and 2, and then 2 once more, which must not upset the count.
        for (var i = 0; i < 3; i++)
            Account.Collect(i, 1);
        Account.Collect(2, 1);
        Until(() => ShownStep == 1003);
        // Two wolves and the golem are not enough. The step stays at 1003 until the troll has
        // fallen as well.
        Account.Defeat(Wolf);
        Account.Defeat(Wolf);
        Account.Defeat(Golem);
        Assert.Equal(1003u, Step);
        Account.Defeat(Troll);
        Until(() => ShownStep == 1004);

        // The client's word counts only beside the elder.
        Account.Teleport(new(600, 48, 443, 0));
        Account.EndTalk(Thanks);
        Assert.Equal(1004u, Step);
        GoToElder();
        // Taken before the thanks, so that the reward can be measured as a difference.
        var (sparks, potions, level) = (Count(Spark), Count(Potion), Account.Data.RoleLevel.Level);
        Assert.Equal(Thanks, Eval<int>("return require('data.quest_data'):FlowOf(2) or 0"));
        Talk(Thanks, -1);
        Until(() => ShownStep == 0);
        // Both talks are reported again after the end. The sparks must still have grown by just 3
        // and the potions by 2, and no step may begin.
        Account.EndTalk(Thanks);
        Account.EndTalk(Wish);
        Assert.Equal((sparks + 3, potions + 2, 0u), (Count(Spark), Count(Potion), Step));
        Assert.True(Account.Data.RoleLevel.Level > level);
        // He has more to say, until that is over too.
        Assert.Equal(Evening, Eval<int>("return require('data.quest_data'):FlowOf(2) or 0"));
        Account.Data.QuestList.FinishQuest[2] = true;
        Until(() => Eval<int>("return require('data.quest_data'):FlowOf(2) or 0") == Greeting);
    }

    /// <summary>
    /// Gives up after 600 steps of 0.02 s, which is 12 s of game time. The condition is asked once
    /// more for the assertion, so it has to bear being repeated.
    /// </summary>
    void Until(Func<bool> condition, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (var i = 0; i < 600 && !condition(); i++)
            stage.Pass(0.02f);
        Assert.True(condition(), $"{what} {Step} {ShownStep}\n{string.Join('\n', game.Log.TakeLast(30))}");
    }

    long Count(int kind) => Account.Data.ItemPackage.Packages[1].Items.GetValueOrDefault(kind)?.Count ?? 0;
}
