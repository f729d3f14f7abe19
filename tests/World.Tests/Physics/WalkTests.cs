/*
 * Walks a character through small yards of blocks and compares where it ends and how evenly it
 * moves. Each case builds a fresh yard for both kinds of collider and for each frame rate, so that
 * neither may change the outcome. Build must run before the character is placed, since placing it
 * is what bakes the collected triangles into the mesh. Positions in the cases are relative to the
 * surface of the ground, and the tests add and take off its height.
 */
using VeltEngine;

namespace World.Tests.Physics;

/// <summary>
/// Shares the collection that runs nothing in parallel, because a Yard sets the default physics
/// scene of the process.
/// </summary>
[Collection(nameof(Yard))]
public class WalkTests
{
    const float Speed = 5;

    /// <summary>
    /// The lowest rate has to stay first: the tolerance of the end position divides by it.
    /// </summary>
    static readonly int[] FrameRates = [30, 60, 240];

    /// <summary>From the middle of the yard, what stands at its side is met on the way.</summary>
    public static TheoryData<string, Vector3, Vector3, float, Vector3> Ways
    {
        get
        {
            var data = new TheoryData<string, Vector3, Vector3, float, Vector3>();
            // Obstacles begin 5 metres ahead, and the walker's middle stops short of them by its
            // radius and skin.
            const float near = Yard.Radius + Yard.Skin;
            // Both have length 5, as 3 and 4 make 5, so in 2 seconds the slanted way leads to (6,
            // 0, 8) if nothing is met.
            Vector3 forward = new(0, 0, Speed), across = new(Speed * 0.6f, 0, Speed * 0.8f);
            data.Add("nothing", default, forward, 2, new(0, 0, 10));
            data.Add("low step", default, forward, 2, new(0, 0.25f, 10));
            data.Add("stairs", default, forward, 2, new(0, 1, 10));
            data.Add("high step", default, forward, 2, new(0, 0, 5 - near));
            data.Add("wall", default, forward, 2, new(0, 0, 5 - near));
            // Only the part of the way that goes into the wall is lost: x still reaches 6 while z
            // stops. In the corner below, a side wall at x = 3 stops that too.
            data.Add("wall", default, across, 2, new(6, 0, 5 - near));
            data.Add("corner", default, across, 2, new(3 - near, 0, 5 - near));
            // A walk of 10 metres goes 5 beyond the foot of the slope. The speed counts along the
            // ground, so at 30 degrees the end is 5 * tan 30 = 2.89 up.
            data.Add("slope of 30", default, forward, 2, new(0, 5 * MathF.Tan(30 * Mathf.Deg2Rad), 10));
            data.Add("slope of 48", default, forward, 2, new(0, 5 * MathF.Tan(48 * Mathf.Deg2Rad), 10));
            data.Add("slope of 60", default, forward, 2, new(0, 0, 5 - near));
            data.Add("slope of 30", new(0, 5 * MathF.Tan(30 * Mathf.Deg2Rad), 10), -forward, 2, default);
            data.Add("ceiling", default, forward, 2, new(0, 0, 5 - near));
            data.Add("cliff", new(0, 4, 10), -forward, 2, default);
            return data;
        }
    }

    [Theory]
    [MemberData(nameof(Ways))]
    public void Walks_end_at_the_same_place_at_every_frame_rate(string what, Vector3 from, Vector3 velocity, float seconds, Vector3 end)
    {
        foreach (var isMesh in new[] { false, true })
            foreach (var rate in FrameRates)
            {
                using var yard = new Yard(isMesh);
                Build(yard, what);
                yard.Place(from + Vector3.Up * Yard.Ground);
                yard.Walk(velocity, seconds, rate);
                // A standing walker's position is one skin above the surface, so that comes off
                // along with the height of the ground.
                var found = yard.Walker.Position - Vector3.Up * (Yard.Ground + Yard.Skin);
                // The tolerance is the way of two frames at the slowest rate, 2 * 5 / 30 = 0.33
                // metres, and is the same for the faster rates.
                Assert.True((found - end).Length < 2 * Speed / FrameRates[0], $"{what}, {(isMesh ? "mesh" : "blocks")}, {rate} frames: at {found}, not {end}");
                Assert.True(yard.Walker.IsGrounded, $"{what}, {(isMesh ? "mesh" : "blocks")}, {rate} frames: in the air at {found}");
            }
    }

    [Theory]
    [InlineData("nothing", 0)]
    [InlineData("slope of 30", 0)]
    [InlineData("slope of 30", 10)]
    [InlineData("slope of 48", 10)]
    public void Walks_are_even_and_rests_are_still(string what, float from)
    {
        foreach (var isMesh in new[] { false, true })
            foreach (var rate in FrameRates)
            {
                using var yard = new Yard(isMesh);
                Build(yard, what);
                // Starts in the air, 15 above the ground and so also above the slopes, and has 2
                // seconds to fall and settle. The second after that must not move it at all, hence
                // the exact comparison.
                yard.Place(new(0.1f, Yard.Ground + 15, from));
                yard.Walk(default, 2, rate);
                var before = yard.Walker.Position;
                yard.Walk(default, 1, rate);
                Assert.Equal(before, yard.Walker.Position);

                // The way of each frame, but for the one where the slope begins.
                var uneven = 0;
                var last = Vector3.Zero;
                // The walk is 4 metres long: from 0 it ends before the slope's foot at 5, and from
                // 10 it comes down to about 6.
                yard.Walk(new(0, 0, from > 0 ? -Speed : Speed), 0.8f, rate, () =>
                {
                    var way = yard.Walker.Position - before;
                    // Compares the ways of two frames as vectors, so a turn counts as well as a
                    // change of speed. At 30 frames a way is 0.167 metres and may differ by about
                    // 3.4 millimetres. The first frame is compared with zero and so counts as
                    // uneven, which uses up one of the two allowed.
                    if ((way - last).Length > 0.02f * way.Length + 1e-4f)
                        uneven++;
                    (before, last) = (yard.Walker.Position, way);
                });
                Assert.True(uneven <= 2, $"{what}, {(isMesh ? "mesh" : "blocks")}, {rate} frames: {uneven} uneven frames");
            }
    }

    static void Build(Yard yard, string what)
    {
        const float ground = Yard.Ground;
        switch (what)
        {
            case "low step":
                yard.Block(new(0, ground, 10), new(10, 0.5f, 10));
                break;
            case "stairs":
                // Each step is 0.25 high and begins 0.4 behind the one before, from z = 5 to 6.2,
                // with tops from 0.25 to 1.
                for (var i = 0; i < 4; i++)
                    yard.Block(new(0, ground + 0.125f + i * 0.25f, 20 + i * 0.4f), new(10, 0.25f, 30));
                break;
            case "high step":
                yard.Block(new(0, ground, 10), new(10, 0.8f, 10));
                break;
            case "wall":
                yard.Block(new(0, ground + 2, 10), new(30, 4, 10));
                break;
            case "corner":
                yard.Block(new(0, ground + 2, 10), new(30, 4, 10));
                yard.Block(new(8, ground + 2, 0), new(10, 4, 30));
                break;
            case "ceiling":
                yard.Block(new(0, ground + 2.5f, 10), new(10, 2, 10));
                break;
            case "cliff":
                // Its top is 4 above the ground and reaches from z = 6 to 14, so a walk from 10
                // back to 0 goes over the edge.
                yard.Block(new(0, ground + 2, 10), new(10, 4, 8));
                break;
            default:
                if (what.StartsWith("slope of "))
                {
                    // Its surface begins at 5.
                    var angle = float.Parse(what[9..]);
                    var turn = Quaternion.Euler(-angle, 0, 0);
                    // The offset is turned with the block, so the near edge of its upper face
                    // stays at ground height at z = 5 for every angle. The negative pitch lifts
                    // the far end.
                    yard.Block(new Vector3(0, ground, 5) + turn * new Vector3(0, -1, 10), new(10, 2, 20), turn);
                }
                break;
        }
    }
}
