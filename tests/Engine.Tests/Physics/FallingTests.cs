/*
 * Lets dynamic actors move under gravity alone and checks where they are after a given time. Each
 * test places colliders or actors in the shared world, calls Run to simulate in steps of fixed
 * length, and reads positions through Place. The ranges are wide enough for solver error but
 * narrow enough to exclude sinking, drifting and sliding apart.
 */
using ZPhysx;
using static VeltEngine.Physics.PhysicsLibrary;

namespace VeltEngine.Tests.Physics;

/// <summary>Bodies that no code moves.</summary>
public sealed class FallingTests : IDisposable
{
    const float Step = 1 / 60f;

    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 0)]
    [InlineData(true, 2000)]
    public void Boxes_fall_on_each_other_and_rest(bool onMesh, float farAway)
    {
        Floor(onMesh, farAway);
        // Half extents of 0.5 and a spacing of 1.2 leave gaps of 0.2, so the boxes land one after
        // another, each 0.1 further to the side.
        RigidActorId[] boxes = [.. Enumerable.Range(0, 3).Select(i => Faller(new(farAway + 0.1f * i, 1.5f + 1.2f * i, 0)))];
        foreach (var box in boxes)
            world.Box(default, new(0.5f, 0.5f, 0.5f), on: box);
        Run(10);
        for (var i = 0; i < boxes.Length; i++)
        {
            // Box i rests with its centre at 0.5 + i; it may sink by 0.06 or float by 0.02.
            Assert.InRange(Place(boxes[i]).Y, 0.44f + i, 0.52f + i);
            Assert.InRange(MathF.Abs(Place(boxes[i]).X - farAway), 0, 0.3f);
            Assert.True(rigidactor_is_sleeping(boxes[i]));
        }

        // Who is pushed wakes up.
        rigidactor_add_force(boxes[2], new(0, 5, 0), (int)ForceMode.VelocityChange, true);
        Run(0.3f);
        // From 2.5, a speed of 5 gives 1.5 in 0.3 s and gravity takes back about 0.45, so the box
        // is near 3.55.
        Assert.InRange(Place(boxes[2]).Y, 3, 4);
    }

    [Fact]
    public void Balls_roll_down_a_slope()
    {
        world.Box(default, new(50, 1, 50), Quaternion.Euler(0, 0, 15));
        var ball = Faller(new(0, 1.7f, 0));
        world.Sphere(default, 0.5f, on: ball);
        Run(2);
        // A rolling ball is slower than a sliding one.
        var way = Place(ball).Length;
        Assert.InRange(way, 2.5f, 6);
        rigidactor_get_angular_velocity(ball, out var turning);
        // Rolling down 15 degrees without slipping gives a speed of about 3.7 after 2 s, or 7
        // radians per second at radius 0.5; a ball that slides would hardly turn.
        Assert.True(turning.Length > 2);
    }

    [Fact]
    public void Only_what_is_free_to_fall_falls()
    {
        var start = new Vector3(0, 10, 0);
        // None of these has a collider, so they can't disturb each other, though two start at the
        // same place.
        RigidActorId moved = world.Actor(start), locked = Faller(start + Vector3.Right * 5), floating = Faller(start + Vector3.Left * 5), low = Faller(start);
        rigidactor_set_dynamic_lock_flag(locked, (ushort)RigidDynamicLockFlag.LockLinerY, true);
        rigidactor_setflag(floating, (int)RigidActorFlag.eDISABLE_GRAVITY, true);
        Run(1);
        Assert.Equal((10, 10, 10), (Place(moved).Y, Place(locked).Y, Place(floating).Y));
        // Half of gravity times one second squared is about 4.9, which leaves 5.1.
        Assert.InRange(Place(low).Y, 4.7f, 5.3f);
    }

    void Floor(bool isMesh, float x)
    {
        // Both floors have their top at y = 0. The corners of the mesh are listed so that its
        // front, the side that stops things, faces up.
        if (isMesh)
            world.Mesh([new(-20, 0, -20), new(-20, 0, 20), new(20, 0, 20), new(20, 0, -20)], [0, 1, 2, 0, 2, 3], new(x, 0, 0));
        else
            world.Box(new(x, -1, 0), new(20, 1, 20));
    }

    RigidActorId Faller(Vector3 place) => new(world.Scene, scene_create_rigidactor(world.Scene, false, false, place, Quaternion.Identity, 0));

    void Run(float seconds)
    {
        // A part of a step counts as a whole one: 0.02 s would take two steps.
        for (var i = 0; i < seconds / Step; i++)
            scene_simulate(world.Scene, Step);
    }

    static Vector3 Place(in RigidActorId actor)
    {
        rigidactor_get_position(actor, out var place);
        return place;
    }
}
