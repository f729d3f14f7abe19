extern alias server;

using Orvex;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using Zproto;

namespace Play.Tests.Quests;

/// <summary>The sample quest as somebody plays it: with keys alone, from the first step in the village to the reward.</summary>
/// <param name="stop">Looks round at the places that are worth it: when the elder speaks, then where to go, before two of the fights.</param>
sealed class Adventure(LocalWorld world, Player who, Action<string>? stop = null) : Quester(world, who, Quest)
{
    const int Wish = 101, Thanks = 102, Wolf = 4, Troll = 1, Golem = 5, PickUp = 2, Coins = 1036, Potion = 1013, LeftButton = 0;
    const uint Quest = 1, Camp = 1001, Lanterns = 1002, Fights = 1003, Report = 1004;

    public void Play()
    {
        walker.GoTo(396, 445.5f);
        TalkTo(elder, Wish, () => stop?.Invoke("talk"));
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
        Until(() => IsFinished);
        Assert.Equal((coins + 50, potions + 2, level + 1), (Count(Coins), Count(Potion), player.Data.RoleLevel.Level));
    }

    /// <summary>Round what is in the way, as from the map.</summary>
    void RunTo(float x, float z)
    {
        Until(() => Walker.State == EActorState.ActorStateDefault);
        ZPathFindingMgr.Instance.PathFinding(EGoalPosType.Position, SceneMgr.Instance.SceneId, 0, new(x, Walker.Place.Y, z), null);
        Arrive();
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
}
