/*
 * Checks three kinds of wind on one player in a local world, all blowing from the same NPC. The
 * zone has to lift him and keep him near its top, the tornado to carry him round its foot, and the
 * ring to drive him downwards. Each wind is stopped before the next begins, so that every
 * measurement sees one wind only. The steps share the player's place and state, so their order
 * matters.
 */
using Orvex;
using Orvex.ZGame;
using Zproto;

namespace Play.Tests.Moves;

[Collection(nameof(RunningGame))]
public sealed class WindTests
{
    [Fact]
    public void Winds_lift_who_drifts_and_hold_him_spin_him_or_shoot_him_on_his_way()
    {
        const int height = 12;
        using var world = new LocalWorld();
        var (player, walker) = (world.SignIn("wanda"), new Walker(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        var source = EntityUuid.OfEntity(EEntityType.EntNpc, 5, isClient: true);
        player.Teleport(new(394, 48.2f, 437, 0));
        // The NPC must be running too, since its position is read below without a check for null.
        world.Until(() => MathF.Abs(Walker.Place.X - 394) < 1 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault
            && ZEntityMgr.Instance.GetEntity(source) is { EntityState: EEntityState.ERunning });
        walker.Pass(0.5f);
        var top = ZEntityMgr.Instance.GetEntity(source)!.GetLocalAttrVirtualPos().Y + height;
        ZMoveDataMgr.StartAutoFlow();
        ZMoveDataMgr.WindZoneAttachVelocity(Walker.Character.Uuid, source, 8, height);
        world.Until(() => Walker.Place.Y > top - 2, 5);
        walker.Pass(2);
        Assert.Equal(EActorState.ActorStateFlow, Walker.State);
        Assert.InRange(Walker.Place.Y, top - 2, top + 2);
        Stop(EAttachVelocitySource.WindZone);

        var way = FromFoot();
        ZMoveDataMgr.WindTornadoAttachVelocity(Walker.Character.Uuid, source, 0.25f, MathF.PI, 0);
        walker.Pass(1);
        // After a second he should be opposite to where he began, so the new offset and the old
        // one nearly cancel out. From (3, 0) he must come within 0.6 of (-3, 0).
        Assert.InRange((FromFoot() + way).Length, 0, 0.2f * way.Length);
        Stop(EAttachVelocitySource.WindTornado);

        var from = Walker.Place.Y;
        ZMoveDataMgr.WindRingAttachVelocity(Walker.Character.Uuid, source, 10, 20);
        walker.Pass(0.5f);
        // The difference is old height minus new, so a positive value means that he went down.
        Assert.InRange(from - Walker.Place.Y, 6, 7);
        Stop(EAttachVelocitySource.WindRing);
        world.Until(() => Walker.State == EActorState.ActorStateDefault, 5);

        Vector2 FromFoot()
        {
            var (place, foot) = (Walker.Place, ZEntityMgr.Instance.GetEntity(source)!.GetLocalAttrVirtualPos());
            return new(place.X - foot.X, place.Z - foot.Z);
        }
    }

    static void Stop(EAttachVelocitySource wind) => ZMoveDataMgr.StopAttachVelocity(Walker.Character.Uuid, (int)wind);
}
