extern alias server;

using Client.Tests;
using Orvex;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using Zproto;

namespace Play.Tests.Quests;

/// <summary>The sample quest as somebody plays it: with keys alone, from the first step in the village to the reward.</summary>
/// <param name="stop">Looks round at the places that are worth it: when the elder speaks, then where to go, before two of the fights.</param>
sealed class Adventure(LocalWorld land, Player who, Action<string>? stop = null) : Quester(land, who, Quest)
{
    const int Wish = 101, Thanks = 102, Wolf = 4, Troll = 1, Golem = 5, PickUp = 2, Spark = 1014, Potion = 1013, Feather = 1029, Apple = 1001, MostFalls = 1;
    const int Village = 11;
    const uint Quest = 1, Camp = 1001, Lanterns = 1002, Fights = 1003, Report = 1004;

    public void Play()
    {
        Greet("Good morning!");
        walker.GoTo(396, 445.5f);
        TalkTo(elder, Wish, () => stop?.Invoke("talk"));
        Until(() => Step == Camp);
        stop?.Invoke("way");

        Run();
        Until(() => Step == Lanterns);
        for (var number = 1; number <= 3; number++)
            PickUpLantern(EntityUuid.OfEntity(EEntityType.EntCollection, number));
        Until(() => Step == Fights);

        var feathers = Count(Feather);
        Defeat(Wolf, 930, 752);
        Gather(Feather, feathers + 1);
        Defeat(Troll, 886, 716);
        Beat(Golem, 844, 652);
        Until(() => Step == Report);

        var (sparks, potions, level) = (Count(Spark), Count(Potion), player.Data.RoleLevel.Level);
        Travel(Village, 404, 441);
        Run();
        TalkTo(elder, Thanks);
        Until(() => IsFinished);
        Assert.Equal((sparks + 3, potions + 2, level + 1), (Count(Spark), Count(Potion), player.Data.RoleLevel.Level));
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

    static string Tip => Scripts.Eval<string>("local tips = Z.UIMgr.open.tips return tips and tips.isReady and tips.ui.lab_text.text or ''")!;

    /// <summary>Another player stands near by and hears it.</summary>
    void Greet(string words)
    {
        using var friend = new Guest(world.Server, "bob");
        friend.Enter();
        Until(() => world.Server.Players.Count == 2 && world.Server.Players.All(one => one.IsPresent));
        // What covers the world while it loads lets no key through.
        Until(() =>
        {
            if (!Scripts.Eval<bool>("return Z.UIMgr.open.chat ~= nil"))
                walker.Tap(KeyCode.Return);
            return Scripts.Eval<bool>("return Z.UIMgr.open.chat ~= nil and Z.UIMgr.open.chat.isReady == true");
        });
        walker.Pass(0.3f);
        Input.Push(new(InputKind.Text, 0, 0, 0, 0, words));
        walker.Tap(KeyCode.Return);
        Until(() =>
        {
            friend.Step();
            return friend.Heard.Contains($"{player.Name}: {words}");
        });
        walker.Tap(KeyCode.Escape);
        Until(() => Scripts.Eval<bool>("return Z.UIMgr.open.chat == nil"));
    }

    /// <summary>What an enemy has left, and reads its name.</summary>
    void Gather(int kind, long count)
    {
        var isNamed = false;
        Until(() =>
        {
            Protect();
            isNamed |= Tip.EndsWith("× 1");
            if (Count(kind) < count && player.Scene.Actors.OfType<Drop>().FirstOrDefault() is { } loot)
                walker.RunFor(0.1f, () => new(loot.Target.X, Walker.Place.Y, loot.Target.Z), isAway: false);
            return isNamed && Count(kind) == count;
        });
    }

    /// <summary>Who presses keys in turn would fall now and then.</summary>
    void Protect()
    {
        if (!player.IsProtected)
            player.AddBuff(Fighter.Protected, 1, null);
    }

    /// <summary>What lies ready to hand. Other enemies may be about; who has got well meanwhile is not hungry any more.</summary>
    void Eat()
    {
        var apples = Count(Apple);
        Until(() =>
        {
            Protect();
            walker.Tap(KeyCode.Alpha1);
            return Count(Apple) < apples || player.Health == player.MaxHealth;
        });
    }

    /// <summary>As the map does it, to a way stone that he has been at.</summary>
    void Travel(int stone, float x, float z)
    {
        Until(() => Walker.State == EActorState.ActorStateDefault);
        LuaAsyncBridge.ClientReqSwitchSceneByTransfer(SceneMgr.Instance.SceneId, stone);
        Until(() => (Walker.Place - new Vector3(x, Walker.Place.Y, z)).Length < 5 && !SceneSwitchController.Instance.IsRunning);
    }

    /// <summary>Unprotected; who falls comes back once.</summary>
    void Beat(int kind, float x, float z)
    {
        for (var falls = 0;; falls++)
        {
            Assert.True(falls <= MostFalls, "the enemy is too strong");
            if (new Duel(walker, player, Approach(kind, x, z)).Fight())
            {
                if (player.Health < player.MaxHealth)
                    Eat();
                return;
            }
            Until(() => !player.IsDead && Walker.State == EActorState.ActorStateDefault);
        }
    }

    /// <summary>Rested.</summary>
    ZEntity Approach(int kind, float x, float z)
    {
        Until(() => player.Health == player.MaxHealth);
        RunTo(x, z);
        var enemy = ZEntityMgr.Instance.MonsterDict.Values.Where(monster => monster.BaseId == kind).MinBy(monster => Vector3.Distance(monster.GetLocalAttrVirtualPos(), Walker.Place))!;
        if (kind != Troll)
            stop?.Invoke(kind == Wolf ? "fight" : "golem");
        return enemy;
    }

    /// <summary>With all that the sword can do.</summary>
    void Defeat(int kind, float x, float z)
    {
        var enemy = Approach(kind, x, z);
        for (var blows = 0; ZEntityMgr.Instance.GetEntity(enemy.Uuid) != null && enemy.StateMachine.CurrentState != EActorState.ActorStateDead; blows++)
        {
            Assert.True(!player.IsDead && blows < 400, $"{enemy.BaseId} in {enemy.StateMachine.CurrentState} at {enemy.GetLocalAttrVirtualPos()} has {enemy.GetAttr<long>(EAttrType.AttrHp)} left after {blows} blows, "
                + $"the player in {Walker.State} at {Walker.Place} {player.Health}");
            Protect();
            var place = enemy.GetLocalAttrVirtualPos();
            if ((place - Walker.Place).Length > 4)
                walker.GoTo(place.X, place.Z);
            if (blows % 4 == 0)
                walker.Tap(blows % 8 == 0 ? KeyCode.E : KeyCode.T);
            else
                walker.Strike();
        }
    }
}
