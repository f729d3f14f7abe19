extern alias server;

using Orvex;
using Orvex.ZAnim;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using Blow = server::Zproto.EBehitType;

namespace Client.Tests;

/// <summary>Whatever the player was doing: the dead lie where they fell, do nothing, and get up again.</summary>
[Collection(nameof(RunningGame))]
public sealed class DeathTests(RunningGame game)
{
    const int Rounds = 8;

    static readonly Place Lake = new(700, 24, 500, 0);

    [Fact]
    public void The_dead_lie_still_and_get_up_again()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld { Frame = 1 / 30f };
        var player = Encounter.SignIn(world);
        var killer = Encounter.Find(player, 42);
        Action[] deeds = [() => { }, Jump, () => Tap(KeyCode.E, EActorState.ActorStateSkill), () => Tap(KeyCode.LeftShift, EActorState.ActorStateRush), Swim];
        var reactions = Enum.GetValues<Blow>().Where(type => type < Blow.BehitStiffThrowMove).ToArray();
        var ears = new Ears();
        world.OnFrame += () => ears.Listen(Walker.Character);
        for (var round = 0; round < Rounds; round++)
        {
            deeds[round % deeds.Length]();
            var type = reactions[round % reactions.Length];
            var wasIn = Walker.State;
            var blow = new BlowRule(0, player.MaxHealth * 2, 0, default, [], type == Blow.BehitNormal ? null : new(type, 4, type == Blow.BehitStiffAir ? 6 : 0, 0.4f, 0.5f, 0));
            player.Suffer(killer, blow, server::Zproto.EDamageSource.Skill, 1203, 1, 0, 1, null);
            ears.Take();
            world.StepUntil(() => Walker.State == EActorState.ActorStateDead);
            Pass(2);
            var (place, what) = (Walker.Place, $"round {round}: killed by {type} in {wasIn}");
            Assert.True(Walker.Character.CtrlComp!.CharCtrl!.IsGrounded || Walker.Character.GetAttr<bool>(EAttrLocalType.EIsInWater), $"{what}, hangs at {place}");
            foreach (var key in (KeyCode[])[KeyCode.W, KeyCode.Space, KeyCode.E, KeyCode.T, KeyCode.LeftShift])
                Hold(key, true);
            Pass(1);
            Assert.True(Walker.State == EActorState.ActorStateDead && (Walker.Place - place).Length < 0.1f, $"{what}, acts: {Walker.State}, moved {(Walker.Place - place).Length} m");
            Assert.Single(ears.Heard, sound => sound == "Player_Death");
            var body = Walker.Character.Model!;
            Assert.True(body.AnimComp!.ControllerState.baseStateEnum == EAnimBase.EDead && body.GetHeadPosition().Y < place.Y + 0.7f, $"{what}, plays {body.AnimComp.ControllerState.baseStateEnum} with the head at {body.GetHeadPosition().Y - place.Y} m");
            foreach (var key in (KeyCode[])[KeyCode.W, KeyCode.Space, KeyCode.E, KeyCode.T, KeyCode.LeftShift])
                Hold(key, false);
            world.StepUntil(() => Walker.State == EActorState.ActorStateDefault && !SceneSwitchController.Instance.IsRunning && !StageMgr.Instance.IsLoading);
            Assert.Equal((player.MaxHealth, EAnimBase.EStiffStandup), (Walker.Character.GetAttr<long>(EAttrType.AttrHp), Walker.Character.GetAttrAnimBase()!.states[0]));
            // Nobody is struck right after his return.
            world.StepUntil(() => !player.IsProtected);
        }

        void Jump()
        {
            Tap(KeyCode.Space, EActorState.ActorStateJump);
            Pass(0.15f);
        }

        void Swim()
        {
            player.Teleport(Lake);
            world.StepUntil(() => Walker.State == EActorState.ActorStateSwim && !SceneSwitchController.Instance.IsRunning);
            Pass(0.5f);
        }

        void Tap(KeyCode key, EActorState until)
        {
            // A skill may still be cooling down.
            var frame = 0;
            world.StepUntil(() =>
            {
                if (frame++ % 15 == 0)
                    Hold(key, frame % 30 == 1);
                return Walker.State == until;
            });
            Hold(key, false);
        }

        void Pass(float seconds) => world.StepUntil(() => (seconds -= world.Frame) < 0);
    }

    static void Hold(KeyCode key, bool isDown) => Input.Push(new(isDown ? InputKind.KeyDown : InputKind.KeyUp, 0, (int)key, 0, 0));
}
