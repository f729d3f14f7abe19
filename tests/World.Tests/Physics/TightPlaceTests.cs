/*
 * Puts the walker of a yard into places that are hard on a character controller: inside walls,
 * above thin floors, under ceilings, between moving and fixed things and on rough hills. Most
 * tests build their obstacles, place the walker, let him walk or stand for a while and check where
 * he ended up. Where something else moves, it is moved first, then the physics is stepped and then
 * the walker gets his frame, so that he meets things where they now are. Several tests run at
 * three frame rates, with the yard as a mesh and not, since the length of a frame decides how far
 * a body goes at once.
 */
using Orvex.Utility;
using VeltEngine;
using ZPhysx.Velt;

namespace World.Tests.Physics;

/// <summary>Where walkers get stuck or fall through.</summary>
[Collection(nameof(Yard))]
public class TightPlaceTests
{
    const float Speed = 5;

    public static TheoryData<bool, int> Cases => new() { { false, 30 }, { false, 60 }, { false, 240 }, { true, 30 }, { true, 60 }, { true, 240 } };

    [Theory]
    [MemberData(nameof(Cases))]
    public void Who_starts_in_a_wall_comes_out_and_walks_on(bool isMesh, int rate)
    {
        using var yard = new Yard(isMesh);
        yard.Block(new(0, Yard.Ground + 2, 5), new(10, 4, 2));
        // The wall's face is at z = 4, so his middle is 0.15 m from it, nearer than his radius
        // allows.
        yard.Place(new(0, Yard.Ground, 3.85f));
        // He doesn't try to walk, so it is not his own steps that bring him out.
        yard.Walk(default, 0.2f, rate);
        var place = yard.Walker.Position;
        Assert.InRange(place.Z, 4 - Yard.Radius - 2 * Yard.Skin, 4 - Yard.Radius);
        Assert.Equal(Yard.Ground, place.Y, 0.03f);
        yard.Walk(new(0, 0, -Speed), 1, rate);
        // The tolerance is the way of two frames at the lowest rate: 2 * 5 / 30 = 0.33 m.
        Assert.Equal(place.Z - Speed, yard.Walker.Position.Z, 2 * Speed / 30);
    }

    [Theory]
    [InlineData(float.NaN)]
    [InlineData(float.PositiveInfinity)]
    [InlineData(1e30f)]
    public void Senseless_ways_lead_nowhere(float way)
    {
        using var yard = new Yard(true);
        yard.Place(new(1, Yard.Ground, 2));
        // Lets him settle first, so that the place noted next is one where he rests.
        yard.Walk(default, 0.1f, 30);
        var place = yard.Walker.Position;
        foreach (var isWalking in new[] { true, false })
        {
            yard.Walker.IsInWalkMode = isWalking;
            yard.Walker.Move(new(way, way, 0), true);
            // 1e30 is still a finite float, but multiplied by 1e30 it overflows to infinity, so
            // the third case tries a huge way and an infinite place.
            yard.Walker.SetPosition(new(way * 1e30f, 0, 0));
            Assert.Equal(place, yard.Walker.Position);
        }
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void Nobody_falls_through_a_thin_floor(bool isMesh, int rate)
    {
        using var yard = new Yard(isMesh);
        yard.Block(new(0, Yard.Ground + 20, 0), new(10, 0.02f, 10));
        // He falls 70 m onto a floor of 2 cm. At the 40 m/s that Pedestrian allows, one frame at
        // 30 per second covers 1.33 m, so a check of the end places alone would miss it.
        yard.Place(new(0, Yard.Ground + 90, 0));
        yard.Walk(new(0.3f, 0, 0), 5, rate);
        // The floor's middle is at 20 and half its thickness is 0.01. The drift of 1.5 m in 5 s
        // keeps him on it.
        Assert.Equal(Yard.Ground + 20.01f, yard.Walker.Position.Y, 0.03f);
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void Heads_stop_at_ceilings(bool isMesh, int rate)
    {
        using var yard = new Yard(isMesh);
        yard.Block(new(0, Yard.Ground + 4, 0), new(10, 1, 10));
        yard.Place(new(0, Yard.Ground, 0));
        yard.Walker.IsInWalkMode = false;
        for (var i = 0; i < rate; i++)
        {
            yard.Walker.CheckForUpdate();
            // Moved directly, for a walk would add falling. In one second he would rise 8 m, but
            // the ceiling's underside is at 3.5. The 1 m forward must not be lost when his head
            // touches it.
            yard.Walker.Move(new(0, 8f / rate, 1f / rate), true);
        }
        Assert.Equal(Yard.Ground + 3.5f - Yard.Height, yard.Walker.Position.Y, 0.03f);
        Assert.Equal(1, yard.Walker.Position.Z, 0.1f);
        Assert.False(yard.Walker.IsGrounded);
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void What_moves_into_a_walker_pushes_him_aside(bool isMesh, int rate)
    {
        using var yard = new Yard(isMesh);
        yard.Place(new(0, Yard.Ground, 0));
        var wagon = new Scenode("wagon") { Layer = ZLayerUtils.LAYER_SCENE_OBJECT };
        wagon.Transform.Position = new(0, Yard.Ground + 1.5f, -3);
        wagon.AddComponent<RigidBodyProxy>();
        wagon.AddComponent<BoxColliderProxy>().Size = new(2, 2, 2);
        for (var i = 0; i < 4 * rate; i++)
        {
            // At 1 m/s for 4 s the wagon gets from -3 to 1, so its front, 1 m ahead of its middle,
            // ends at 2 with the walker just before it.
            wagon.Transform.Position += new Vector3(0, 0, 1f / rate);
            PhysxContext.PhysicsUpdate(1f / rate);
            yard.Walk(default, 1f / rate, rate);
        }
        Assert.InRange(yard.Walker.Position.Z, 2 + Yard.Radius - 0.05f, 2 + Yard.Radius + 0.05f);
        Assert.Equal(Yard.Ground, yard.Walker.Position.Y, 0.03f);
        // The test made the wagon itself, so it also takes it away.
        VeltObject.Destroy(wagon);
    }

    /// <summary>Out of the middle of the larger ones the shortest way leads through the wall.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 1)]
    [InlineData(false, 12)]
    public void What_appears_on_somebody_beside_a_wall_pushes_him_through_nothing(bool isMesh, int pieces)
    {
        // Four sizes, six turns and two layouts make 48 yards in one case, so that nothing is left
        // over from one to the next.
        foreach (var size in new Vector3[] { new(0.5f, 1, 0.5f), new(1.2f, 2, 0.6f), new(1.2f, 2, 1), new(2, 0.7f, 1.3f) })
            for (var turn = 0; turn < 180; turn += 30)
                foreach (var isCorner in new[] { false, true })
                {
                    using var yard = new Yard(isMesh);
                    // The wall's face is at z = 0. The second wall, in a corner, has its face at x
                    // = 0.4.
                    yard.Block(new(0, Yard.Ground + 2, 0.1f), new(10, 4, 0.2f));
                    if (isCorner)
                        yard.Block(new(0.5f, Yard.Ground + 2, -5), new(0.2f, 4, 10));
                    yard.Place(new(0, Yard.Ground, -Yard.Radius - 2 * Yard.Skin));
                    yard.Walk(default, 0.1f, 30);

                    // As near to the wall as it can stand.
                    var (sin, cos) = MathF.SinCos(turn * Mathf.Deg2Rad);
                    // The sum of the sines and cosines is the depth of the turned block along Z;
                    // half of it back from 0 makes the block just touch the wall. A square of 0.5
                    // turned by 30° is 0.25 + 0.43 = 0.68 deep, so its middle is at -0.34. Twelve
                    // pieces lie in one and the same place, which gives many overlaps at once.
                    for (var i = 0; i < pieces; i++)
                        Yard.Block(new(0, Yard.Ground + size.Y / 2, -(MathF.Abs(size.X * sin) + MathF.Abs(size.Z * cos)) / 2), size, ZLayerUtils.LAYER_SMALL_OBJECT, Quaternion.Euler(0, turn, 0));
                    yard.Walk(default, 0.5f, 30);
                    var place = yard.Walker.Position;
                    // He may have been pushed anywhere but through the walls or the ground, and he
                    // must not be left inside something.
                    Assert.True(place.Z < -Yard.Radius && place.Y > Yard.Ground && (!isCorner || place.X < 0.4f - Yard.Radius)
                        && yard.IsFree, $"{size} turned by {turn}: at {place}");
                }
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void Who_stands_between_a_wagon_and_a_wall_gets_out_at_the_side(bool isMesh, int rate)
    {
        using var yard = new Yard(isMesh);
        yard.Block(new(0, Yard.Ground + 2, 1.1f), new(10, 4, 0.2f));
        // A little off the middle, so one side is nearer than the other.
        yard.Place(new(0.2f, Yard.Ground, 0));
        var wagon = new Scenode("wagon") { Layer = ZLayerUtils.LAYER_SCENE_OBJECT };
        wagon.Transform.Position = new(0, Yard.Ground + 1.5f, -3);
        wagon.AddComponent<RigidBodyProxy>();
        wagon.AddComponent<BoxColliderProxy>().Size = new(2, 3, 2);
        for (var i = 0; i < 3 * rate; i++)
        {
            // The wagon stops near -0.1, which leaves about 0.1 m between its front and the wall
            // at 1. No walker fits in there, so he has to slip out sideways.
            if (wagon.Transform.Position.Z < -0.1f)
                wagon.Transform.Position += new Vector3(0, 0, 1f / rate);
            PhysxContext.PhysicsUpdate(1f / rate);
            yard.Walk(default, 1f / rate, rate);
        }
        Assert.InRange(yard.Walker.Position.Z, -1, 1 - Yard.Radius);
        // The wagon is 2 m wide, so beside it means at least 1 m plus his radius from the middle.
        Assert.InRange(MathF.Abs(yard.Walker.Position.X), 1 + Yard.Radius, 2);
        VeltObject.Destroy(wagon);
    }

    /// <summary>Hills with blocks on them, in one mesh: whoever walks there at random for hours comes everywhere and through nothing.</summary>
    [Fact]
    public void Random_ways_lead_through_nothing_and_end_nowhere()
    {
        // That makes 36000 frames.
        const int cells = 60, rate = 30, seconds = 1200;
        using var yard = new Yard(true);
        // A fixed seed makes a failure repeatable. Blocks and ways draw from the same numbers, so
        // another number of blocks changes the ways too.
        var random = new Random(5);
        yard.Hills(cells, Height);
        for (var i = 0; i < 80; i++)
        {
            Vector3 middle = new((random.NextSingle() - 0.5f) * cells, 0, (random.NextSingle() - 0.5f) * cells), size = new(1 + random.NextSingle() * 3, 1 + random.NextSingle() * 4, 1 + random.NextSingle() * 3);
            // The middle of a block is at ground height, so about half of it is buried and it
            // leaves no gap beneath.
            yard.Block(middle + Vector3.Up * Height(middle.X, middle.Z), size, Quaternion.Euler(random.NextSingle() * 20, random.NextSingle() * 360, random.NextSingle() * 20));
        }
        // The hills end at 34, so he begins with a fall.
        yard.Place(new(0, 60, 0));
        var (way, stuckAt, stuckSince, longest) = (Vector3.Zero, Vector3.Zero, 0, 0);
        for (var frame = 0; frame < seconds * rate; frame++)
        {
            var place = yard.Walker.Position;
            // He takes a new random way once a second. Within 3 m of the edge he is sent back to
            // the middle instead, in any frame, so that he doesn't walk off the map.
            if (frame % 30 == 0 || MathF.Max(MathF.Abs(place.X), MathF.Abs(place.Z)) > cells / 2 - 3)
            {
                var angle = random.NextSingle() * 2 * MathF.PI;
                way = MathF.Max(MathF.Abs(place.X), MathF.Abs(place.Z)) > cells / 2 - 3
                    ? new Vector3(-place.X, 0, -place.Z).Normalized * 6 : new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * 6;
            }
            yard.Walk(way, 1f / rate, rate);
            place = yard.Walker.Position;
            Assert.True(place.Y > Height(place.X, place.Z) - 0.1f, $"under the ground at {place} in frame {frame}");
            // Progress means getting more than half a metre from the last noted place, so
            // trembling or circling on one spot counts as being stuck. At 6 m/s three free frames
            // are enough.
            if ((place - stuckAt).Length > 0.5f)
                (stuckAt, stuckSince) = (place, frame);
            longest = Math.Max(longest, frame - stuckSince);
        }
        // The limit is 150 frames without progress.
        Assert.True(longest < 5 * rate, $"stuck for {longest / (float)rate} s");

        // The ground is built from this, the blocks are set on it and the walker is checked
        // against it, so the three have to share it. It stays between 26 and 34.
        static float Height(float x, float z) => 30 + 2 * MathF.Sin(x * 0.3f) + 2 * MathF.Cos(z * 0.23f);
    }
}
