/*
 * Walks a player to a trunk, sits down with the key, turns on the seat and gets up again, all
 * through real key input. The constructor signs in and teleports near the trunk, and waits there
 * until the scene and the player are at rest. The test then reads the sitting stage, the animation
 * shown and the rotation from the player's character.
 */
using Orvex;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Play.Tests.Interactions;

/// <summary>Somebody sits down on a trunk, looks about and goes his way.</summary>
[Collection(nameof(RunningGame))]
public sealed class SeatTests : IDisposable
{
    const int Trunk = 101001, Sit = 3;

    static readonly Vector3 seat = new(902.41f, 32.8f, 715.5f);
    static readonly long trunk = ZEntity.EntIdToUuid(EEntityType.EntStaticObject, Trunk);

    readonly LocalWorld world = new();
    readonly Walker walker;

    public SeatTests()
    {
        var player = world.SignIn("maya");
        walker = new(world) { Reach = 1 };
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Teleport(new(899, 33, 719, 0));
        world.StepUntil(() => (Walker.Place - seat).Length < 10 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
    }

    /// <summary>
    /// Reads the first state of the highest animation anew on each call; it needs a loaded model
    /// that is playing something.
    /// </summary>
    static EAnimBase Shown => Walker.Character.Model!.GetHighestAnimBase()!.states[0];

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_seat_is_taken_and_left_with_keys()
    {
        // The second round shows that getting up leaves both the seat and the player ready for
        // another turn.
        for (var i = 0; i < 2; i++)
        {
            walker.GoTo(901.4f, 716.6f);
            world.Until(() => ZInteractionMgr.Instance.CheckInteractionUI(trunk, Sit));
            walker.Tap(KeyCode.F);
            world.Until(() => Walker.Character.GetInteractSitStage() == EInteractSitStage.ELoop);
            Assert.True((Walker.Place - seat).Length < 0.04f, $"sits at {Walker.Place}");
            Assert.True(Walker.Character.Model.GetAttrActionInfoIsForceUpper());

            walker.Pass(1);
            // Taken after a second of sitting, so that the turn of sitting down is not counted in
            // the angle below.
            var facing = Walker.Character.GetLocalAttrVirtualRot();
            Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.D, 0, 0));
            walker.Pass(0.3f);
            Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.D, 0, 0));
            // Checked right after the key is released, while the turn is still playing; a second
            // later the loop must be back.
            Assert.Contains(Shown, new[] { EAnimBase.ESitTurnL, EAnimBase.ESitTurnR });
            walker.Pass(1);
            Assert.Equal(EAnimBase.ESitLoop, Shown);
            // The angle has no sign, so a turn to either side passes.
            Assert.InRange(Quaternion.Angle(facing, Walker.Character.GetLocalAttrVirtualRot()), 29, 61);
            Assert.Equal(EInteractSitStage.ELoop, Walker.Character.GetInteractSitStage());

            walker.Tap(KeyCode.F);
            world.Until(() => Walker.State == EActorState.ActorStateDefault && Walker.Character.GetCharInteractionState() == ECharInteractionState.ENone);
            Assert.False(Walker.Character.Model.GetAttrActionInfoIsForceUpper());
        }
    }
}
