/*
 * Tests what happens when another input falls into the short time in which a mount comes or goes.
 * The tests vary the wait before that input, or the length of the key presses, and then check that
 * the player is in no state he can't leave: he rushes, walks, jumps or rides as usual. Leave is
 * the common way down and returns only when client and server agree that he stands.
 */
extern alias server;

using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Play.Tests.Rides;

/// <summary>The player does something else just as the server puts him on a mount, or as he gets off it.</summary>
[Collection(nameof(RunningGame))]
public sealed class SameMomentTests : Meadow
{
    /// <summary>
    /// The state, the control of the ride and the model's parent are all asked for, as the state
    /// alone doesn't show that he has been seated.
    /// </summary>
    static bool IsOnVehicle => Walker.State == EActorState.ActorStateRideControl && Me.IsRidingControl && Me.Model!.HasParent();

    /// <summary>In one of these moments the server has just put him on it.</summary>
    [Theory]
    [InlineData(KeyCode.Mouse0)]
    [InlineData(KeyCode.LeftShift)]
    public void Who_does_something_else_as_his_mount_comes_is_free_afterwards(KeyCode other)
    {
        // Sweeps the moment of the other key from 0.28 to about 0.43 seconds after the call, in
        // steps of 0.01.
        for (var wait = 0.28f; wait < 0.44f; wait += 0.01f)
        {
            Scripts.Run($"require('play.mounts').Call({StagForTwo})");
            walker.Pass(wait);
            walker.Press(0.05f, other);
            walker.Pass(1);
            // Either outcome is allowed, riding or not. Leave is only for a rider, because the
            // same key opens the choice of mounts for somebody on foot.
            if (Me.IsRiding)
                Leave();
            world.Until(() => Walker.State == EActorState.ActorStateDefault, 2);
            // Others may need their time after the last ones.
            walker.Pass(1);
            walker.Press(0.05f, KeyCode.LeftShift);
            // The wait is compared along with the state so that a failure tells which moment it
            // was.
            Assert.Equal((wait, EActorState.ActorStateRush), (wait, Walker.State));
            world.Until(() => Walker.State == EActorState.ActorStateDefault, 2);
        }
        Call(StagForTwo);
        world.Until(() => IsOnVehicle, 3);
        Leave();
    }

    [Fact]
    public void Who_gets_off_right_after_a_gesture_stands_and_walks()
    {
        foreach (var wait in (float[])[0.01f, 0.05f, 0.1f, 0.2f])
        {
            Call(StagForTwo);
            world.Until(() => IsOnVehicle);
            Scripts.Run("require('play.gestures').Play(1)");
            walker.Pass(wait);
            Leave();
            var start = Walker.Place;
            walker.Press(1, KeyCode.W);
            // The lower limit catches somebody who is held in place by the gesture or the mount.
            Assert.InRange((Walker.Place - start).Length, 1, 8);
            walker.Press(0.1f, KeyCode.Space);
            Assert.Equal(EActorState.ActorStateJump, Walker.State);
            world.Until(() => Walker.State == EActorState.ActorStateDefault, 3);
        }
    }

    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.04f)]
    [InlineData(0.07f)]
    public void Who_calls_twice_rides_the_first_one(float apart)
    {
        // The two choices pick different entries, and the ride must be the one of the first.
        Choose(KeyCode.LeftArrow, KeyCode.F);
        Choose(KeyCode.F);
        world.Until(() => IsOnVehicle, 3);
        Assert.Equal(StagForTwo, Scripts.Eval<int>("return require('play.mounts').Ridden()"));
        walker.Pass(1);
        var start = Walker.Place;
        walker.Press(1, KeyCode.W);
        Assert.InRange((Walker.Place - start).Length, 3, 12);
        Leave();

        void Choose(params KeyCode[] keys)
        {
            walker.Press(apart, KeyCode.H);
            // The keys for the choice are pressed only once the screen is ready to take them.
            world.Until(() => Scripts.Eval<bool>("return Z.UIMgr.open.mounts ~= nil and Z.UIMgr.open.mounts.isReady == true"));
            walker.Press(apart, keys);
        }
    }

    [Theory]
    [InlineData(Stag)]
    [InlineData(Bird)]
    public void Who_mounts_again_at_once_sees_his_mount(int kind)
    {
        Call(Stag);
        world.Until(() => Me.IsRidingControl, 5);
        walker.Pass(1);
        Leave();
        // Called with no pause after getting off, so that the old mount may still be vanishing
        // while the new one appears.
        Scripts.Run($"require('play.mounts').Call({kind})");
        var most = 0f;
        world.Until(() =>
        {
            // Keeps the highest dissolution seen at any check; no mount yet counts as 0. A single
            // moment of fading would make the result differ from 0.
            most = Math.Max(most, Mount?.PureComponents.Get<ModelDissolutionComponent>().Value ?? 0);
            return Me.IsRidingControl;
        }, 5);
        Assert.Equal(0, most);
        Leave();
        // The last one still takes its time to vanish.
        world.Until(() => ZModelManager.Instance.TryGetDelayReturnModel(Me, ESummonModelType.ERide, out var leaving) && leaving.PureComponents.Get<ModelDissolutionComponent>().Value > 0.3f, 1);
    }

    void Leave()
    {
        walker.Press(0.05f, KeyCode.H);
        // Waits for the server's state as well, since the client may stand before the server knows
        // of it.
        world.Until(() => !Me.IsRiding && Walker.State == EActorState.ActorStateDefault && player.State == server::Zproto.EActorState.ActorStateDefault, 3);
    }
}
