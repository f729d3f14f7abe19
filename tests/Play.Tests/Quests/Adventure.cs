extern alias server;

using System.Runtime.CompilerServices;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using Weftwright.Logic;
using Zproto;
using static Play.Tests.Scripts;

namespace Play.Tests.Quests;

/// <summary>The sample quest as somebody plays it: with keys alone, from the first step in the village to the reward.</summary>
/// <param name="stop">Looks round at the places that are worth it: when the elder speaks, then where to go, before two of the fights.</param>
sealed class Adventure(LocalWorld world, Player player, Action<string>? stop = null)
{
    const int Wish = 101, Thanks = 102, Wolf = 4, Troll = 1, Golem = 5, PickUp = 2, Coins = 1036, Potion = 1101, LeftButton = 0, LongestSeconds = 200;
    const uint Quest = 1, Camp = 1001, Lanterns = 1002, Fights = 1003, Report = 1004;

    static readonly long elder = EntityUuid.OfEntity(EEntityType.EntNpc, 5, isClient: true);

    readonly Walker walker = new(world) { Reach = 1 };

    uint Step => player.Data.QuestList?.QuestMap.GetValueOrDefault(Quest)?.StepId ?? 0;

    public void Play()
    {
        walker.GoTo(396, 445.5f);
        TalkTo(elder, Wish);
        Until(() => Step == Camp);
        stop?.Invoke("way");

        Run();
        Until(() => Step == Lanterns);
        for (var number = 1; number <= 3; number++)
            PickUpLantern(EntityUuid.OfEntity(EEntityType.EntCollection, number));
        Until(() => Step == Fights);

        Defeat(Wolf, 930, 752);
        Defeat(Troll, 886, 716);
        Defeat(Golem, 844, 652);
        Until(() => Step == Report);

        var (coins, potions, level) = (Count(Coins), Count(Potion), player.Data.RoleLevel.Level);
        Run();
        TalkTo(elder, Thanks);
        Until(() => player.Data.QuestList.FinishQuest.GetValueOrDefault(Quest));
        Assert.Equal((coins + 50, potions + 2, level + 1), (Count(Coins), Count(Potion), player.Data.RoleLevel.Level));
    }

    /// <summary>To where the quest leads.</summary>
    void Run()
    {
        Until(() => Walker.State == EActorState.ActorStateDefault && ShownStep == Step);
        walker.Tap(KeyCode.G);
        Arrive();
    }

    /// <summary>Round what is in the way, as from the map.</summary>
    void RunTo(float x, float z)
    {
        Until(() => Walker.State == EActorState.ActorStateDefault);
        ZPathFindingMgr.Instance.PathFinding(EGoalPosType.Position, SceneMgr.Instance.SceneId, 0, new(x, Walker.Place.Y, z), null);
        Arrive();
    }

    void Arrive()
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
    void TalkTo(long uuid, int flow)
    {
        Until(() => ZInteractionMgr.Instance.CheckInteractionUI(uuid, 1));
        walker.Tap(KeyCode.F);
        Until(() => EPFlowManager.Instance.IsRunning(flow));
        if (flow == Wish)
            stop?.Invoke("talk");
        Until(() =>
        {
            walker.Tap(KeyCode.F);
            return !EPFlowManager.Instance.IsLoadingOrRunning(flow);
        });
        Until(() => Walker.State == EActorState.ActorStateDefault);
    }

    void PickUpLantern(long uuid)
    {
        Until(() => ZEntityMgr.Instance.GetEntity(uuid) != null);
        var place = ZEntityMgr.Instance.GetEntity(uuid)!.GetLocalAttrVirtualPos();
        walker.GoTo(place.X, place.Z);
        Until(() => ZInteractionMgr.Instance.CheckInteractionUI(uuid, PickUp));
        walker.Tap(KeyCode.F);
        Until(() => ZEntityMgr.Instance.GetEntity(uuid) == null);
    }

    /// <summary>With all that the sword can do, and rested.</summary>
    void Defeat(int kind, float x, float z)
    {
        Until(() => player.Health == player.MaxHealth);
        RunTo(x, z);
        var enemy = ZEntityMgr.Instance.MonsterDict.Values.Where(monster => monster.BaseId == kind).MinBy(monster => Vector3.Distance(monster.GetLocalAttrVirtualPos(), Walker.Place))!;
        if (kind != Troll)
            stop?.Invoke(kind == Wolf ? "fight" : "golem");
        for (var blows = 0; ZEntityMgr.Instance.GetEntity(enemy.Uuid) != null && enemy.StateMachine.CurrentState != EActorState.ActorStateDead; blows++)
        {
            Assert.True(!player.IsDead && blows < 400, $"{enemy.BaseId} in {enemy.StateMachine.CurrentState} at {enemy.GetLocalAttrVirtualPos()} has {enemy.GetAttr<long>(EAttrType.AttrHp)} left after {blows} blows, "
                + $"the player in {Walker.State} at {Walker.Place} {player.Health}");
            // Who presses keys in turn would fall now and then.
            if (!player.IsProtected)
                player.AddBuff(Fighter.Protected, 1, null);
            var place = enemy.GetLocalAttrVirtualPos();
            if ((place - Walker.Place).Length > 4)
                walker.GoTo(place.X, place.Z);
            if (blows % 4 == 0)
                walker.Tap(blows % 8 == 0 ? KeyCode.E : KeyCode.T);
            else
                Strike();
        }
    }

    void Strike()
    {
        Input.Push(new(InputKind.MouseDown, 0, LeftButton, 0, 0));
        walker.Pass(0.1f);
        Input.Push(new(InputKind.MouseUp, 0, LeftButton, 0, 0));
        walker.Pass(0.2f);
    }

    void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => world.Until(condition, LongestSeconds, $"{what} in step {Step}");

    long Count(int kind) => player.Data.ItemPackage.Packages[1].Items.GetValueOrDefault(kind)?.Count ?? 0;
}
