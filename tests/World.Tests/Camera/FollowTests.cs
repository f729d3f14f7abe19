/*
 * Runs one course of movement, turning and zooming at 30, 60 and 240 frames a second and compares
 * the eye after each of five stretches. The run at 30 is the measure for the others. Small
 * tolerances in metres and degrees allow for the different step lengths.
 */
using World.Tests.Physics;

namespace World.Tests.Cameras;

[Collection(nameof(Yard))]
public class FollowTests
{
    const float Head = Yard.Ground + 1.3f;

    [Fact]
    public void The_picture_goes_the_same_way_at_every_frame_rate()
    {
        List<(Vector3 Position, Quaternion Rotation)>? first = null;
        foreach (var rate in (int[])[30, 60, 240])
        {
            using var yard = new CameraYard();
            // Max cuts off the lower half of the sine, so the point hops but never sinks below
            // head height.
            yard.Follow = time => new(3 * time - 6, Head + MathF.Max(MathF.Sin(2 * time), 0), 4 * time - 8);
            var seen = new List<(Vector3, Quaternion)>();
            foreach (var (turn, zoom) in ((float, float)[])[(0, 0), (60, 0), (0, 5), (-90, -6), (0, 0)])
            {
                yard.Go(0.6f, rate, turn, zoom);
                seen.Add((CameraYard.Eye.Position, CameraYard.Eye.Rotation));
            }
            first ??= seen;
            foreach (var ((position, rotation), other) in seen.Zip(first))
            {
                Assert.True(Vector3.Distance(position, other.Position) <= 0.02f, $"{position} at {rate} frames, {other.Position} at 30");
                Assert.True(Quaternion.Angle(rotation, other.Rotation) <= 0.5f, $"{rotation.EulerAngles} at {rate} frames, {other.Rotation.EulerAngles} at 30");
            }
        }
    }
}
