/*
 * Drops a player from high above the meadow, lets the server set the state for a fall out of the
 * world and then the default state, and checks that the client follows each time.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using Zproto;

namespace Play.Tests.Moves;

[Collection(nameof(RunningGame))]
public sealed class AbyssTests
{
    [Fact]
    public void Who_falls_out_of_the_world_falls_on_until_the_server_puts_him_elsewhere()
    {
        using var world = new LocalWorld();
        var (player, walker) = (world.SignIn("abby"), new Walker(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        player.Teleport(new(394, 148, 437, 0));
        world.Until(() => Walker.State == EActorState.ActorStateFall);
        walker.Pass(0.1f);
        player.Set(server::Zproto.EAttrType.AttrState, (int)EActorState.ActorStateFallTelePort);
        world.Until(() => Walker.State == EActorState.ActorStateFallTelePort);
        var from = Walker.Place.Y;
        walker.Pass(1);
        // He has to keep falling in this state, at about 10 units in the one second that passed.
        Assert.InRange(from - Walker.Place.Y, 9.5f, 10.5f);
        player.Set(server::Zproto.EAttrType.AttrState, (int)EActorState.ActorStateDefault);
        world.Until(() => Walker.State == EActorState.ActorStateDefault, 15);
        var body = ZEntityMgr.Instance.PlayerEnt!;
        Assert.True(ZEntityHelper.TryGetDisappearDeadCfg(body, out var dissolved));
        // The dissolving buff must be gone with the state, or the body would keep it after the
        // return.
        Assert.False(ZEntityHelper.HasClientBuff(body, dissolved.BuffId));
    }
}
