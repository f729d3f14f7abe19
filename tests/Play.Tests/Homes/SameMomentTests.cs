/*
 * Checks that opening and closing the editor stays sound when another action falls into the same
 * moment. Walker presses keys at short intervals while the tests watch the player's state on the
 * client and, through estate.Owner, on the server. After each collision the player must be either
 * furnishing or idle, and must be able to act or begin again afterwards. Estate.Chosen tells how
 * the editor stands: -1 when closed, 0 when open with nothing chosen.
 */
extern alias server;

using Orvex;
using Orvex.ZInput;
using VeltEngine;
using Zproto;
using Peer = server::Zproto;

namespace Play.Tests.Homes;

/// <summary>The player does something else just as he begins to furnish.</summary>
[Collection(nameof(RunningGame))]
public sealed class SameMomentTests : IDisposable
{
    static readonly server::VexorServer.World.Place lawn = new(476, 40.6f, 409, 330);

    readonly LocalWorld world = new();
    readonly Estate estate;
    readonly Walker walker;

    public SameMomentTests()
    {
        estate = new(world, "nina");
        walker = new(world);
    }

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(KeyCode.LeftShift, EActorState.ActorStateRush)]
    [InlineData(KeyCode.Space, EActorState.ActorStateJump)]
    [InlineData(KeyCode.Mouse0, EActorState.ActorStateSkill)]
    [InlineData(KeyCode.None, EActorState.ActorStateAction)]
    public void He_furnishes_and_is_free_afterwards(KeyCode other, EActorState deed)
    {
        // The gap between the two actions is varied, since the clash may depend on which step of
        // opening the second one hits.
        foreach (var wait in (float[])[0.01f, 0.02f, 0.03f, 0.05f, 0.1f])
        {
            GoToLawn();
            // Kept to show that a jump doesn't leave him furnishing in mid-air.
            var ground = Walker.Place.Y;
            walker.Press(wait, KeyCode.N);
            Do();
            world.Until(() => Estate.Chosen == 0 && Walker.State == EActorState.ActorStateHomelandEdit, 3);
            walker.Pass(1);
            // Client and server have separate enum types for the state, so each is compared with
            // its own value.
            Assert.Equal((EActorState.ActorStateHomelandEdit, Peer.EActorState.ActorStateHomelandEdit), (Walker.State, estate.Owner.State));
            Assert.Equal(ground, Walker.Place.Y, 0.1f);

            estate.End();
            walker.Pass(0.5f);
            // The very action that gave way to the editor must work once it is closed, and the
            // server has to see it too.
            Do();
            world.Until(() => Walker.State == deed && (int)estate.Owner.State == (int)deed, 1);
            walker.Pass(1);
        }

        void Do()
        {
            // None stands for a gesture, which is started from Lua because it has no key here.
            if (other == KeyCode.None)
                Scripts.Run("require('play.gestures').Play(1)");
            else
                walker.Press(0.05f, other);
        }
    }

    [Theory]
    [InlineData(KeyCode.N)]
    [InlineData(KeyCode.Escape)]
    public void Who_ends_before_all_is_there_stands(KeyCode end)
    {
        walker.Press(0.02f, KeyCode.N);
        // Waits only until the editor is registered, not until it is ready, so that the end key
        // arrives while it is still opening.
        world.Until(() => Scripts.Eval<bool>("return Z.UIMgr.open.home_editor ~= nil"), 1);
        walker.Press(0.02f, end);
        world.Until(() => Estate.Chosen == -1 && !Scripts.Eval<bool>("return Z.UIMgr:IsActive('home_editor')") && Walker.State == EActorState.ActorStateDefault, 1);
        // A full round afterwards shows that nothing of the broken-off start is left behind.
        estate.Begin();
        estate.End();
    }

    /// <summary>The right button turns the camera, and the pointer is away meanwhile.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_ends_while_he_looks_round_walks(bool isAtOnce)
    {
        GoToLawn();
        estate.Begin();
        Input.Push(new(InputKind.MouseDown, 0, 1, 0, 0));
        walker.Pass(0.05f);
        for (var frame = 0; frame < 4; frame++)
        {
            walker.Pass(world.Frame);
            Assert.True(ZMouseManager.Instance.IsMouseLock);
        }
        // Either the button is released just before Escape, or it is still down when the editor
        // closes and comes up only afterwards.
        if (isAtOnce)
            Input.Push(new(InputKind.MouseUp, 0, 1, 0, 0));
        walker.Press(world.Frame, KeyCode.Escape);
        Input.Push(new(InputKind.MouseUp, 0, 1, 0, 0));
        world.Until(() => Estate.Chosen == -1 && Walker.State == EActorState.ActorStateDefault, 1);
        walker.Pass(0.3f);
        var start = Walker.Place;
        walker.Press(1, KeyCode.W);
        // Walking for a second must carry him at least one unit, which proves that his controls
        // are back.
        Assert.InRange((Walker.Place - start).Length, 1, 8);
    }

    [Fact]
    public void Nobody_begins_in_the_air()
    {
        // Space and N go down together, so the jump wins and the editor must stay closed on both
        // sides.
        walker.Press(0.1f, KeyCode.Space, KeyCode.N);
        world.Until(() => Walker.State == EActorState.ActorStateDefault, 3);
        Assert.Equal((-1, Peer.EActorState.ActorStateDefault), (Estate.Chosen, estate.Owner.State));
        estate.Begin();
        estate.End();
    }
    void GoToLawn()
    {
        estate.Owner.Teleport(lawn);
        // Height is left out of the distance, and he must stand idle before a test may press
        // anything.
        world.Until(() => new Vector2(Walker.Place.X - lawn.X, Walker.Place.Z - lawn.Z).Length < 0.5f && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        walker.Pass(0.5f);
    }
}
