/*
 * Follows the player through two ways of staying in the air: rising on from a held jump, and being
 * lifted by a wind. The constructor signs him in and waits until he stands in the scene, and xUnit
 * runs it anew for each test and disposes the world afterwards. Server attributes unlock the
 * rising, while the wind is attached directly through the movement data.
 */
extern alias server;

using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Play.Tests.Moves;

/// <summary>What keeps the player in the air.</summary>
[Collection(nameof(RunningGame))]
public sealed class DriftTests : IDisposable
{
    readonly LocalWorld world = new();
    readonly server::VexorServer.World.Player player;
    readonly Walker walker;

    public DriftTests()
    {
        (player, walker) = (world.SignIn("wanda"), new(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void Who_has_learned_it_rises_on_from_a_jump_while_the_key_is_held()
    {
        Press(true);
        // Before he has learned it, the held key must lead to a plain fall.
        world.Until(() => Walker.State == EActorState.ActorStateFall, 2);
        Press(false);
        world.Until(() => Walker.State == EActorState.ActorStateDefault, 3);

        player.Set(server::Zproto.EAttrType.AttrParkourLevitation, 1);
        // The attribute is set on the server, so the client's own lock has to open before the next
        // press.
        world.Until(() => Walker.Character.GetComponent<ParkourLockComp>()!.IsLevitationUnlocked);
        Press(true);
        world.Until(() => Walker.State == EActorState.ActorStateLevitation, 2);
        var from = Walker.Place.Y;
        walker.Pass(1);
        Assert.InRange(Walker.Place.Y - from, 2.5f, 3.5f);
        // The body that is shown must rise along with the place the movement computes.
        Assert.InRange((Walker.Character.GetAttrGoPosition() - Walker.Place).Length, 0, 0.2f);
        Press(false);
        world.Until(() => Walker.State == EActorState.ActorStateFall, 0.1f);
        world.Until(() => Walker.State == EActorState.ActorStateDefault, 5);
    }

    [Fact]
    public void A_wind_lifts_who_drifts_and_holds_him_at_its_top()
    {
        const int height = 12;
        var source = EntityUuid.OfEntity(EEntityType.EntNpc, 5, isClient: true);
        player.Teleport(new(394, 48.2f, 437, 0));
        // Waits for the source too, because its position is read below without a null check.
        world.Until(() => MathF.Abs(Walker.Place.X - 394) < 1 && Walker.State == EActorState.ActorStateDefault && ZEntityMgr.Instance.GetEntity(source) is { EntityState: EEntityState.ERunning });
        walker.Pass(0.5f);
        // The wind's top is measured from its source and not from the player: a source at 48 would
        // give 60.
        var top = ZEntityMgr.Instance.GetEntity(source)!.GetLocalAttrVirtualPos().Y + height;
        ZMoveDataMgr.StartAutoFlow();
        ZMoveDataMgr.WindZoneAttachVelocity(Walker.Character.Uuid, source, 8, height);
        world.Until(() => Walker.Place.Y > top - 2, 5);
        walker.Pass(2);
        Assert.Equal(EActorState.ActorStateFlow, Walker.State);
        // After two more seconds of wind he may neither sink nor be carried beyond the top.
        Assert.InRange(Walker.Place.Y, top - 2, top + 2);
        ZMoveDataMgr.StopAttachVelocity(Walker.Character.Uuid, (int)EAttachVelocitySource.WindZone);
        world.Until(() => Walker.State == EActorState.ActorStateDefault, 10);
    }

    static void Press(bool isDown) => Input.Push(new(isDown ? InputKind.KeyDown : InputKind.KeyUp, 0, (int)KeyCode.Space, 0, 0));
}
