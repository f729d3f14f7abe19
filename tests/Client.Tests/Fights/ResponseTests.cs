/*
 * Measures how soon the body answers input. A blow must change the state and move the hand within
 * one frame of the mouse press, and a dash must break that blow off at three different moments.
 * Everything is loaded and one blow is struck beforehand, so that loading time does not count.
 */
using Orvex;
using Orvex.ZGame;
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
        BoneTransformBinder hand = default;
        // The hand is bound only once the model has its body and animations, as its position is
        // the measure further down.
        world.StepUntil(() => Walker.Character.Model is { AnimComp.IsLoadedCompleted: true, ModelGoComp: { } body } && body.TryBindTransform("R_Hand_J", ref hand));
        var walker = new Walker(world);
        // The first blow may have to wait until all that it needs is loaded.
        var strike = Striking();
        world.StepUntil(() =>
        {
            strike();
            return Walker.State == EActorState.ActorStateSkill;
        });
        // Striking may have left the button down, and the loop needs a fresh press.
        Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
        // Seconds into the blow at which the dash comes: near its start, further in, and late.
        foreach (var later in (float[])[0.05f, 0.3f, 0.6f])
        {
            world.StepUntil(() => Walker.State == EActorState.ActorStateDefault && CanDash);
            walker.Pass(1);
            var before = hand.Position;
            Input.Push(new(InputKind.MouseDown, 0, 0, 0, 0));
            walker.Pass(world.Frame);
            Assert.Equal(EActorState.ActorStateSkill, Walker.State);
            // The state alone could change while the pose stands still, so the hand must have
            // moved as well.
            Assert.True(Vector3.Distance(before, hand.Position) > 0.001f, "the body waits");
            walker.Pass(later);
            Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
            Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.LeftShift, 0, 0));
            walker.Pass(world.Frame);
            Assert.Equal(EActorState.ActorStateRush, Walker.State);
            Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.LeftShift, 0, 0));
            walker.Pass(world.Frame);
        }
    }
}
