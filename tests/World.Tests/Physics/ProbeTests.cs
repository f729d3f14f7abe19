/*
 * Asks ZPhysics the questions that game code puts to the world: where the ground is, whether a
 * place is a cliff, how deep the water is, what blocks a sweep and where a move ends. The
 * constructor fills the global table first and then builds one landscape out of blocks, whose
 * measures the expected numbers follow from. Where a probe finds nothing, several tests also check
 * what its out values hold.
 */
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using ZPhysx;
using ZPhysx.Velt;

namespace World.Tests.Physics;

/// <summary>What the game asks of the world: a hill of 30 degrees to the north, a wall to the east, a pond to the west, a drop to the south.</summary>
[Collection(nameof(Yard))]
public sealed class ProbeTests : IDisposable
{
    const float Ground = Yard.Ground, Bed = Ground - 3;

    readonly Yard yard = new(false);

    public ProbeTests()
    {
        // The table has to be there before Global is initialized from it below.
        new TableFiles().Add("GlobalTable", """
            { "MoveSlopeLimit": 50, "MoveStepOffset": 0.3, "MoveSkinWidth": 0.02, "NavMeshRadius": 0.3, "NavMeshThreshold": 0.3,
              "StickOnGroundDatas": [1, 10], "TargetHitPosCheckHeight": 2, "TargetHitPosCheckDown": 10 }
            """);
        ZGlobalMgr<Global>.Instance.Initialize();
        var turn = Quaternion.Euler(-30, 0, 0);
        // The offset is turned along with the block, so the near edge of its top lies at ground
        // height at z = 5. From there it climbs: at z = 10 it is 5 * tan 30° = 2.89 m up.
        yard.Block(new Vector3(0, Ground, 5) + turn * new Vector3(0, -1, 10), new(10, 2, 20), turn);
        yard.Block(new(8, Ground + 2, 0), new(2, 4, 10));
        // Half of it is sunk in the ground. What remains is a step of 0.2 m from x = 3.5 to 4.5,
        // lower than the MoveStepOffset of 0.3.
        yard.Block(new(4, Ground, 0), new(1, 0.4f, 10));

        // Beyond the edge of the yard at 30.
        yard.Block(new(-40, Bed - 1, 0), new(20, 2, 20));
        // The top of the water is at Ground - 1, which leaves 2 m down to the bed.
        PhysxContext.GetOrCreateDefaultRigidStatic().AddBoxCollider(new(20, 0.1f, 20), new(-40, Ground - 1.05f, 0), Quaternion.Identity, ZLayerUtils.LAYER_WATER, ZLayerUtils.LAYER_WATER, false);
    }

    public void Dispose() => yard.Dispose();

    [Fact]
    public void A_ball_has_a_surface_for_those_inside_and_outside()
    {
        var ball = PhysxContext.GetOrCreateDefaultRigidStatic().AddSphereCollider(3, new(0, Ground + 50, 0), 0, 0, false)!;
        Assert.True(ZPhysics.TryGetSurface(ball, new(0, Ground + 50, -10), Vector3.Forward, 20, out var hit));
        Assert.Equal(-3, hit.Point.Z, 0.01f);
        // The near side is 7 m away, beyond a reach of 5.
        Assert.False(ZPhysics.TryGetSurface(ball, new(0, Ground + 50, -10), Vector3.Forward, 5, out _));
        // From within, the far side is found even with a reach of 0.
        Assert.True(ZPhysics.TryGetSurface(ball, new(0, Ground + 50, 1), Vector3.Forward, 0, out hit));
        Assert.Equal(3, hit.Point.Z, 0.01f);
    }

    [Fact]
    public void Ground_is_found_below_places()
    {
        Assert.True(ZPhysics.TryGetGroundStickPoint(new(0, Ground + 2, 0), out var ground, true));
        Assert.Equal(Ground, ground.Y, 0.01f);
        Assert.False(ZPhysics.TryGetGroundStickPoint(new(0, Ground + 20, 0), out ground, true));
        // On failure the point asked for comes back, not a zero vector.
        Assert.Equal(Ground + 20, ground.Y);

        // A body on a slope rests beside the place below its middle.
        var onHill = new Vector3(0, Ground + 5 * MathF.Tan(30 * Mathf.Deg2Rad), 10);
        Assert.True(ZPhysics.TryGetGroundStickPointBySphere(onHill, 0, out ground, out var type, true, false, 0, true));
        Assert.Equal(StickPointType.Ground, type);
        // A ball of radius r touching a slope has its middle r / cos 30° above the surface, so its
        // lowest point hangs r / cos 30° - r over it: 0.039 m for 0.25.
        Assert.Equal(onHill.Y + 0.25f * (1 / MathF.Cos(30 * Mathf.Deg2Rad) - 1), ground.Y, 0.01f);
        Assert.False(ZPhysics.TryGetGroundStickPointBySphere(onHill, 0, out _, true, false, 0, false));

        Assert.True(ZPhysics.TryGetGroundStickPosAndRotAndNormal(default, onHill, Quaternion.Identity, out _, out var lying, out var normal, 1));
        Assert.Equal(30, Vector3.Angle(normal, Vector3.Up), 0.1f);
        Assert.InRange(Vector3.Angle(lying * Vector3.Up, normal), 0, 0.1f);
    }

    /// <summary>The wall begins at 7 and is 4 m high.</summary>
    [Fact]
    public void Who_leans_on_a_wall_stands_beside_it()
    {
        // The wall is 0.6 m away and the radius is 0.9, so the ball overlaps it. The answer still
        // has to be the ground, not the wall's top.
        Assert.True(ZPhysics.TryGetGroundStickPointBySphere(new(6.4f, Ground, 0), 0.9f, out var ground, false, false, 0, true));
        Assert.Equal(Ground, ground.Y, 0.01f);
    }

    /// <summary>
    /// At -30.4 the next solid thing below is the bed, 3 m down, and that counts as a cliff. On the
    /// hill the height follows the slope, so the place lies on its surface.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(0, 10, false)]       // a hill
    [InlineData(-29.9, 0, false)]    // the edge itself
    [InlineData(-30.4, 0, true)]
    public void Cliffs_have_nothing_to_stand_on(float x, float z, bool isCliff) =>
        Assert.Equal(isCliff, ZPhysics.IsOnCliff(new(x, Ground + (z > 5 ? (z - 5) * MathF.Tan(30 * Mathf.Deg2Rad) : 0), z), 0.5f, 0.25f, 0, true));

    [Fact]
    public void Water_has_a_depth()
    {
        Assert.True(ZPhysics.TryGetWaterDepthAndDisToWater(new(-40, Ground - 1.5f, 0), 5, 2, out var depth, out var distance, out _, 0, false));
        Assert.Equal(2, depth, 0.01f);
        // Negative below the surface: the place is 0.5 m under the water's top.
        Assert.Equal(-0.5f, distance, 0.01f);
        Assert.False(ZPhysics.TryGetWaterDepthAndDisToWater(new(0, Ground + 1, 0), 5, 2, out _, out distance, out _, 0, false));
        Assert.Equal(0, distance);
        Assert.True(ZPhysics.TryGetGroundStickPointBySphere(new(-40, Ground, 0), 0, out _, out var type, false, true, 0, true));
        Assert.Equal(StickPointType.Water, type);
    }

    /// <summary>
    /// The step begins at 3.5, so a ball of 0.15 that stops at 3 ends at 3.15, short of it.
    /// Ignoring steps lets it pass the one of 0.2 m but not the wall at 7.
    /// </summary>
    [Theory]
    [InlineData(3, 0, false, false)]   // before the step
    [InlineData(5, 0, false, true)]    // over it
    [InlineData(5, 0, true, false)]
    [InlineData(8, 0, true, true)]     // into the wall
    [InlineData(0, 9, true, false)]    // up the hill
    public void Sweeps_go_over_steps_when_they_may(float x, float z, bool ignoreStep, bool isBlocked) => Assert.Equal(isBlocked,
        ZPhysics.CheckCollideSphereCast(new(0, Ground, 0), 0.15f, new(x, Ground, z), ZPhysics.BlockLayerMask, out _, ignoreStep, false));

    [Fact]
    public void Moves_end_where_a_body_can_stand()
    {
        Assert.True(ZPhysics.TryGetMoveTargetPos(new(-10, Ground + 0.01f, 0), new(0, 0, 2), false, 0.3f, out var end));
        Assert.InRange((end - new Vector3(-10, Ground, 2)).Length, 0, 0.05f);
        Assert.True(ZPhysics.TryGetMoveTargetPos(new(6, Ground + 0.01f, 0), new(3, 0, 0), false, 0.3f, out end));
        // The wall at 7 less the radius of 0.3 leaves 6.7, and the range gives some room for the
        // skin.
        Assert.InRange(end.X, 6.6f, 6.75f);
        // Starting inside the wall there is no move to make, and the end is the start.
        Assert.False(ZPhysics.TryGetMoveTargetPos(new(8, Ground, 0), new(3, 0, 0), false, 0.3f, out end));
        Assert.Equal(new(8, Ground, 0), end);
    }
}
