/*
 * Times two parts of home building: the systems that pass on changed poses of house items, and the
 * search for a surface that an item can snap to. Poses ticks the systems over many items of which
 * few have changed, against the same loops over plain Piece objects. Snap builds a room whose
 * walls carry another tag than the one searched for, so that the search has to look and turn down
 * what it meets, while the peer casts bare rays. After its timing Snap checks that the room really
 * was such a case.
 */
using Ecs.Tests;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZGame.Home;
using Tiderun;
using Tiderun.Container;
using VeltEngine;
using VeltEngine.Container;
using ZPhysx;
using ZPhysx.Velt;

namespace Benchmarks;

static class Homes
{
    /// <summary>
    /// Only 50 of 2,000 pieces change in a frame, so most of the work is passing over unchanged
    /// ones. Operations count all pieces, one million per call.
    /// </summary>
    const int Pieces = 2000, Moving = 50, Frames = 500;

    /// <summary>What the systems keep of a piece, as fields of a class.</summary>
    sealed class Piece
    {
        /// <summary>
        /// Each value has a waiting twin, named Next, and a flag that says the twin is still to be
        /// taken over.
        /// </summary>
        public Vector3 Place, NextPlace, Preview, NextPreview;
        public Quaternion Turn, NextTurn, PreviewTurn, NextPreviewTurn;
        public bool IsMoved, IsTurned, IsPreviewMoved, IsPreviewTurned;
    }

    [Measure("home/poses")]
    public static Result Poses()
    {
        // Raised by the listeners of both sides, to give them something to do; its value is not
        // checked.
        var heard = 0;
        using var world = new World(builder =>
        {
            // The listeners below subscribe to these two messages, so their brokers are registered
            // with the world.
            builder.RegisterBroker<EntityPreviewMoveMessage>(new());
            builder.RegisterBroker<EntityPreviewRotateMessage>(new());
        }, typeof(MoveEntitySystem), typeof(PreviewMoveSystem), typeof(PreviewRotateSystem), typeof(RotateEntitySystem));
        using var moves = world.Get<ISubscriber<EntityPreviewMoveMessage>>().Subscribe(_ => heard++);
        using var turns = world.Get<ISubscriber<EntityPreviewRotateMessage>>().Subscribe(_ => heard++);
        // Fetched once, so that no lookup in the container falls within the timed frames.
        ITickable[] systems = [.. world.Get<IEnumerable<ITickable>>()];
        var items = Enumerable.Range(0, Pieces).Select(_ => world.Create<HouseItemEnt>().PureComponents).ToArray();
        var plain = Enumerable.Range(0, Pieces).Select(_ => new Piece { NextPlace = Vector3.One, NextPreview = Vector3.One, NextTurn = Quaternion.Identity, NextPreviewTurn = Quaternion.Identity }).ToArray();
        // Called through delegates, so that the peer also pays for an indirect call per change.
        Action<Vector3> hearPlace = _ => heard++;
        Action<Quaternion> hearTurn = _ => heard++;
        return Result.Compare(() =>
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                // Only the previews are marked; the systems for the final pose are ticked
                // nonetheless.
                for (var i = 0; i < Moving; i++)
                    (items[i].Get<PreviewMoveComponent>().IsDirty, items[i].Get<PreviewRotateComponent>().IsDirty) = (true, true);
                foreach (var system in systems)
                    system.Tick();
            }
        }, () =>
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                // Set anew in each frame, because the loops below clear the flags; otherwise only
                // the first frame would have changes.
                for (var i = 0; i < Moving; i++)
                    (plain[i].IsPreviewMoved, plain[i].IsPreviewTurned) = (true, true);
                // One loop for each system, not one loop with four tests, as the systems also go
                // through the pieces one after the other. IsMoved and IsTurned are never set, so
                // the first and last loop only test.
                foreach (var piece in plain)
                    if (piece.IsMoved)
                        (piece.Place, piece.IsMoved) = (piece.NextPlace, false);
                foreach (var piece in plain)
                    if (piece.IsPreviewMoved)
                    {
                        (piece.Preview, piece.IsPreviewMoved) = (piece.NextPreview, false);
                        hearPlace(piece.Preview);
                    }
                foreach (var piece in plain)
                    if (piece.IsPreviewTurned)
                    {
                        (piece.PreviewTurn, piece.IsPreviewTurned) = (piece.NextPreviewTurn, false);
                        hearTurn(piece.PreviewTurn);
                    }
                foreach (var piece in plain)
                    if (piece.IsTurned)
                        (piece.Turn, piece.IsTurned) = (piece.NextTurn, false);
            }
        }, Frames * Pieces);
    }

    /// <summary>In a room whose walls are for other things. The peer only casts the rays.</summary>
    [Measure("home/snap")]
    public static Result Snap()
    {
        const int searches = 2000, points = 8;
        // The reach goes into the table of our side and is the length of the peer's rays, so both
        // look equally far.
        const float side = 8, reach = 0.35f;
        using var scene = new EntityScene(
            [typeof(HouseItemModelSystem), typeof(EntityService), typeof(SceneService), typeof(EntityPosCheckService), typeof(HouseItemFuncSystem), typeof(ConfigService), typeof(ZEntityMgr)],
            ("GlobalHomeTable", FormattableString.Invariant($$"""{ "AdsorbEffectiveDistance": {{reach}} }""")));
        // The peer's rays ask the default scene, so it has to be set before any of them is cast.
        PhysxContext.SetDefaultScene(PhysxContext.CreateScene());
        // Four walls on each of four sides. For i = 5 the turn is 90 degrees and the shift -1; the
        // shifts -3, -1, 1 and 3 with walls 2 wide close a side of 8.
        for (var i = 0; i < 16; i++)
        {
            var (turn, along) = (Quaternion.Euler(0, i / 4 * 90, 0), i % 4 * 2 - 3);
            var wall = new Scenode("wall") { Layer = ZLayerUtils.LAYER_HOME_ADSORB };
            (wall.Transform.Position, wall.Transform.Rotation) = (turn * new Vector3(along, 1.3f, side / 2), turn);
            var collider = wall.AddComponent<BoxColliderProxy>();
            collider.Size = new(2, 2.6f, 0.02f);
            // Registered under ETag1 while the search asks for ETag2: the walls are in the right
            // layer but must not be accepted.
            AdsorbSurfaceMgr.Instance.RegisterAdsorbSurface(collider.InstanceId, EAdsorbTag.ETag1);
        }
        EngineHost.Step(0.01f);
        var system = scene.Get<IEnumerable<ITickable>>().OfType<HouseItemModelSystem>().Single();
        var item = new ZModelHouseItem();
        // Every other one has a wall beside it.
        var places = Enumerable.Range(0, points).Select(i => new Vector3(i / 2 - 1.6f, 1, i % 2 == 0 ? 0 : side / 2 - reach / 2)).ToArray();
        // Places with an odd number stand 0.175 from the middle of a wall, well within the reach
        // of 0.35; those with an even number are about 4 away from it. Of the 48 rays per search,
        // four therefore meet a wall.
        Vector3[] directions = [Vector3.Forward, Vector3.Right, Vector3.Back, Vector3.Left, Vector3.Up, Vector3.Down];
        var (found, met) = (0, 0);
        var result = Result.Compare(() =>
        {
            for (var search = 0; search < searches; search++)
                foreach (var place in places)
                    if (system.tryGetAbsorbSurfaceByPoint(item, EAdsorbTag.ETag2, place, out _))
                        found++;
        }, () =>
        {
            for (var search = 0; search < searches; search++)
                foreach (var place in places)
                    foreach (var direction in directions)
                        if (PhysxExt.Raycast(PhysxContext.DefaultScene, place, direction, ZLayerUtils.LAYER_MASK_HOME_ADSORB, reach, out _))
                            met++;
        }, searches * points);
        // Something found would mean that the tag was ignored, and no wall met that the rays went
        // through an empty room. Either way the times would belong to another case.
        if (found != 0 || met == 0)
            throw new InvalidOperationException($"{found} found, {met} walls met");
        return result;
    }
}
