/*
 * Lets a player run about at random in the whole landscape and fails as soon as he leaves it,
 * sinks below it, sticks or hangs. Build puts ground, props, water and border walls into the
 * physics scene, after the yard exists and before the player is placed. Then the loop goes frame
 * by frame: choose a direction, move, refill the stamina and check the new place. Two frame
 * counters, one for rest and one for hanging, are set back whenever the player gets on.
 */
using Orvex.Utility;
using Orvex.ZGame;
using VeltContent.Lands;
using VeltContent.Sources;
using VeltEngine;
using World.Tests.Bodies;
using World.Tests.Physics;
using ZPhysx;
using ZPhysx.Velt;
using Zproto;

namespace World.Tests.Movement;

/// <summary>The player in the sample landscape, steered by somebody who runs about at random and jumps now and then.</summary>
[Collection(nameof(Yard))]
public class LandTests
{
    const int Rate = 30;

    static readonly Vector3 Village = new(336, 56, 434);

    /// <summary>Between a cliff and a rock that both are too steep to stand on.</summary>
    static readonly Vector3 Gap = new(146, 66, 255);

    public static TheoryData<Vector3, int> Starts => new() { { Village, 1200 }, { Gap, 60 }, { Gap + new Vector3(1, 4, -3), 60 } };

    [Theory]
    [MemberData(nameof(Starts))]
    public void Who_runs_about_falls_through_nothing_and_gets_stuck_nowhere(Vector3 start, int seconds)
    {
        using var yard = new PlayerYard();
        var land = Build();
        yard.Place(start);
        // The fixed seed makes a failing run repeat with the same choices.
        var random = new Random(11);
        var stick = Vector2.Zero;
        var (turnsAt, restedAt, restedSince, hangsSince) = (0, start, 0, 0);
        for (var frame = 0; frame < seconds * Rate; frame++)
        {
            if (frame >= turnsAt)
            {
                var angle = random.NextSingle() * 2 * MathF.PI;
                stick = new(MathF.Cos(angle), MathF.Sin(angle));
                // A direction is held for 1 to 20 seconds, unless the player gets nowhere, which
                // brings the next one forward below.
                turnsAt = frame + random.Next(Rate, 20 * Rate);
                if (random.Next(3) == 0)
                    PlayerYard.Press(EEventLocalType.InputJump);
            }
            var before = yard.Position;
            yard.Go(stick, 1f / Rate, Rate);
            // Full stamina in each frame keeps exhaustion from looking like being stuck.
            yard.Player.SetLocalAttrOriginEnergy(PlayerYard.Stamina);

            var place = yard.Position;
            Assert.True(place.X > 0 && place.X < land.Width && place.Z > 0 && place.Z < land.Depth, $"left the land at {place}");
            Assert.True(place.Y > LowestAround(land.Heights, place) - 0.1f, $"under the ground at {place}");
            if ((place - restedAt).Length > 0.5f)
                (restedAt, restedSince) = (place, frame);
            else if (frame - restedSince > Rate / 3)
                turnsAt = Math.Min(turnsAt, frame + Rate / 3);
            Assert.True(frame - restedSince < 3 * Rate, $"stuck at {place}");

            // Nobody gathers speed without falling.
            if (yard.State != EActorState.ActorStateFall || (place - before).Length * Rate > 1)
                hangsSince = frame;
            Assert.True(frame - hangsSince < Rate / 2, $"hangs at {place} with a speed of {yard.Player.GetLocalAttrJumpVerVelocity()}");
        }
    }

    static float LowestAround(HeightPicture heights, in Vector3 place)
    {
        var cell = Landscape.CellSizes[0];
        // The integer division cuts down to the corner of the cell: with cells of 2, 7.6 becomes 6
        // and the corners are 6 and 8. The lowest corner is a bound for both triangles of the
        // cell, whichever way it is split.
        int x = (int)place.X / cell * cell, z = (int)place.Z / cell * cell;
        return MathF.Min(MathF.Min(heights[x, z], heights[x + cell, z]), MathF.Min(heights[x, z + cell], heights[x + cell, z + cell]));
    }

    /// <summary>All that one bumps into there.</summary>
    static Landscape Build()
    {
        var land = new Landscape(BodyStage.PathOfContent("lands/world/land.json"), BodyStage.PathOfContent("lands"));
        for (var z = 0; z < land.Rows; z++)
            for (var x = 0; x < land.Columns; x++)
            {
                // The mesh of a tile counts from the tile's own corner, so the offset is given
                // again when it is added.
                var ground = GroundMesh.Piece(land.Heights, x * land.TileSize, z * land.TileSize, land.TileSize, Landscape.CellSizes[0]);
                Add(TriangleMesh.Create(1, ground.Positions, ground.Indices[0], true)!, new(x * land.TileSize, 0, z * land.TileSize), 0, 1);
            }
        // Grouping by prop builds each collision mesh once, however many things use it with their
        // own place, yaw and scale.
        foreach (var kind in land.Things.GroupBy(thing => thing.Prop).Where(kind => land.Prop(kind.Key).HasCollider))
        {
            var model = new ModelSource(BodyStage.PathOfContent(land.Prop(kind.Key).Address + ".glb"), kind.Key);
            var mesh = TriangleMesh.Create(model.Build(null!).Single(asset => asset.Kind == AssetKind.Text).Content, true)!;
            foreach (var thing in kind)
                Add(mesh, thing.Position, thing.Yaw, thing.Scale);
        }
        // The block is 0.1 thick and its middle lies 0.05 below the level, so its top is the
        // surface of the water.
        Yard.Block(new(land.Width / 2, land.Settings.Water.Level - 0.05f, land.Depth / 2), new(land.Width, 0.1f, land.Depth), ZLayerUtils.LAYER_WATER);
        // Times 0 and times 1 give the two opposite borders. The walls are 2 thick around the
        // border, so they reach 1 m into the land.
        foreach (var side in (ReadOnlySpan<int>)[0, 1])
        {
            Yard.Block(new(land.Width * side, 0, land.Depth / 2), new(2, 1000, land.Depth), ZLayerUtils.LAYER_AIRWALL);
            Yard.Block(new(land.Width / 2, 0, land.Depth * side), new(land.Width, 1000, 2), ZLayerUtils.LAYER_AIRWALL);
        }
        return land;

        static void Add(TriangleMesh mesh, Vector3 place, float yaw, float scale) => PhysxContext.GetOrCreateDefaultRigidStatic()
            .AddTriangleMeshCollider(mesh, Vector3.One * scale, place, Quaternion.Euler(0, yaw, 0), ZLayerUtils.LAYER_DEFAULT, ZLayerUtils.LAYER_DEFAULT);
    }
}
