extern alias server;

using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using Zproto;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class BlowTests(RunningGame game)
{
    const int Wolf = 40;

    [Fact]
    public void A_wolf_falls_to_the_sword()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        world.OnFrame = ZServerTime.Instance.ForceSyncServerTime;
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !StageMgr.Instance.IsLoading);
        var wolf = Find(player, Wolf);
        player.Teleport(wolf.Place with { X = wolf.Place.X + 1.5f, Dir = 270 });
        world.StepUntil(() => ZEntityMgr.Instance.GetEntity(wolf.Uuid)?.Model?.AnimComp is { IsLoadedCompleted: true } && !StageMgr.Instance.IsLoading);
        var shown = ZEntityMgr.Instance.GetEntity(wolf.Uuid)!;
        Assert.Equal(wolf.MaxHealth, shown.GetAttr<long>(EAttrType.AttrHp));

        var frame = 0;
        world.StepUntil(() =>
        {
            if (frame++ % 10 == 0)
                Input.Push(new(frame % 20 == 1 ? InputKind.MouseDown : InputKind.MouseUp, 0, 0, 0, 0));
            return wolf.IsDead;
        });
        world.StepUntil(() => shown.StateMachine.CurrentState == EActorState.ActorStateDead && shown.GetAttr<long>(EAttrType.AttrHp) == 0);
    }

    /// <param name="id">as the tables of the land call it</param>
    static Fighter Find(Player player, int id) => player.Scene.Actors.OfType<Fighter>().Single(one => one is not Player && one.Id == id);
}
