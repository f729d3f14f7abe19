extern alias server;

using Orvex;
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
        foreach (var wait in (float[])[0.01f, 0.02f, 0.03f, 0.05f, 0.1f])
        {
            estate.Owner.Teleport(lawn);
            world.Until(() => new Vector2(Walker.Place.X - lawn.X, Walker.Place.Z - lawn.Z).Length < 0.5f && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
            walker.Pass(0.5f);
            var ground = Walker.Place.Y;
            walker.Press(wait, KeyCode.N);
            Do();
            world.Until(() => Estate.Chosen == 0 && Walker.State == EActorState.ActorStateHomelandEdit, 3);
            walker.Pass(1);
            Assert.Equal((EActorState.ActorStateHomelandEdit, Peer.EActorState.ActorStateHomelandEdit), (Walker.State, estate.Owner.State));
            Assert.Equal(ground, Walker.Place.Y, 0.1f);

            estate.End();
            walker.Pass(0.5f);
            Do();
            world.Until(() => Walker.State == deed && (int)estate.Owner.State == (int)deed, 1);
            walker.Pass(1);
        }

        void Do()
        {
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
        world.Until(() => Scripts.Eval<bool>("return Z.UIMgr.open.home_editor ~= nil"), 1);
        walker.Press(0.02f, end);
        world.Until(() => Estate.Chosen == -1 && !Scripts.Eval<bool>("return Z.UIMgr:IsActive('home_editor')") && Walker.State == EActorState.ActorStateDefault, 1);
        estate.Begin();
        estate.End();
    }

    [Fact]
    public void Nobody_begins_in_the_air()
    {
        walker.Press(0.1f, KeyCode.Space, KeyCode.N);
        world.Until(() => Walker.State == EActorState.ActorStateDefault, 3);
        Assert.Equal((-1, Peer.EActorState.ActorStateDefault), (Estate.Chosen, estate.Owner.State));
        estate.Begin();
        estate.End();
    }
}
