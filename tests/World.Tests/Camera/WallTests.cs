/*
 * Drives the camera through a CameraYard and checks where its eye ends up near a wall, water and
 * raised ground. A test builds the yard, with a block in it if need be, may set Follow to move the
 * followed point over time, then calls Go. The afterFrame callback looks at the eye while the run
 * goes on, so a fault in a single frame is caught as well as a wrong end position.
 */
using Orvex.Utility;
using Orvex.ZGame;
using World.Tests.Physics;
using ZPhysx;
using ZPhysx.Velt;

namespace World.Tests.Cameras;

[Collection(nameof(Yard))]
public class WallTests
{
    const float Head = Yard.Ground + 1.3f;

    [Fact]
    public void The_camera_comes_forward_from_a_wall_at_once_and_eases_back()
    {
        // Behind the player, who walks on and has the wall between himself and the camera.
        using var yard = new CameraYard((new(0, Yard.Ground + 2, -3), new(2, 4, 0.2f)));
        // The point starts at x = -4, passes the wall at x = 0 after 2 seconds and stops at x = 4
        // after 4, which leaves time to ease back.
        yard.Follow = time => new(-4 + 2 * MathF.Min(time, 4), Head, 0);
        var (nearest, last, steps) = (float.MaxValue, 0f, new List<float>());
        yard.Go(5, 60, afterFrame: () =>
        {
            var eye = CameraYard.Eye.Position;
            Assert.False(MathF.Abs(eye.Z + 3) < 0.2f && MathF.Abs(eye.X) < 1.1f, $"the camera is in the wall at {eye}");
            var distance = Vector3.Distance(eye, CameraYard.Machine.CmFreeLook!.Follow!.Position);
            // The first frame has no distance before it, so it gives no step.
            if (last > 0)
                steps.Add(distance - last);
            (nearest, last) = (MathF.Min(nearest, distance), distance);
        });
        Assert.InRange(nearest, 2, 2.9f);
        Assert.True(steps.Min() < -1, "it comes forward at once");
        Assert.InRange(steps.Max(), 0.01f, 0.4f);
        Assert.InRange(last, 4.6f, 5);
    }

    [Fact]
    public void A_swimmer_is_seen_from_above_the_water_and_not_from_within_his_head()
    {
        using var yard = new CameraYard();
        Yard.Block(new(0, Head - 0.1f, 0), new(60, 0.1f, 60), ZLayerUtils.LAYER_WATER);
        yard.Go(1, 60);
        Assert.InRange(CameraYard.Eye.Position.Y, Head + 0.2f, Head + 2);
        Assert.InRange(Vector3.Distance(CameraYard.Eye.Position, new(0, Head, 0)), 4.5f, 5);
    }

    [Theory]
    [InlineData(0.05f)]   // in the surface itself
    [InlineData(0.6f)]
    [InlineData(2.5f)]
    public void Who_plunges_in_is_seen_from_above_the_water_all_the_time(float depth)
    {
        using var yard = new CameraYard();
        Yard.Block(new(0, Head - 0.1f, 0), new(60, 0.1f, 60), ZLayerUtils.LAYER_WATER);
        // The water's top is at Head - 0.05, so depth counts from there: 0.05 puts the head at
        // Head - 0.1, the middle of the water block.
        yard.Follow = time => new(0, Head + (time is > 1 and < 1.1f ? -0.05f - depth : 0), 0);
        yard.Go(2, 60, afterFrame: () => Assert.True(CameraYard.Eye.Position is var eye && eye.Y > Head + 0.2f && Vector3.Distance(eye, new(0, Head, 0)) > 4, $"seen from {eye}"));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    public void The_camera_stays_out_of_the_ground_however_it_looks(int direction)
    {
        using var yard = new CameraYard((new(0, Yard.Ground, -4), new(6, 1.6f, 3)));
        yard.Go(1, 60, afterFrame: () =>
        {
            // The look is turned after the frame, so the turn shows in the next one.
            ZWorld.Instance.FireWorldEvent(EEventLocalType.CameraViewRot, new Vector2(0, direction * 14));
            var eye = CameraYard.Eye.Position;
            Assert.False(PhysxContext.DefaultScene.OverlapSphere(eye, 0.1f, -1, false), $"the camera is in the ground at {eye}");
        });
    }
}
