/*
 * Loads the ground of the sample landscape into the physics scene and sends a walker over it in
 * random directions, frame by frame. Load adds one tile of terrain, and the test waits for all
 * tiles before the walker is placed. Each frame then checks that the walker is within the land and
 * has ground below. Time without progress and the places visited are recorded on the way and
 * judged at the end.
 */
using Orvex.Physx;
using Orvex.Utility;
using VeltEngine;
using World.Tests.Physics;
using ZPhysx;
using ZPhysx.Velt;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class LandWalkTests(RunningGame game)
{
    /// <summary>
    /// The land measures 12 * 128 = 1536 by 8 * 128 = 1024, and the walk takes 3600 * 30 = 108000
    /// frames.
    /// </summary>
    const int Columns = 12, Rows = 8, TileSize = 128, Rate = 30, Seconds = 3600;
    const float WaterLevel = 20, Speed = 7;

    static readonly Vector3 Spawn = new(336, 53, 1024 - 590);

    /// <summary>An hour of random ways over all of the sample landscape. Who comes into deep water is brought back, as the server does.</summary>
    [Fact]
    public void A_walker_at_random_falls_through_nothing_and_gets_stuck_nowhere()
    {
        var content = new Scenode("colliders");
        // Inactive until sceneDesc is set, so that the component does not become active without
        // it.
        content.SetActive(false);
        content.AddComponent<ColliderRootWithMeshMapper>().sceneDesc = "bin/scenes/world/colliders";
        content.SetActive(true);
        for (var z = 0; z < Rows; z++)
            for (var x = 0; x < Columns; x++)
                Load(x, z).Forget();
        // The loads are started without being awaited, so the job count has to tell when they are
        // done.
        game.Until(() => MeshColliderExt.UnCompletedJobCount == 0);

        using var walker = new Pedestrian();
        walker.Place(Spawn);
        // The fixed seed gives the same turns in each run.
        var random = new Random(11);
        var (way, turnsAt, restedAt, restedSince, longest) = (Vector3.Zero, 0, Spawn, 0, (Frames: 0, Place: Spawn));
        var visited = new HashSet<(int, int)>();
        for (var frame = 0; frame < Seconds * Rate; frame++)
        {
            if (frame >= turnsAt)
            {
                var angle = random.NextSingle() * 2 * MathF.PI;
                way = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * Speed;
                // A way is kept for 1 s to just under 20 s.
                turnsAt = frame + random.Next(Rate, 20 * Rate);
            }
            walker.Walk(way, 1f / Rate, Rate);
            var place = walker.Body.Position;
            Assert.True(place.X is > 0 and < Columns * TileSize && place.Z is > 0 and < Rows * TileSize, $"left the land at {place}");
            // The ray starts above the feet and leaves out water, whose surface would otherwise
            // pass for ground.
            Assert.True(PhysxExt.Raycast(PhysxContext.DefaultScene, place + Vector3.Up, Vector3.Down, ~ZLayerUtils.LAYER_MASK_WATER, 400), $"fell through the ground at {place}");
            // A free walker makes 7 / 30 = 0.23 a frame and so gets past 0.5 in three frames.
            // After more than 10 frames without that, a turn is due within 10 more; the minimum
            // keeps later frames from putting it off.
            if ((place - restedAt).Length > 0.5f)
                (restedAt, restedSince) = (place, frame);
            else if (frame - restedSince > Rate / 3)
                turnsAt = Math.Min(turnsAt, frame + Rate / 3);
            if (frame - restedSince > longest.Frames)
                longest = (frame - restedSince, place);
            // Squares of 32 by 32, of which the land has 48 * 32 = 1536.
            visited.Add(((int)place.X / 32, (int)place.Z / 32));
            if (place.Y < WaterLevel - 1.5f)
                walker.Place(Spawn);
        }
        VeltObject.Destroy(content);
        Assert.True(longest.Frames < 3 * Rate, $"stuck for {longest.Frames / (float)Rate} s at {longest.Place}");
        Assert.True(visited.Count > 100, $"came to {visited.Count} places only");
    }

    static async VeltTask Load(int x, int z)
    {
        using var job = new MeshColliderExt.AsyncLoadJob(1);
        var address = $"bin/scenes/world/terrain_data/world_terrain_{x}_{z}_lod0.pmesh";
        var mesh = await PhysxContext.CookieMeshAsync<ZPhysx.TriangleMesh>(MeshColliderExt.BytesLoader, address, MeshColliderExt.GetStableHash(address));
        var layer = ZLayerUtils.LAYER_DEFAULT;
        PhysxContext.GetOrCreateDefaultRigidStatic().AddTriangleMeshCollider(mesh!, Vector3.One, new(x * TileSize, 0, z * TileSize), Quaternion.Identity, layer, layer);
    }
}
