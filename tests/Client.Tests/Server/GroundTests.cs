/*
 * Tests the search for ways on the ground of real scenes: lengths, corners, heights and places
 * that cannot be reached. Most tests turn positions into floor numbers with FloorNear or FindEnds,
 * hand these to FindWay and check the corners it returns, where an empty list means that no way
 * leads there. The later tests go further and let a Walk, or a whole server with visitors, move
 * step by step, checking that each place passed has a floor. Expected places and lengths belong to
 * the scenes' own data, so a change there can break them.
 */
extern alias server;

using server::VexorServer;
using server::VexorServer.Paths;
using server::VexorServer.World;

namespace Client.Tests;

public sealed class GroundTests
{
    const int Village = 101, Pass = 102, Garden = 104;

    /// <param name="longest">Metres; 0 where no way leads.</param>
    [Theory]
    [InlineData(Village, 400, 47, 434, 860, 35, 734, 590)]       // to the forest, round the lake
    [InlineData(Village, 400, 47, 434, 835, 26, 492, 0)]         // to an island
    [InlineData(Village, 397.3f, 48, 446.3f, 462.7f, 42, 428.8f, 75)] // past one corner that need not be
    [InlineData(Village, 830, 24, 276, 862, 24, 276, 35)]        // over a bridge of stone
    [InlineData(Village, 400, 47, 434, 1150, 122, 629, 1100)]    // up to the table rock
    [InlineData(Village, 404, 47, 440, 651, 20.7f, 372, 320)]    // onto the pier
    [InlineData(Pass, 520, 219, 440, 520, 219, 510, 71)]         // over the hanging bridges
    [InlineData(Pass, 766, 212, 400, 766, 212, 470, 71)]
    [InlineData(Pass, 430, 181, 458, 517, 168, 480, 120)]        // and below them
    [InlineData(Pass, 520, 217, 475, 517, 168, 480, 1000)]       // from a bridge to the ground below it
    [InlineData(Pass, 198, 211, 184, 646, 266, 643, 800)]        // up the steps to the bell
    public void Ways_lead_round_houses_and_over_bridges(int scene, float x, float y, float z, float toX, float toY, float toZ, float longest)
    {
        // Each row's limit lies a little above what a good way needs. From 400, 434 to 860, 734
        // the straight line is about 549 m, so 590 leaves room for the lake but not for a long
        // detour.
        var ground = Ground.Of(scene, [])!;
        var (from, to) = (ground.FloorNear(new Place(x, y, z, 0)), ground.FloorNear(new Place(toX, toY, toZ, 0)));
        var way = ground.FindWay(from, to);
        // Pairs each corner with the next and adds up the straight legs; an empty way gives 0.
        var length = way.Zip(way.Skip(1), (a, b) => (b - a).Length).Sum();
        Assert.True(longest == 0 ? way.Count == 0 : way.Count > 1 && length < longest, $"{way.Count} corners, {length} m");
        if (longest > 0)
            Assert.Equal((ground.Grid.PlaceOf(from), ground.Grid.PlaceOf(to)), (way[0], way[^1]));
        for (var i = 1; i < way.Count; i++)
        {
            // IsFree also tells on which floor the leg ends, and the next leg starts from that
            // floor. This keeps bridge and ground apart where one lies above the other, and lets
            // the height be compared with the corner's.
            Assert.True(ground.Grid.IsFree(from, way[i - 1], way[i], out from), $"corner {i} at {way[i]} is not seen from the one before");
            Assert.Equal(ground.Grid.HeightOf(from), way[i].Y, 0.01f);
        }
    }

    [Fact]
    public void From_everywhere_in_the_village_a_way_leads_to_the_camp()
    {
        var ground = Ground.Of(Village, [])!;
        Vector3 camp = new(908, 30, 738);
        var lost = new List<Vector3>();
        for (var x = 320f; x < 480; x += 1.7f)
            for (var z = 400f; z < 480; z += 1.7f)
            {
                // A negative floor means a wall or nothing at all; the height 0 is only a filler,
                // since such starts are passed over below.
                var floor = ground.Grid.FloorAt(new(x, 40, z));
                var start = new Vector3(x, floor < 0 ? 0 : ground.Grid.HeightOf(floor), z);
                // Roofs are higher than the streets beside them.
                var street = ground.Grid.HeightOf(ground.Grid.Nearest(start, 20, ground.FloorNear(camp), anyHeight: true));
                // A start counts only if it is less than 2 m above the street: with a street at
                // 48, one at 49 is tried and one at 52 is taken for a roof. It is lost if the camp
                // has no end floor or cannot be reached from it.
                if (floor >= 0 && start.Y < street + 2 && ground.FindEnds(start, camp) is var (from, to) && (to < 0 || !ground.Grid.CanReach(from, to)))
                    lost.Add(start);
            }
        Assert.True(lost.Count == 0, $"{lost.Count}: {string.Join(' ', lost.Take(20))}");
    }

    [Fact]
    public void Who_wades_beside_the_pier_goes_round_to_get_onto_it()
    {
        var ground = Ground.Of(Village, [])!;
        Vector3 wading = new(648.1f, 19.55f, 367.5f), end = new(651, 20.75f, 372);
        var (from, to) = ground.FindEnds(wading, end);
        // The start may be at most 0.5 m above the wader, here 20.05, while the pier is at about
        // 20.75. So FindEnds must not lift him onto the pier, which would make the way trivial.
        Assert.InRange(ground.Grid.HeightOf(from), 0, wading.Y + 0.5f);
        Assert.NotEmpty(ground.FindWay(from, to));
    }

    [Fact]
    public void There_is_a_way_into_a_corner_behind_an_arch_and_out_of_it()
    {
        // Here the ground is made with the scene's gates, where other tests pass an empty list.
        var ground = Ground.Of(Garden, SceneTables.Gates(Garden))!;
        var (corner, lawn) = (ground.FloorNear(new Place(466.4f, 41.7f, 418.2f, 0)), ground.FloorNear(new Place(483.2f, 40.3f, 408.2f, 0)));
        Assert.NotEmpty(ground.FindWay(corner, lawn));
        Assert.NotEmpty(ground.FindWay(lawn, corner));
    }

    [Fact]
    public void Ways_lead_round_the_ring_of_wind_but_also_into_it()
    {
        // The ground is taken from a scene, not from Ground.Of with an empty list, so that it is
        // the one actors of that scene walk on.
        var ground = new Scene(Village, 0, 0, Random.Shared, TimeProvider.System).Ground!;
        Vector3 ring = new(337.25f, 52.6f, 478);
        var (before, inside, behind) = (ground.FloorNear(new Vector3(335, 52.6f, 445)), ground.FloorNear(ring), ground.FloorNear(new Vector3(339, 52.6f, 520)));
        // The straight line would pass the ring's middle at about half a metre, so a way that
        // keeps 3.25 m off has really gone round.
        var way = ground.FindWay(before, behind);
        Assert.NotEmpty(way);
        // Samples each leg in hundredths, because two corners can both be far from the ring while
        // the leg between them cuts through it. Height is left out of the distance.
        for (var i = 1; i < way.Count; i++)
            for (var share = 0f; share <= 1; share += 0.01f)
            {
                var gap = Vector3.Lerp(way[i - 1], way[i], share) - ring;
                Assert.InRange(new Vector2(gap.X, gap.Z).Length, 3.25f, 100);
            }
        Assert.NotEmpty(ground.FindWay(before, inside));
    }

    /// <summary>From one side of a house to the other, as somebody who is after the player.</summary>
    [Fact]
    public void Who_chases_somebody_goes_round_the_house()
    {
        var ground = Ground.Of(Village, [])!;
        var behind = ground.Grid.PlaceOf(ground.FloorNear(new Vector3(424, 47.5f, 400)));
        Place place = new(424, 47.5f, 424, 0), enemy = new(behind.X, behind.Y, behind.Z, 0);
        var (walk, length) = (new Walk(ground), 0f);
        // Makes sure that the house stands between the two; otherwise a straight walk would pass
        // the test.
        Assert.False(ground.Grid.IsFree(ground.FloorNear(place), behind, out _));
        // One Walk serves all steps and is asked for the next half metre each time. The bound of
        // 300 steps ends the loop if the chaser gets stuck.
        for (var step = 0; step < 300 && place.DistanceTo(enemy) > 1; step++)
        {
            var next = walk.Go(place, enemy, 0.5f);
            Assert.True(ground.Grid.FloorAt(next) >= 0, $"in the house at {next}");
            length += place.DistanceTo(new(next.X, next.Y, next.Z, 0));
            place = new(next.X, next.Y, next.Z, 0);
        }
        Assert.InRange(place.DistanceTo(enemy), 0, 1);
        // The straight line is 24 m and the walk may end 1 m early, so 26 m or more means a
        // detour, and 60 m rules out wandering.
        Assert.InRange(length, 26, 60);
    }

    [Fact]
    public void In_an_hour_nobody_walks_through_a_wall_or_the_air()
    {
        var clock = new SteppedClock(DateTimeOffset.UnixEpoch);
        using var server = new LocalServer(new() { Clock = clock, Visitors = 30 });
        server.Invite("ada");
        var scene = server.Players.Single().Scene;
        // Keeps the last place and the metres walked for each actor present at the start. An actor
        // who appeared later would have no entry, and reading it below would throw.
        var walked = scene.Actors.ToDictionary(actor => actor, actor => (Last: actor.Place, Length: 0f));
        for (var time = 0f; time < 3600; time += 0.1f)
        {
            clock.SkipTo(clock.GetUtcNow().AddSeconds(0.1));
            server.Step();
            foreach (var actor in scene.Actors)
            {
                if (actor is Player)
                    continue;
                var place = new Vector3(actor.Place.X, actor.Place.Y, actor.Place.Z);
                var floor = scene.Ground!.Grid.FloorAt(place);
                Assert.True(floor >= 0 && Math.Abs(scene.Ground.Grid.HeightOf(floor) - place.Y) < 0.01f, $"{actor.Type} {actor.Id} is at {place} after {time} s");
                // The right side is worked out before the entry is replaced, so Last is still the
                // place of the step before.
                walked[actor] = (actor.Place, walked[actor].Length + actor.Place.DistanceTo(walked[actor].Last));
            }
        }
        // Standing still would satisfy the checks above, so everybody but the player must also
        // have covered more than 1000 m.
        Assert.All(walked.Where(entry => entry.Key is not Player), entry => Assert.True(entry.Value.Length > 1000, $"{entry.Key.Type} {entry.Key.Id} has walked {entry.Value.Length} m"));
    }
}
