/*
 * Calls the physics functions directly on a small TestWorld and checks trigger events, the life of
 * handles, queries and the checks on mesh data. Events need a whole step: begin, the queued task,
 * end, and then the processing that runs the callbacks. Queries need no step and must see each
 * change at once. Colliders made without an actor belong to the world's Ground and count as
 * static.
 */
using ZPhysx;
using static VeltEngine.Physics.PhysicsLibrary;

namespace VeltEngine.Tests.Physics;

public unsafe class CollisionSceneTests
{
    const ushort Zone = 1, Walker = 2, Wall = 3;

    [Fact]
    public void Triggers_report_all_who_come_before_all_who_leave()
    {
        var options = scene_options_create();
        // Only this pair of groups may meet. The walker also overlaps the wall, but no event comes
        // from that.
        scene_options_enable_collision(options, Zone, Walker);
        var tasks = new Queue<nint>();
        // The scene hands its work to this queue instead of to threads, so Step decides when it
        // runs.
        scene_options_set_cpu_dispatcher(options, 1, tasks.Enqueue);
        using var world = new TestWorld(options);
        // The options may go as soon as the scene is made; all steps below run without them.
        scene_options_release(options);
        var log = new List<string>();
        // The callbacks look names up only while events are processed, so it is enough to fill
        // this before the first step.
        var names = new Dictionary<ulong, string>();
        scene_set_tet_callback(world.Scene, (_, trigger, other) => log.Add($"{names[trigger]} takes {names[other]}"));
        scene_set_txt_callback(world.Scene, (_, trigger, other) => log.Add($"{names[trigger]} loses {names[other]}"));

        var body = world.Actor(new(-5, 0, 0));
        var walker = world.Sphere(default, 0.4f, body, group: Walker);
        // Sizes are half extents: the left zone spans x from -2 to 0 and the right one from 0 to
        // 2, so a walker of radius 0.4 at -1 or 1 is in just one of them.
        var left = world.Box(new(-1, 0, 0), Vector3.One, isTrigger: true, group: Zone);
        var right = world.Box(new(1, 0, 0), Vector3.One, isTrigger: true, group: Zone);
        var wall = world.Box(new(0, 0, 0), Vector3.One, group: Wall);
        (names[walker.PoolId], names[left.PoolId], names[right.PoolId], names[wall.PoolId]) = ("walker", "left", "right", "wall");

        Assert.Equal("", Step(() => { }));
        Assert.Equal("left takes walker", Step(() => rigidactor_set_position(body, new(-1, 0, 0))));
        // Staying inside is not reported again.
        Assert.Equal("", Step(() => { }));
        // Both happen in one step, and the arrival comes first although it belongs to the other
        // zone.
        Assert.Equal("right takes walker, left loses walker", Step(() => rigidactor_set_position(body, new(1, 0, 0))));
        Assert.Equal("right loses walker", Step(() => rigidactor_set_enabled(body, false)));
        Assert.Equal("right takes walker", Step(() => rigidactor_set_enabled(body, true)));
        // A trigger that is taken away leaves silently: the walker stood in it, yet no loss is
        // reported now or in the next step.
        Assert.Equal("", Step(() => rigidactor_remove_collider(world.Ground, right)));
        Assert.Equal("left takes walker", Step(() => rigidactor_set_position(body, new(-1, 0, 0))));
        // The loss arrives after the actor was released, so the callback gets an id whose collider
        // is already gone and may only use it as a key.
        Assert.Equal("left loses walker", Step(() => rigidactor_release(body)));

        string Step(Action change)
        {
            log.Clear();
            change();
            scene_begin_simulate(world.Scene, 0.02f);
            // The task has to run between begin and end; Single also checks that a step queues
            // exactly one.
            task_run_and_release(Assert.Single(tasks));
            tasks.Clear();
            scene_end_simulate(world.Scene);
            // Neither begin, the task nor end may call back; events wait until they are processed.
            Assert.Empty(log);
            scene_process_events(world.Scene);
            return string.Join(", ", log);
        }
    }

    [Fact]
    public void Handles_die_with_their_objects()
    {
        var world = new TestWorld();
        var removed = new List<(ulong, int)>();
        // Asking for the type inside the callback checks that the handle still works while its
        // removal is being reported.
        scene_set_cldremovecallback(world.Scene, (scene, handle) => removed.Add((handle, collider_get_type(new(scene, handle)))));
        var actor = world.Actor(default);
        var first = world.Sphere(default, 1, actor);
        var second = world.Box(default, Vector3.One, on: actor);
        // Removal is reported only for colliders that asked for it, so the sphere, which goes with
        // the same actor, is missing from the list.
        collider_receive_remove_callback(second);
        rigidactor_release(actor);
        Assert.Equal([(second.PoolId, (int)ColliderType.Box)], removed);
        Assert.False(collider_is_valid(first));
        Assert.False(spherecollider_set_size(first, 2));
        Assert.False(scene_ovlapsphere(world.Scene, default, 1, -1, 0));

        var reused = world.Sphere(default, 1);
        // The low 32 bits of an id name the slot, which is used again; the high 32 bits differ
        // from one use to the next, so an old id is not taken for the new object.
        Assert.Contains((uint)reused.PoolId, new[] { (uint)first.PoolId, (uint)second.PoolId, (uint)actor.PoolId });
        Assert.NotEqual(first.PoolId >> 32, reused.PoolId >> 32);
        Assert.False(scene_obj_isvalid(world.Scene, first.PoolId));

        collider_receive_remove_callback(reused);
        // Disposed by hand, as the checks come after it: the end of a scene reports its colliders
        // too and makes their handles invalid.
        world.Dispose();
        Assert.Equal(2, removed.Count);
        Assert.False(collider_is_valid(reused));
    }

    [Fact]
    public void Questions_see_every_change_at_once()
    {
        using var world = new TestWorld();
        var actor = world.Actor(default);
        var ball = world.Sphere(new(1, 0, 0), 0.5f, actor);
        Assert.True(IsAt(new(1, 0, 0)));
        rigidactor_set_pose(actor, new(10, 0, 0), Quaternion.Euler(0, 90, 0));
        // The turn about Y takes the local offset (1, 0, 0) to (0, 0, -1), and the actor's place
        // adds 10 to x.
        Assert.True(IsAt(new(10, 0, -1)));
        Assert.False(IsAt(new(1, 0, 0)));
        rigidactor_take_collider(world.Ground, ball);
        rigidactor_set_position(actor, default);
        Assert.True(IsAt(new(10, 0, -1)), "a collider that changes its actor keeps its place");
        spherecollider_set_size(ball, 3);
        // With its centre at x = 10, the ball reaches 12 only if the new radius of 3 counts; the
        // old one ended at 10.5.
        Assert.True(IsAt(new(12, 0, -1)));
        collider_set_local_position(ball, new(float.NaN, 0, 0));
        Assert.True(IsAt(new(12, 0, -1)), "no place in the world changes nothing");
        collider_setenable(ball, false);
        Assert.False(IsAt(new(10, 0, -1)));

        // The mask -1 has all bits set, so no group is left out.
        bool IsAt(Vector3 place) => scene_ovlapsphere(world.Scene, place, 0.1f, -1, 0);
    }

    [Fact]
    public void Lists_keep_the_nearest_and_masks_choose()
    {
        using var world = new TestWorld();
        var expected = new ulong[5];
        // Made out of order, so that neither the order of creation nor that of the ids can pass
        // for the order by distance.
        foreach (var i in new[] { 3, 0, 4, 1, 2 })
            expected[i] = world.Box(new(0, 0, 5 + i * 2), Vector3.One * 0.5f, group: (ushort)i).PoolId;
        var way = TestWorld.Way(default, Vector3.Forward, float.PositiveInfinity);
        var hits = stackalloc RaycastHit[3];
        // Five boxes lie on the way and only three fit, so the buffer must end with the nearest
        // three, sorted, whatever the order in which they are found.
        Assert.Equal(3, scene_raycastall(world.Scene, way, hits, 3));
        Assert.Equal(expected[..3], new[] { hits[0].ColliderId, hits[1].ColliderId, hits[2].ColliderId });
        // A bit in the mask stands for the group of that number: groups 2 and 4 are asked for, and
        // 2 is nearer.
        Assert.True(scene_raycast(world.Scene, way with { Mask = 1 << 2 | 1 << 4 }, out var hit));
        Assert.Equal(expected[2], hit.ColliderId);
        Assert.False(scene_raycast(world.Scene, way with { QueryFlag = SceneQueryFlag.IgnoreStatic }, out _));
        collider_settrigger(new(world.Scene, expected[0]), true);
        // Casts pass through triggers unless QueryTrigger is given, so box 1 is now the first.
        Assert.True(scene_raycast(world.Scene, way, out hit));
        Assert.Equal(expected[1], hit.ColliderId);
        Assert.True(scene_raycast(world.Scene, way with { QueryFlag = SceneQueryFlag.QueryTrigger }, out hit));
        Assert.Equal(expected[0], hit.ColliderId);
    }

    /// <summary>Each one holds all that are smaller, so that the tree has as many levels as there are boxes.</summary>
    [Fact]
    public void Casts_find_their_way_through_boxes_within_boxes()
    {
        using var world = new TestWorld();
        for (var i = 1; i <= 400; i++)
            world.Box(default, Vector3.One * i);
        var hits = stackalloc RaycastHit[400];
        // The ray starts outside the largest box, whose face is at z = -400, and meets the
        // smallest at -1 after 999, well within 2000.
        Assert.Equal(400, scene_raycastall(world.Scene, TestWorld.Way(new(0, 0, -1000), Vector3.Forward, 2000), hits, 400));
        Assert.True(scene_ovlapsphere(world.Scene, default, 0.1f, -1, 0));
    }

    [Fact]
    public void Triangles_beyond_measure_are_cast_against_too()
    {
        using var world = new TestWorld();
        var corners = new List<Vector3>();
        // Products of such lengths, about 9e50, are beyond the largest float of 3.4e38, so areas
        // and normals that are computed simply become infinite or NaN.
        for (var i = 0; i < 40; i++)
            corners.AddRange([new(-3e25f, i, -3e25f), new(0, i, 3e25f + i * 1e24f), new(3e25f, i, -3e25f)]);
        world.Mesh([.. corners], [.. Enumerable.Range(0, corners.Count).Select(i => (ushort)i)]);
        // The ray runs level at y = -10, below all triangles, so a hit could only come from broken
        // arithmetic.
        Assert.False(scene_raycast(world.Scene, TestWorld.Way(new(0, -10, 0), Vector3.Right, 5), out _));
    }

    [Fact]
    public void Meshes_that_make_no_sense_are_refused()
    {
        Vector3[] corners = [new(0, 0, 0), new(1, 0, 0), new(0, 0, 1)];
        Assert.NotEqual(0, Cook(corners, [0, 1, 2]));
        // Three corners have the indices 0 to 2, so 3 would read past the end.
        Assert.Equal(0, Cook(corners, [0, 1, 3]));
        Assert.Equal(0, Cook([new(0, 0, 0), new(1, float.NaN, 0), new(0, 0, 1)], [0, 1, 2]));
        Assert.Equal(0, Cook(corners, []));

        // Returns the handle of the mesh, or 0 for a refusal. For an empty array, fixed gives a
        // null pointer, so the last case passes null with a count of 0.
        static nint Cook(Vector3[] vertices, ushort[] indices)
        {
            fixed (Vector3* v = vertices)
            fixed (ushort* i = indices)
                return trianglemesh_create(1, v, (uint)vertices.Length, i, (uint)indices.Length);
        }
    }
}
