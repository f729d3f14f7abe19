/*
 * Drives camera rigs in a headless engine host and checks the picture that reaches the scene
 * camera. The constructor starts the host, then builds the shared brain and target; Dispose stops
 * the host. A test adds virtual cameras or a free look, advances time with EngineHost.Step and
 * reads brain.Transform, which carries the chosen or blended view. The cart test leaves the brain
 * aside and reads the cart's own transform.
 */
using VeltEngine;
using VeltEngine.Camrig;
using VeltEngine.Timeline;

namespace Engine.Tests;

public sealed class CamrigTests : IDisposable
{
    readonly CamrigBrain brain;
    readonly Transform target;

    public CamrigTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        brain = new Scenode("main", typeof(Camera)).AddComponent<CamrigBrain>();
        // Linear over one second makes a blend's place proportional to the time since its start,
        // so half a second between 0 and 10 gives 5.
        brain.m_DefaultBlend = new() { m_Style = RigBlendStyle.Linear, m_Time = 1 };
        target = new Scenode("target").Transform;
    }

    public void Dispose() => EngineHost.Stop();

    CamrigFreeLook AddFreeLook()
    {
        var look = new Scenode("look").AddComponent<CamrigFreeLook>();
        (look.Follow, look.LookAt) = (target, target);
        for (var i = 0; i < 3; i++)
        {
            var (body, aim) = (look.GetRig(i).GetStage<CamrigOrbitalTransposer>()!, look.GetRig(i).GetStage<CamrigComposer>()!);
            (body.m_XDamping, body.m_YDamping, body.m_ZDamping) = (0.3f, 0.5f, 1);
            (aim.m_HorizontalDamping, aim.m_VerticalDamping) = (0.2f, 0.4f);
        }
        return look;
    }

    (Vector3 Position, Quaternion Rotation) AfterWalk(int framesPerSecond)
    {
        var look = AddFreeLook();
        // The bound is inclusive: 30 frames a second make 61 steps, 60 make 121, and each walk
        // ends at t = 2 with the target at (10, 1, 6) and the axis at 80.
        for (var i = 0; i <= 2 * framesPerSecond; i++)
        {
            var t = (float)i / framesPerSecond;
            target.Position = new(5 * t, MathF.Min(t, 1), 3 * t);
            look.m_XAxis.Value = 40 * t;
            EngineHost.Step(1f / framesPerSecond);
        }
        var shown = (brain.Transform.Position, brain.Transform.Rotation);
        // The same brain serves the next walk, so this rig must be gone at once, or two free looks
        // would compete for it.
        VeltObject.DestroyImmediate(look.Scenode);
        return shown;
    }

    [Fact]
    public void The_camera_goes_the_same_way_at_every_frame_rate()
    {
        var (position, rotation) = AfterWalk(60);
        foreach (var rate in (int[])[30, 240])
        {
            var other = AfterWalk(rate);
            Assert.InRange(Vector3.Distance(position, other.Position), 0, 0.02f);
            Assert.InRange(Quaternion.Angle(rotation, other.Rotation), 0, 0.5f);
        }
    }

    [Theory]
    [InlineData(0, 0.4f, 1.3f)]
    [InlineData(0.5f, 2.5f, 3)]
    [InlineData(1, 4.5f, 1.75f)]
    public void A_free_look_stands_on_its_orbit_and_sees_its_target_in_the_middle(float height, float up, float away)
    {
        var look = AddFreeLook();
        (look.m_YAxis.Value, look.m_XAxis.Value) = (height, 90);
        // One step has to give the exact place, so damping must not hold back a camera in its
        // first frame. With the target at the origin and the axis at 90, height 0.5 puts the
        // camera at (-3, 2.5, 0).
        EngineHost.Step(0.02f);
        Assert.True(Vector3.Distance(new(-away, up, 0), brain.Transform.Position) < 0.001f);
        Assert.True(Vector3.Angle(target.Position - brain.Transform.Position, brain.Transform.Forward) < 0.01f);
    }

    CamrigVirtualCamera Add(string name, float x, int priority)
    {
        var camera = new Scenode(name).AddComponent<CamrigVirtualCamera>();
        (camera.Transform.Position, camera.m_Priority) = (new(x, 0, 0), priority);
        return camera;
    }

    /// <summary>From half a second on at 10, from one and a half on at 20, in between on the way; a pause gives the picture back.</summary>
    [Fact]
    public void Shots_of_a_timeline_go_before_what_is_live()
    {
        // Priority 100 beats both shot cameras at 0, so they can be seen only because the track
        // overrides priorities.
        var live = Add("live", 1, 100);
        var (first, second) = (Add("first", 10, 0), Add("second", 20, 0));
        var track = new CamrigTrack { Clips = { Shot(first, 0.5, 1), Shot(second, 1, 1.5) } };
        var director = new Scenode("show").AddComponent<TimelineDirector>();
        (director.Asset, director.Wrap) = (new TimelineAsset { Tracks = { track } }, DirectorWrap.None);
        director.SetBinding(track, brain);
        director.SetReference("second", second);
        director.Play();
        var seen = new List<(float, CamrigCameraBase?)>();
        for (var i = 0; i < 8; i++)
        {
            EngineHost.Step(0.25f);
            seen.Add((brain.Transform.Position.X, brain.ActiveVirtualCamera));
        }
        // The first step shows time 0, and the entries are a quarter second apart. The clips cover
        // 0.5 to 1.5 and 1 to 2.5; at 1.25 the overlap is half over, which gives 15, and the
        // incoming camera already counts as active.
        Assert.Equal([(1, live), (1, live), (10, first), (10, first), (10, first), (15, second), (20, second), (20, second)], seen);
        director.Pause();
        EngineHost.Step(0.25f);
        Assert.Equal((1, live), (brain.Transform.Position.X, brain.ActiveVirtualCamera));

        // One camera is held directly and the other is found by key through the director, so both
        // ways of naming one are used.
        static TimelineClip Shot(CamrigCameraBase camera, double start, double duration) => new()
        {
            Asset = new CamrigShot { VirtualCamera = camera.Name == "second" ? new() { Key = "second" } : new() { Default = camera } }, Start = start, Duration = duration,
        };
    }

    /// <summary>A quarter of a circle, roughly, round the object at (100, 0, 0).</summary>
    [Fact]
    public void A_cart_rolls_along_a_path()
    {
        var path = new Scenode("path").AddComponent<CamrigPath>();
        path.Transform.Position = new(100, 0, 0);
        path.m_Waypoints = [new() { position = new(10, 0, 0) }, new() { position = new(7.07f, 0, 7.07f) }, new() { position = new(0, 0, 10) }];
        var cart = new Scenode("cart").AddComponent<CamrigDollyCart>();
        (cart.m_Path, cart.m_Speed) = (path, path.PathLength / 2);
        Assert.Equal(MathF.PI * 5, path.PathLength, 0.3f);
        // At half the length per second, four quarter steps bring the cart to the middle waypoint.
        Step(4);
        var place = cart.Transform.Position;
        Assert.True(Vector3.Distance(new(107.07f, 0, 7.07f), place) < 0.01f && Vector3.Angle(new(-1, 0, 1), cart.Transform.Forward) < 1);
        // Five more seconds would carry it two and a half lengths on; the open path holds it at
        // its last waypoint.
        Step(20);
        Assert.True(Vector3.Distance(new(100, 0, 10), cart.Transform.Position) < 0.01f);
        // Scaling by 1.001 moves the point about 0.1 off the path, and the search must still come
        // back to 1.5.
        foreach (var radius in (int[])[-1, 0])
            Assert.Equal(1.5f, path.FindClosest(path.EvaluatePosition(1.5f) * 1.001f, 1, radius, 4), 0.02f);
        (path.m_Looped, cart.m_PositionUnits, cart.m_Speed, cart.m_Position) = (true, RigPathUnits.PathUnits, 0, 4);
        // Closed, the three waypoints span three path units, so position 4 wraps to 1, the middle
        // waypoint where the cart was before.
        Step(1);
        Assert.True(Vector3.Distance(place, cart.Transform.Position) < 0.01f);

        static void Step(int quarters)
        {
            for (; quarters > 0; quarters--)
                EngineHost.Step(0.25f);
        }
    }

    [Theory]
    [InlineData(100)]   // on to a third camera
    [InlineData(0)]     // back to the first
    public void The_most_urgent_camera_takes_over_and_a_change_amid_a_blend_starts_from_what_is_seen(float next)
    {
        Add("a", 0, 0);
        EngineHost.Step(0.1f);
        var b = Add("b", 10, 10);
        for (var i = 0; i < 5; i++)
            EngineHost.Step(0.1f);
        Assert.Equal((b, true), (brain.ActiveVirtualCamera, brain.IsBlending));
        var seen = brain.Transform.Position.X;
        Assert.Equal(5, seen, 0.01f);
        if (next > 0)
            Add("c", next, 20);
        else
            b.Enabled = false;
        // Only a millisecond passes, so the picture may hardly move: towards 100 it gains about
        // 0.1. Starting anew from b at 10 would jump by 5.
        EngineHost.Step(0.001f);
        Assert.Equal(seen, brain.Transform.Position.X, 0.2f);
        for (var i = 0; i < 12; i++)
            EngineHost.Step(0.1f);
        Assert.Equal((false, next), (brain.IsBlending, brain.Transform.Position.X));
    }
}
