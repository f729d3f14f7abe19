extern alias server;

using Orvex;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using static Client.Tests.Encounter;

namespace Client.Tests;

/// <summary>How a fight feels to the one who plays.</summary>
[Collection(nameof(RunningGame))]
public sealed class ResponseTests(RunningGame game)
{
    [Fact]
    public void Keys_show_in_the_next_frame_and_a_dash_ends_any_blow()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        SignIn(world);
        var walker = new Walker(world);
        var hand = Magic.EntityUtility.SearchChildrenTransform(((ZModelScenode)Walker.Character.Model!.ModelGoComp!.ModelScenode!).UGo!.Transform, "R_Hand_J", false)!;
        foreach (var later in (float[])[0.05f, 0.3f, 0.6f])
        {
            world.StepUntil(() => Walker.State == EActorState.ActorStateDefault);
            walker.Pass(1);
            var before = hand.Position;
            Input.Push(new(InputKind.MouseDown, 0, 0, 0, 0));
            walker.Pass(world.Frame);
            Assert.Equal(EActorState.ActorStateSkill, Walker.State);
            Assert.True(Vector3.Distance(before, hand.Position) > 0.001f, "the body waits");
            walker.Pass(later);
            Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
            Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.LeftShift, 0, 0));
            walker.Pass(world.Frame);
            Assert.Equal(EActorState.ActorStateRush, Walker.State);
            Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.LeftShift, 0, 0));
        }
    }

    /// <summary>Others run and are pushed as the server tells now and then; what is drawn goes evenly.</summary>
    [Fact]
    public void Who_is_pushed_slides_and_does_not_jump()
    {
        const int lastBlow = 110501;
        const float fastest = 8;
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        var friend = new Visitor(1, player.Place with { Z = player.Place.Z + 3 }, player.Scene, new(1));
        player.Scene.Add(friend);
        world.StepUntil(() => ZEntityMgr.Instance.GetEntity(friend.Uuid)?.Model?.AnimComp is { IsLoadedCompleted: true });
        var shown = ZEntityMgr.Instance.GetEntity(friend.Uuid)!;
        new Walker(world).Pass(1);
        friend.Suffer(player, FightTables.Blow(server::Zproto.EDamageSource.Skill, lastBlow, 1)!, server::Zproto.EDamageSource.Skill, 1105, 1, 0, 1, null);
        world.StepUntil(() => shown.StateMachine.CurrentState == EActorState.ActorStateStiff);
        var (begin, last) = (shown.GetAttrGoPosition(), shown.GetAttrGoPosition());
        world.StepUntil(() =>
        {
            Assert.InRange(Vector3.Distance(last, shown.GetAttrGoPosition()) / world.Frame, 0, fastest);
            last = shown.GetAttrGoPosition();
            return shown.StateMachine.CurrentState != EActorState.ActorStateStiff;
        });
        Assert.InRange(Vector3.Distance(begin, last), 0.5f, 1.5f);
    }

    [Fact]
    public void The_camera_stays_calm_among_blows()
    {
        const float most = 0.1f, turn = 2;
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = SignIn(world);
        Meet(world, player, Golem);
        new Walker(world).Pass(1);
        var (strike, camera, left) = (Striking(), Camera.Main!.Transform, 4f);
        var (place, facing) = (camera.Position, camera.Rotation);
        world.StepUntil(() =>
        {
            Assert.InRange(Vector3.Distance(place, camera.Position), 0, most);
            Assert.InRange(Quaternion.Angle(facing, camera.Rotation), 0, turn);
            (place, facing) = (camera.Position, camera.Rotation);
            strike();
            return (left -= world.Frame) < 0;
        });
        Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
    }
}
