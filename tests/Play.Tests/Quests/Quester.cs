extern alias server;

using System.Runtime.CompilerServices;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using static Play.Tests.Scripts;

namespace Play.Tests.Quests;

/// <summary>Plays a quest with keys: goes where it leads, and speaks with people.</summary>
abstract class Quester(LocalWorld world, Player player, uint quest)
{
    const int LongestSeconds = 200;

    protected static readonly long elder = EntityUuid.OfEntity(EEntityType.EntNpc, 5, isClient: true);

    protected readonly LocalWorld world = world;
    protected readonly Player player = player;
    protected readonly Walker walker = new(world) { Reach = 1 };

    protected uint Step => player.Data.QuestList?.QuestMap.GetValueOrDefault(quest)?.StepId ?? 0;

    protected bool IsFinished => player.Data.QuestList?.FinishQuest.GetValueOrDefault(quest) == true;

    /// <summary>The key that leads on in a talk.</summary>
    protected virtual KeyCode GoOn => KeyCode.F;

    /// <summary>To where the quest leads.</summary>
    protected void Run()
    {
        Until(() => Walker.State == EActorState.ActorStateDefault && ShownStepOf(quest) == Step);
        // Right after a talk or another way the game may ask for patience.
        Until(() =>
        {
            if (!ZPathFindingMgr.Instance.IsPathFinding)
                walker.Tap(KeyCode.G);
            return ZPathFindingMgr.Instance.CurStage == EPathFindingStage.EMove;
        });
        Arrive();
    }

    protected void Arrive()
    {
        Until(() => ZPathFindingMgr.Instance.CurStage == EPathFindingStage.EMove);
        var (last, standing) = (Walker.Place, 0f);
        Until(() =>
        {
            // On the way through a way stone he waits for the land, which takes its time.
            standing = (Walker.Place - last).Length < 0.01f && !SceneSwitchController.Instance.IsRunning ? standing + world.Frame : 0;
            last = Walker.Place;
            Assert.True(standing < 5, $"stands at {last} in {Walker.State}");
            return !ZPathFindingMgr.Instance.IsPathFinding;
        });
    }

    /// <summary>Hears everything and takes the first answer.</summary>
    /// <param name="goesOn">nobody has to ask for it</param>
    protected void TalkTo(long uuid, int flow, Action? begun = null, bool goesOn = false)
    {
        if (!goesOn)
        {
            Until(() => ZInteractionMgr.Instance.CheckInteractionUI(uuid, 1));
            walker.Tap(KeyCode.F);
        }
        Until(() => EPFlowManager.Instance.IsRunning(flow), $"talk {flow} begins");
        begun?.Invoke();
        Until(() =>
        {
            walker.Tap(GoOn);
            return !EPFlowManager.Instance.IsLoadingOrRunning(flow);
        });
        Until(() => Walker.State == EActorState.ActorStateDefault);
    }

    protected void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => world.Until(condition, LongestSeconds, $"{what} in step {Step}");

    protected long Count(int kind) => player.Data.ItemPackage.Packages[1].Items.GetValueOrDefault(kind)?.Count ?? 0;
}
