/*
 * Cuts the link between client and server around an answer in a talk and around a death, and
 * checks that each takes effect once. BreakOff sets a hook that closes the links, Pass lets time
 * go by, and ComeBack removes the hook and waits until the player is connected again. Each test
 * ends by walking, since a character can look well and still be stuck or be somewhere else for the
 * server.
 */
extern alias server;

using Client.Tests;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using Quilmet.ZRpc;
using server::VexorServer.World;
using VeltEngine;
using Weftwright.Logic;
using Zproto;
using static Play.Tests.Scripts;

namespace Play.Tests.Quests;

/// <summary>The connection is away for a while in the midst of what must happen once.</summary>
[Collection(nameof(RunningGame))]
public sealed class LostConnectionTests : IDisposable
{
    const int Wish = 101, Accept = 0;
    const uint Quest = 1, Camp = 1001;

    readonly LocalWorld world = new();
    // A player who never gives up.
    readonly ReconnectPanel panel = new(insists: true);
    readonly Player player;

    public LostConnectionTests()
    {
        player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
    }

    public void Dispose()
    {
        EPFlowManager.Instance.StopAllFlows();
        panel.Dispose();
        world.Dispose();
    }

    /// <summary>
    /// The seconds of loss before and after the answer: he answers late in the loss, right at its
    /// start, or in the middle.
    /// </summary>
    [Theory]
    [InlineData(1f, 0f)]
    [InlineData(0f, 1f)]
    [InlineData(1f, 1f)]
    public void An_answer_counts_once(float before, float after)
    {
        player.Teleport(new(394, 48.2f, 443, 0));
        world.Until(() => Walker.State == EActorState.ActorStateDefault && (Walker.Place - new Vector3(394, Walker.Place.Y, 443)).Length < 1);
        EPFlowFromLuaBridge.StartFlow(Wish);
        world.Until(() => EPFlowManager.Instance.IsRunning(Wish));
        EPFlowManager.Instance.SkipFlow(Wish);
        world.Until(() => IsAsked);

        // The largest number of quests seen at once while waiting. It has to be exactly 1, so a
        // second quest that vanishes again is noticed too.
        var steps = 0;
        BreakOff();
        Pass(before);
        EPFlowFromLuaBridge.OnOptionSelected(Accept);
        Pass(after);
        ComeBack();
        world.Until(() =>
        {
            steps = Math.Max(steps, player.Data.QuestList.QuestMap.Count);
            return ShownStep == Camp && !EPFlowManager.Instance.IsLoadingOrRunning(Wish);
        });
        // One more second, in which a belated repetition could still show itself.
        Pass(1);
        Assert.Equal((1, Camp, Camp), (steps, player.Data.QuestList.QuestMap[Quest].StepId, ShownStep));
        Assert.Equal((false, false, EActorState.ActorStateDefault), (ZEntityMgr.Instance.IsInTalking, Eval<bool>("return Z.UIMgr.open.talk ~= nil"), Walker.State));
        AssertWalks();
    }

    /// <param name="after">seconds from the death to the loss</param>
    /// <param name="away">how long it lasts; the dead get up after five</param>
    [Theory]
    [InlineData(1f, 1f)]
    [InlineData(3f, 4f)]
    [InlineData(5.3f, 0.5f)]
    public void The_dead_get_up_once(float after, float away)
    {
        var returns = 0;
        // A copy, because the package itself would be compared with itself at the end.
        var coins = player.Data.ItemPackage.Clone();
        player.Suffer(player, new(0, player.MaxHealth * 2, 0, default, [], null), default, 0, 0, 0, 0, null);
        world.Until(() => Walker.State == EActorState.ActorStateDead);
        // He gets up after five seconds. A loss from 1 to 2 s is over before that, one from 3 to 7
        // s covers it, and one from 5.3 to 5.8 s comes just after it.
        Pass(after);
        BreakOff();
        Pass(away);
        ComeBack();
        // Starts as dead, so getting up during the loss is counted at the first look. After that
        // only a change from dead to not dead adds one.
        var wasDead = true;
        world.Until(() =>
        {
            var isDead = Walker.State == EActorState.ActorStateDead;
            returns += wasDead && !isDead ? 1 : 0;
            wasDead = isDead;
            return Walker.State == EActorState.ActorStateDefault && !Eval<bool>("return Z.UIMgr.open.fallen ~= nil");
        });
        Pass(1);
        Assert.Equal((1, EActorState.ActorStateDefault, (long)player.MaxHealth), (returns, Walker.State, Walker.Character.GetAttr<long>(EAttrType.AttrHp)));
        Assert.InRange(player.Scene.Born.DistanceTo(player.Place), 0, 2);
        Assert.Equal(coins, player.Data.ItemPackage);
        AssertWalks();
    }

    /// <summary>Whoever tries to come back is thrown out again.</summary>
    void BreakOff() => world.OnFrame = () =>
    {
        // Goes through a copy of the list, since closing a link may take it out of the list.
        foreach (var link in world.Server.WorldLinks.ToArray())
            link.Close();
    };

    void ComeBack()
    {
        // The hook has to go first, or it would close every new link and the wait could not
        // succeed.
        world.OnFrame = null;
        world.Until(() => player.IsPresent && ZRpcCtrl.Instance.IsConnected(ChannelType.World) && !SceneSwitchController.Instance.IsRunning);
    }

    /// <summary>
    /// Counts its own parameter down by one frame at each check. With 0 the first check is already
    /// enough.
    /// </summary>
    void Pass(float seconds) => world.StepUntil(() => (seconds -= world.Frame) < 0);

    /// <summary>Here and for the server.</summary>
    void AssertWalks()
    {
        var place = Walker.Place;
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.S, 0, 0));
        world.Until(() => (Walker.Place - place).Length > 2);
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.S, 0, 0));
        // The server may lag behind the client by less than 0.5 on the ground; height is left out.
        world.Until(() => new Vector2(player.Place.X - Walker.Place.X, player.Place.Z - Walker.Place.Z).Length < 0.5f);
    }
}
