/*
 * Strikes a player twice, the first time at a chosen moment after he enters the scene, and checks
 * that he can run again after each blow. The blow is dealt on the server and its effect read on
 * the client.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using VeltEngine;
using Zproto;
using Peer = server::Zproto;

namespace Play.Tests.Moves;

[Collection(nameof(RunningGame))]
public sealed class FirstBlowTests
{
    /// <summary>Of the first one the client learns that it strikes before it learns how.</summary>
    [Theory]
    [InlineData(0, Peer.EBehitType.BehitStiffDown)]
    [InlineData(0.02f, Peer.EBehitType.BehitStiff)]
    [InlineData(0.3f, Peer.EBehitType.BehitStiff)]
    public void Who_is_struck_as_he_arrives_is_free_again(float wait, Peer.EBehitType kind)
    {
        using var world = new LocalWorld();
        var (player, walker) = (world.SignIn("arrival"), new Walker(world));
        // Unlike most waits here, this does not ask for the scene switch to be over, so the first
        // blow can fall into it.
        world.StepUntil(() => player.IsInScene);
        // As after a start of the client: it may have played with others before.
        Walker.Character.SetAttr(EAttrLocalType.EAttrStiffType, 0);
        walker.Pass(wait);
        for (var blow = 0; blow < 2; blow++)
        {
            player.Suffer(player, new(0, 1, 0, 0, [], new(kind, 1, 0, 0.3f, 0.5f, 0)), Peer.EDamageSource.Skill, 0, 1, 0, 0, null);
            // State and stiff type are both awaited, since one may arrive before the other.
            world.Until(() => Walker.State == EActorState.ActorStateStiff && Walker.Character.GetAttr<int>(EAttrLocalType.EAttrStiffType) == (int)kind, 1);
            world.Until(() => Walker.State == EActorState.ActorStateDefault, 5);
            world.Until(() => !SceneSwitchController.Instance.IsRunning);
            walker.Pass(0.5f);
            var start = Walker.Place;
            walker.Press(1, KeyCode.W);
            // One second of running has to carry him at least 1 unit; if he were still held he
            // would not get there.
            Assert.InRange((Walker.Place - start).Length, 1, 8);
        }
    }
}
