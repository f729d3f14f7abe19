/*
 * Checks clip playback, from curves up to content files, on a small body of bones: hip, arm and
 * hand, where hip and hand rest at x = 10. Clip builds one-second curves that run straight from
 * one x to another, so a value is from + (to - from) * t. A test starts clips through AnimPlayer
 * or Animator, advances time with Step and reads the bones. The engine host is static, so the
 * constructor starts it for each test and Dispose stops it.
 */
using Engine.Tests.Content;
using VeltEngine;
using VeltEngine.Playback;
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Engine.Tests;

public sealed class AnimationTests : IDisposable
{
    readonly Scenode body;
    readonly AnimPlayer player;
    readonly Transform hip, hand;

    public AnimationTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        body = new Scenode("body", typeof(Animator), typeof(AnimPlayer));
        hip = Child(body.Transform, "hip");
        hand = Child(Child(hip, "arm"), "hand");
        (hip.LocalPosition, hand.LocalPosition) = (new(10, 0, 0), new(10, 0, 0));
        // Comes after the bones are placed, since the rest pose is taken from them: 10 is what a
        // bone returns to when no clip moves it.
        body.GetComponent<Animator>()!.Rebind();
        player = body.GetComponent<AnimPlayer>()!;
    }

    public void Dispose() => EngineHost.Stop();

    static Transform Child(Transform parent, string name)
    {
        var child = new Scenode(name).Transform;
        child.SetParent(parent, false);
        return child;
    }

    /// <summary>Moves bones along x from one place to another in a second.</summary>
    static AnimationClip Clip(float from, float to, bool loops, params string[] bones) => new(new ClipData
    {
        Length = 1, IsLooping = loops,
        Tracks = [.. bones.Select(bone => new ClipTrack
        {
            Path = bone, Kind = TrackKind.Position,
            Curves = [[new() { Value = from, OutTangent = to - from }, new() { Time = 1, Value = to, InTangent = to - from }], [], []],
        })],
    });

    /// <summary>
    /// seconds is the whole time, shared evenly by the frames: Step(1.25f, 5) is five frames of
    /// 0.25.
    /// </summary>
    static void Step(float seconds, int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            EngineHost.Step(seconds / frames);
    }

    [Fact]
    public void Clips_find_bones_by_path_or_name_and_run_on_past_their_end()
    {
        // There is no bone "spine", so the path "spine/hand" finds the hand by its name. After
        // 0.25 seconds both are at 4 * 0.25 = 1, and the arm between them stays at 0.
        var once = player.Play(Clip(0, 4, false, "hip", "spine/hand"));
        Step(0.25f);
        Assert.Equal((1, 1, 0), (hip.LocalPosition.X, hand.LocalPosition.X, hand.Parent!.LocalPosition.X));
        Step(1.25f, 5);
        Assert.Equal((4, 1.5f, 1), (hip.LocalPosition.X, once.NormalizedTime, once.Weight));

        var round = player.Play(Clip(0, 4, true, "hip"));
        // Speed 2 turns 0.75 seconds into 1.5: the loop is halfway through its second round, so x
        // is 2, while Time is not wrapped.
        player.Speed = 2;
        Step(0.75f, 3);
        Assert.Equal((2, 1.5f), (hip.LocalPosition.X, round.Time));
        Assert.True(once.IsStopped);
        // What no clip moves any more went back to rest, once: other code may place it now.
        Assert.Equal(10, hand.LocalPosition.X);
        hand.LocalPosition = new(7, 0, 0);
        Step(0.1f);
        Assert.Equal(7, hand.LocalPosition.X);
    }

    [Fact]
    public void Tracks_of_all_kinds_read_as_their_curves_say_wherever_their_keys_stand()
    {
        static CurveKey[] Curve(float slope, params (float Time, float Value)[] points) =>
            [.. points.Select(point => new CurveKey { Time = point.Time, Value = point.Value, InTangent = slope, OutTangent = slope })];
        var even = Curve(2, (0, 0), (0.5f, 1), (1, 2));
        var uneven = Curve(2, (0.1f, 0), (0.2f, 0.2f), (0.9f, 1.6f));
        var bent = Curve(0, (0, 0), (0.5f, 1), (1, 2));
        var steps = Curve(float.PositiveInfinity, (0, 3), (0.5f, 4), (1, 5));
        // Mixes curves whose keys share their times with ones that do not, and adds a track with a
        // single key and one with an empty curve. The infinite slope in steps makes a value hold
        // until the next key.
        CurveKey[][][] tracks = [[even, even], [uneven, uneven], [bent, even], [steps, even], [even, uneven], [even, bent, even], [Curve(0, (0.3f, 7))], [even, []]];
        var clip = Array.ConvertAll(tracks, curves => new ClipTrack { Curves = curves });
        var sampler = new ClipSampler(clip);
        // Times before the first key, on keys, between them and past the last; the sampler has to
        // agree with the plain evaluation of each track.
        foreach (var time in (float[])[-1, 0, 0.05f, 0.1f, 0.3f, 0.5f, 0.7f, 0.9f, 0.95f, 1, 2])
            for (var i = 0; i < clip.Length; i++)
                Assert.True((Skeleton.Unpack(sampler.Evaluate(time)[i]) - clip[i].Evaluate(time)).Length < 1e-5f, $"track {i} at {time}");
    }

    public sealed class Fragile : VeltBehaviour
    {
        public float Value { get => 0; set => throw new FormatException("cannot be set"); }
    }

    [Fact]
    public void A_setter_that_fails_stops_no_other_animator_and_changes_no_speed()
    {
        body.AddComponent<Fragile>();
        var clip = new AnimationClip(new ClipData
        {
            Length = 1, Tracks = [new ClipTrack { Kind = TrackKind.Property, Component = nameof(Fragile), Member = nameof(Fragile.Value), Curves = [[new() { Value = 1 }]] }],
        });
        player.Play(clip);
        var behind = new Scenode("behind", typeof(Animator), typeof(AnimPlayer));
        var moved = Child(behind.Transform, "hip");
        behind.GetComponent<Animator>()!.Rebind();
        behind.GetComponent<AnimPlayer>()!.Play(Clip(0, 4, false, "hip"));
        // The second animator runs beside the failing one: 0.5 seconds in two frames put its hip
        // at 2. Another value would mean that a frame was lost or counted twice.
        Step(0.5f, 2);
        Assert.Equal(2, moved.LocalPosition.X);
    }

    [Fact]
    public void Sampled_poses_follow_changed_bones_and_cost_no_memory()
    {
        var clip = Clip(0, 4, false, "hip", "foot");
        clip.Sample(body, 0.25f);
        Assert.Equal(1, hip.LocalPosition.X);
        var foot = Child(hip, "foot");
        clip.Sample(body, 0.5f);
        Assert.Equal((2, 2), (hip.LocalPosition.X, foot.LocalPosition.X));
        // Sampled once more with the bones unchanged, so the measured call does no first-time
        // work.
        clip.Sample(body, 0.5f);
        var before = GC.GetAllocatedBytesForCurrentThread();
        clip.Sample(body, 0.75f);
        Assert.Equal((3, 0L), (foot.LocalPosition.X, GC.GetAllocatedBytesForCurrentThread() - before));
    }

    [Fact]
    public void Fades_run_at_a_fixed_speed_and_layers_fade_in_as_a_whole()
    {
        var (low, high) = (player.Play(Clip(0, 0, true, "hip")), new ClipPlayState { Clip = Clip(4, 4, true, "hip") });
        player[0].Play(high, 1);
        Step(0.25f);
        // After 0.25 of a one-second fade the weights are 0.75 and 0.25, so x is 0 * 0.75 + 4 *
        // 0.25 = 1.
        Assert.Equal((1, 0.75f, 0.25f), (hip.LocalPosition.X, low.Weight, high.Weight));
        Assert.Equal((false, true), (low.IsActive, high.IsActive));

        // Turned back: a quarter of the way takes a quarter of the time.
        player[0].Play(low, 1);
        Step(0.25f);
        Assert.Equal((1, true), (low.Weight, high.IsStopped));

        var upper = new ClipPlayState { Clip = Clip(8, 8, true, "hip", "hand") };
        player[1].Mask = new BodyMask { Bones = ["hand"] };
        // On an empty layer the layer fades in, not its state: after half of the 0.5 seconds the
        // layer weighs 0.5 and the state 1. The mask keeps the hip out, though the clip moves it.
        player[1].Play(upper, 0.5f);
        Step(0.25f);
        Assert.Equal((0.5f, 1), (player[1].Weight, upper.Weight));
        Assert.Equal((0, 9), (hip.LocalPosition.X, hand.LocalPosition.X));   // half of 8 over half of its rest
        // Fading the layer to 0 stops its state and empties it, and the hand goes back to its rest
        // at 10.
        player[1].StartFade(0, 0.25f);
        Step(0.5f);
        Assert.Equal((true, null, 10), (upper.IsStopped, player[1].Current, hand.LocalPosition.X));

        // Moved to another layer a state keeps its time.
        low.Time = 0.4f;
        player[1].Play(low);
        Assert.Equal((0.4f, null), (low.Time, player[0].Current));
    }

    [Fact]
    public void Additive_layers_add_their_difference_from_the_reference()
    {
        player.Play(Clip(2, 2, true, "hip"));
        player[1].IsAdditive = true;
        // At 0.5 the clip stands at 102, which is 2 more than at its start. That 2 is added to the
        // 2 of the layer below for the hip, and to the rest of 10 for the hand.
        player[1].Play(new ClipPlayState { Clip = Clip(100, 104, false, "hip", "hand"), Time = 0.5f, Speed = 0 });
        player.Evaluate();
        Assert.Equal((4, 12), (hip.LocalPosition.X, hand.LocalPosition.X));
    }

    [Fact]
    public void Ends_are_told_until_they_move_and_never_without_time()
    {
        var (loops, ends) = (new List<float>(), 0);
        var round = player.Play(Clip(0, 1, true, "hip"));
        // The end is told on each frame past NormalizedEndTime, so the callback moves it on: from
        // 1 to 2, then to 3, which 2.6 seconds do not reach.
        round.OnEnd = () =>
        {
            loops.Add(MathF.Floor(round.NormalizedTime));
            round.NormalizedEndTime = MathF.Floor(round.NormalizedTime) + 1;
        };
        Step(2.6f, 13);
        Assert.Equal([1, 2], loops);

        var last = Clip(5, 5, true, "hip");
        var once = player.Play(Clip(0, 1, false, "hip"));
        Assert.Null(once.OnEnd);
        once.OnEnd = () => ends++;
        // Put at its end, but neither Evaluate nor a paused step lets time pass, so nothing is
        // told. Afterwards two frames tell it twice, as this callback does not move the end.
        once.NormalizedTime = 1;
        player.Evaluate();
        player.IsPaused = true;
        Step(0.1f);
        Assert.Equal(0, ends);
        player.IsPaused = false;
        Step(0.2f, 2);
        Assert.Equal(2, ends);
        once.OnEnd = () => player.Play(last);
        Step(0.1f);
        Assert.Equal(5, hip.LocalPosition.X);   // seen in the same frame
    }

    [Fact]
    public void Clips_may_take_the_whole_body_along_by_its_root_bone()
    {
        var (turned, way) = (Quaternion.Euler(0, 90, 0), Clip(3, 7, true, "hip"));
        (body.Transform.Rotation, player.Animator.ApplyRootMotion) = (turned, true);
        // The hip's way goes to the body instead of the bone: 4 per second for 1.75 seconds is 7,
        // without a jump back where the loop starts over and without the 3 it begins at.
        player.Play(way).Time = 0.5f;
        Step(1.75f, 7);
        // Undoes the turn of the body, because it moves along its own x axis.
        var place = Quaternion.Inverse(turned) * body.Transform.Position;
        Assert.Equal((7, 10), (MathF.Round(place.X, 3), hip.LocalPosition.X));

        // A quarter of a clip that stands still leaves three quarters of the way.
        player[0].Play(new ClipPlayState { Clip = Clip(0, 0, true, "hip") }, 1);
        // 0.25 seconds of 4 per second at a weight of 0.75 add 0.75 to the 7. The second after
        // that runs without root motion and leaves the body in place.
        Step(0.25f);
        player.Animator.ApplyRootMotion = false;
        Step(1, 4);
        place = Quaternion.Inverse(turned) * body.Transform.Position;
        Assert.Equal((7.75f, 0), (MathF.Round(place.X, 3), hip.LocalPosition.X));
    }

    [Fact]
    public void A_state_that_is_led_takes_the_body_along_too()
    {
        var way = Clip(0, 4, true, "hip");
        Assert.Equal((true, false), (way.HasMotionCurves, Clip(4, 4, true, "hip").HasMotionCurves));
        player.Animator.ApplyRootMotion = true;
        var state = player.Play(way);
        (state.Speed, state.Time) = (0, 0.5f);
        // From 0.5 the state is led over the loop's seam to 1.5 and back to 1.25: (1.25 - 0.5) * 4
        // = 3. Speed 0 leaves the time to PlayTo.
        foreach (var time in (float[])[0.75f, 1.5f, 1.25f])
        {
            state.PlayTo(time);
            Step(0.1f);
        }
        Assert.Equal(3, body.Transform.Position.X, 0.001f);
    }

    [Fact]
    public void States_and_lists_play_clips_by_name()
    {
        var (own, other) = (Clip(1, 1, false, "hip"), Clip(2, 2, false, "hip"));
        own.Name = "own";
        var controller = new AnimatorOverrides(new() { Layers = [new() { States = [new() { Name = "Start", Clip = own }] }] });
        var node = new Scenode("named", typeof(Animator));
        var moved = Child(node.Transform, "hip");
        var animator = node.GetComponent<Animator>()!;
        animator.Rebind();
        animator.Controller = controller;
        // Null takes the override away again, so the state's own clip returns: 1, then 2, then 1.
        foreach (var (clip, x) in new[] { (null, 1), (other, 2), (null, 1) })
        {
            controller["own"] = clip;
            animator.CrossFade("Start", 0);
            animator.Update(0);
            Assert.Equal(x, moved.LocalPosition.X);
        }

        var list = body.AddComponent<VeltEngine.Animation>();
        list.Clips = [own];
        Assert.Equal((false, true, true), (list.Play("other"), list.Play("own"), list.IsPlaying));
        list["own"]!.Speed = 2;
        // 0.6 seconds at speed 2 give 1.2, past the end of a clip that does not loop, so nothing
        // is playing any more.
        Step(0.6f, 2);
        Assert.Equal((1, 1.2f, false), (hip.LocalPosition.X, list["own"]!.Time, list.IsPlaying));
    }

    [Fact]
    public void Playing_allocates_nothing()
    {
        player.Play(Clip(0, 1, true, "hip", "hand"));
        // A fade of 100 seconds is still running after the warm-up of ten frames, so fading is
        // measured as well as plain playing.
        player[1].Play(new ClipPlayState { Clip = Clip(0, 1, true, "hand") }, 100);
        Step(1, 10);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 100; i++)
                Animator.RunAll();
        }));
    }

    [Fact]
    public void Written_and_imported_clips_play_by_name()
    {
        EngineHost.Stop();
        // One node "arm" that is turned by a quarter about y and moves along x, in one second.
        const string model = """
            { "asset": { "version": "2.0" }, "scene": 0, "scenes": [{ "nodes": [0] }], "nodes": [{ "name": "arm" }],
              "buffers": [{ "byteLength": 64, "uri": "data:application/octet-stream;base64,AAAAAAAAgD8AAAAAAAAAAAAAAAAAAIA/AAAAAAAAAAAAAAAAAAAAAAAAAAAAAIA/AAAAAPMENT8AAAAA8wQ1Pw==" }],
              "bufferViews": [{ "buffer": 0, "byteLength": 8 }, { "buffer": 0, "byteOffset": 8, "byteLength": 24 }, { "buffer": 0, "byteOffset": 32, "byteLength": 32 }],
              "accessors": [{ "bufferView": 0, "componentType": 5126, "count": 2, "type": "SCALAR", "min": [0], "max": [1] }, { "bufferView": 1, "componentType": 5126, "count": 2, "type": "VEC3" }, { "bufferView": 2, "componentType": 5126, "count": 2, "type": "VEC4" }],
              "animations": [{ "name": "wave", "extras": { "loop": true }, "samplers": [{ "input": 0, "output": 1 }, { "input": 0, "output": 2 }],
                "channels": [{ "sampler": 0, "target": { "node": 0, "path": "translation" } }, { "sampler": 1, "target": { "node": 0, "path": "rotation" } }] }] }
            """;
        using var content = new ContentFolder(
            ("assets/anim/wave.gltf", model),
            ("assets/anim/shown.clip.json", """{ "smooth": true, "tracks": { "": { "CanvasGroup.Alpha": [[0, 0], [1, 1]], "scale": [[0, 2, 2, 2]] }, "arm": { "active": [[0, 1]], "angles": [[0, 0, 0, 0], [1, 0, 0, 90]] } } }"""),
            ("assets/anim/button.asset.json", """{ "class": "AnimatorController", "Layers": [{ "States": [{ "Name": "Normal", "Clip": "anim/shown", "Speed": 2 }, { "Name": "Pressed", "Clip": "anim/wave" }] }] }"""),
            ("assets/button.tmplet.json", """
                { "name": "button", "rect": ["center", 10, 10], "components": { "CanvasGroup": {}, "Image": {}, "Animator": { "controller_": "anim/button" }, "Button": { "transition_": "Animation" } },
                  "children": [{ "name": "arm", "active": false }] }
                """));
        content.Open();
        var button = VeltObject.Instantiate(content.Load<Scenode>("button")!);
        Assert.Empty(content.Log);
        var (animator, arm) = (button.GetComponent<Animator>()!, button.Transform.GetChild(0));
        Assert.True(animator.HasState(0, Animator.HashOf("Normal")) && !animator.HasState(0, Animator.HashOf("Gone")) && !animator.HasState(1, Animator.HashOf("Normal")));

        animator.Play("Normal", 0, 0.25f);
        animator.Update(0);
        // A quarter of the smooth way from 0 to 1 is 3 * 0.25² - 2 * 0.25³ = 0.15625. The clip
        // also switches on the arm, which the template leaves inactive.
        Assert.Equal((0.15625f, 2, true), (button.GetComponent<CanvasGroup>()!.Alpha, button.Transform.LocalScale.X, arm.Scenode.ActiveSelf));
        var state = animator.GetCurrentState(0);
        // Speed 2 halves the one-second clip to a length of 0.5; the normalized time stays at the
        // 0.25 asked for.
        Assert.Equal((true, 0.5f, 0.25f), (state.IsName("Normal"), state.Length, state.NormalizedTime));

        button.GetComponent<Button>()!.OnPointerDown(new(null) { Button = PointerButton.Left });
        Assert.True(animator.GetCurrentState(0).IsName("Pressed"));
        Step(1.5f, 6);
        // 1.5 seconds of the loop end halfway through a round: half of the way and half of the
        // quarter turn. The angle reads as 315, hence the 360 taken off.
        Assert.Equal(-0.5f, arm.LocalPosition.X, 4);
        Assert.Equal(-45, arm.LocalEulerAngles.Y - 360, 1);
        // "wave" moves and turns the arm alone, so the scale of 2 left by "shown" goes back to
        // rest.
        Assert.Equal(1, button.Transform.LocalScale.X);
    }

    /// <summary>
    /// Each text breaks one rule of clip files: an unknown member or class, times out of order,
    /// keys of the wrong size or null, or missing tracks. The rows with the file name check that
    /// the message leads to the place.
    /// </summary>
    [Theory]
    [InlineData("""{ "tracks": { "": { "CanvasGroup.Alpa": [[0, 0]] } } }""", "cannot change CanvasGroup.Alpa")]
    [InlineData("""{ "tracks": { "": { "Nothing.Alpha": [[0, 0]] } } }""", "no Component class Nothing")]
    [InlineData("""{ "tracks": { "a": { "scale": [[1, 0, 0, 0], [0, 1, 1, 1]] } } }""", "order of their times")]
    [InlineData("""{ "tracks": { "a": { "scale": [[1]] } } }""", "each key")]
    [InlineData("""{ "tracks": { "a": { "scale": null } } }""", "wrong.clip.json: a/scale: each key")]
    [InlineData("""{ "tracks": { "a": { "scale": [null, [1, 2]] } } }""", "wrong.clip.json: a/scale: each key")]
    [InlineData("""{ "tracks": { "a": null } }""", "wrong.clip.json: a: there are no tracks")]
    [InlineData("""{ "tracks": null }""", "wrong.clip.json: ")]
    public void Wrong_clips_are_refused(string text, string message)
    {
        using var content = new ContentFolder(("assets/wrong.clip.json", text));
        Assert.Contains(message, Assert.Throws<AggregateException>(content.Build).InnerException!.Message);
    }
}
