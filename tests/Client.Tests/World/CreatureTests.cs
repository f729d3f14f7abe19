extern alias server;

using Orvex;
using Orvex.ZGame;
using server::VexorServer.World;
using VeltEngine;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class CreatureTests(RunningGame game)
{
    [Fact]
    public void Creatures_keep_an_eye_on_who_comes_near()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && !StageMgr.Instance.IsLoading);
        player.Teleport(new(257, 30, 338, 0));
        world.StepUntil(() => Looks().Any(look => look.Weight == 1 && Vector3.Angle(look.Head!.Forward, Eyes - look.Head.Position) < 15));
        player.Teleport(player.Scene.Born);
        world.StepUntil(() => Looks().All(look => !look.Active));

        IEnumerable<HeadIK> Looks() => player.Seen.Select(uuid => (ZEntityMgr.Instance.GetEntity(uuid)?.Model?.ModelGoComp as ModelGoComp)?.UGo?.GetComponentInChildren<HeadIK>(true)).OfType<HeadIK>();
    }

    static Vector3 Eyes => ZEntityMgr.Instance.PlayerEnt!.Model!.GetLookAtPosition();
}
