/*
 * Runs timelines in steps of a quarter second and compares what their clips reported with an
 * expected text. Small tracks and clips at the end of the class create behaviours that write their
 * name and a time or weight into the shared list told, which a test using them clears before it
 * plays. A director builds its graph from the asset's tracks and is moved on by Step. The first
 * step after Play shows the starting time without advancing, so step n stands at (n - 1) * 0.25 s.
 * Tests without a ContentFolder start and stop the engine themselves.
 */
using Engine.Tests.Content;
using VeltEngine;
using VeltEngine.Timeline;

namespace Engine.Tests.Timeline;

public sealed class TimelineTests
{
    /// <summary>
    /// Static because the behaviours are made deep inside the graph, with no way back to the test
    /// object. xUnit runs the tests of one class one after another, so they do not mix their
    /// entries.
    /// </summary>
    static readonly List<string> told = [];

    /// <summary>Two clips that overlap, one second and a half long, in steps of a quarter.</summary>
    [Theory]
    [InlineData(DirectorWrap.None, "+a0 +b0.5 -a1 -b1.5", DirectorState.Paused)]
    [InlineData(DirectorWrap.Hold, "+a0 +b0.5 -a1", DirectorState.Playing)]
    [InlineData(DirectorWrap.Loop, "+a0 +b0.5 -a1 -b1.5 +a0 +b0.5", DirectorState.Playing)]
    public void Clips_hear_when_their_time_comes_and_goes(DirectorWrap wrap, string expected, DirectorState state)
    {
        using var content = new ContentFolder(("assets/show.asset.json", """
            { "class": "TimelineAsset", "tracks_": ["#notes", "#silent"], "objects": {
                "notes": { "class": "NoteTrack", "clips_": [{ "Asset": "#a", "Start": 0, "Duration": 1 }, { "Asset": "#b", "Start": 0.5, "Duration": 1 }] },
                "silent": { "class": "NoteTrack", "muted_": true, "clips_": [{ "Asset": "#a", "Start": 0, "Duration": 0.5 }] },
                "a": { "class": "Note", "Text": "a" }, "b": { "class": "Note", "Text": "b" } } }
            """)).Open();
        told.Clear();
        var director = new Scenode("show").AddComponent<TimelineDirector>();
        (director.Asset, director.Wrap) = (content.Load<TimelineAsset>("show"), wrap);
        Assert.Empty(content.Log);
        director.Play();
        // The ninth step is at 2 s. Without a wrap the timeline ended at 1.5 s; held, it stays
        // there and b is not left; looped, it is 0.5 s into its second round, where b has just
        // begun again. The muted track adds nothing.
        Step(9);
        Assert.Equal((expected, state), (string.Join(' ', told), director.State));
    }

    [Fact]
    public void A_pause_leaves_the_clips_and_a_new_time_counts_at_once()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        told.Clear();
        var track = new NoteTrack { Clips = { new() { Asset = new Note { Text = "a" }, Start = 1, Duration = 1 }, new() { Asset = new Note { Text = "b" }, Start = 2, Duration = 1 } } };
        var director = new Scenode("show").AddComponent<TimelineDirector>();
        director.Asset = new TimelineAsset { Tracks = { track } };
        director.Play();
        director.Time = 1.5;
        // A time set by hand is shown as it is by the next step, so a begins at 1.5 and not at
        // 1.75.
        Step(1);
        // Leaving the clip is told at the pause, and the two steps after it add nothing. Playing
        // on enters the clip again at the same 1.5.
        director.Pause();
        Step(2);
        director.Play();
        Step(1);
        director.Time = 0;
        Step(1);
        director.Time = 2;
        // The first step shows 2, the second 2.25, which is the time b reports when its object is
        // switched off.
        Step(2);
        director.Scenode.SetActive(false);
        Assert.Equal("+a1.5 -a1.5 +a1.5 -a0 +b2 -b2.25", string.Join(' ', told));
        EngineHost.Stop();
    }

    [Fact]
    public void Clips_that_overlap_share_their_weight_and_mixers_come_last()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        told.Clear();
        var track = new MixedTrack { Clips = { new() { Asset = new Soft { Text = "a" }, Duration = 1 }, new() { Asset = new Soft { Text = "b" }, Start = 0.5, Duration = 1 } } };
        var director = new Scenode("show").AddComponent<TimelineDirector>();
        // The empty group stands before the track to show that it adds nothing to what is
        // reported.
        director.Asset = new TimelineAsset { Tracks = { new GroupTrack(), track } };
        director.SetBinding(track, director.Scenode);
        director.Play();
        // The speed of the graph's root slows the director's own time, as the 0.625 at the end
        // confirms.
        director.Graph.Root(0).Speed = 0.5;
        Step(1);
        // At time 0 clip b is not reported, but the mixer still sees it as an input of weight 0.
        // The last word is the name of the object bound to the track.
        Assert.Equal("a1 a1+b0 show", string.Join(' ', told));
        told.Clear();
        // 0.25 s at half speed for each quarter; 0.625 s is a quarter of the way from a to b.
        Step(5);
        // Only the last frame is compared: two clips, then the mixer's two entries. The blend is a
        // smooth curve, not a line: for t = 0.25, 3t² - 2t³ = 0.156, shown as 0.16, and 0.84
        // remains for a.
        Assert.Equal("a0.84 b0.16 a0.84+b0.16 show", string.Join(' ', told[^4..]));
        director.Stop();
        // Stop takes the graph down but leaves the time where it was.
        Assert.False(director.Graph.IsValid());
        Assert.Equal(0.625, director.Time);
        EngineHost.Stop();
    }

    [Fact]
    public void What_a_timeline_does_to_a_body_lies_over_what_it_does_itself()
    {
        using var content = new ContentFolder(
            ("assets/up.clip.json", """{ "loop": false, "tracks": { "bone": { "position": [[0, 0, 0, 0], [1, 0, 4, 0]] } } }"""),
            ("assets/idle.clip.json", """{ "loop": true, "tracks": { "bone": { "position": [[0, 2, 0, 0], [1, 2, 0, 0]] } } }""")).Open();
        var body = new Scenode("body");
        var bone = new Scenode("bone");
        bone.Transform.SetParent(body.Transform);
        var animator = body.AddComponent<Animator>();
        // The body's own animation holds the bone at x = 2, which makes visible how much of it the
        // timeline covers.
        body.AddComponent<VeltEngine.Playback.AnimPlayer>().Play(content.Load<AnimationClip>("idle")!);
        var track = new AnimationTrack { Clips = { new() { Asset = new AnimationTrackClip { Clip = content.Load<AnimationClip>("up") }, Start = 0.5, Duration = 1, EaseInDuration = 0.5 } } };
        var director = new Scenode("show").AddComponent<TimelineDirector>();
        director.Asset = new TimelineAsset { Tracks = { track } };
        director.SetBinding(track, animator);

        director.Time = 1.5;
        // Shows one moment without playing: 1.5 is the end of the clip, where the bone has risen
        // to 4. No graph may be left behind.
        director.Evaluate();
        Assert.Equal(new Vector3(0, 4, 0), bone.Transform.LocalPosition);
        Assert.False(director.Graph.IsValid());

        director.Time = 0;
        director.Play();
        // Times 0 to 1 in quarters. At 0.5 the clip begins with weight 0. At 0.75 its weight is a
        // half and the bone has risen to 1, so x = 2 * 0.5 = 1 and y = 1 * 0.5 = 0.5. At 1 the
        // easing is over and the clip alone decides.
        foreach (var expected in new Vector3[] { new(2, 0, 0), new(2, 0, 0), new(2, 0, 0), new(1, 0.5f, 0), new(0, 2, 0) })
        {
            Step(1);
            Assert.Equal(expected, bone.Transform.LocalPosition);
        }
        director.Stop();
        Step(1);
        // After the stop the body's own animation has the bone again.
        Assert.Equal(new Vector3(2, 0, 0), bone.Transform.LocalPosition);
    }

    /// <summary>One lifts an arm, the other both, later on and higher.</summary>
    [Theory]
    [InlineData("", new float[] { 2, 0, 4, 4, 0, 0 })]
    [InlineData("second", new float[] { 2, 0, 2, 0, 0, 0 })]
    [InlineData("first", new float[] { 0, 0, 4, 4, 0, 0 })]
    public void Two_tracks_of_a_stored_timeline_move_one_body_unless_muted_by_name(string muted, float[] heights)
    {
        using var content = new ContentFolder(
            ("assets/two.clip.json", """{ "tracks": { "left": { "position": [[0, 0, 2, 0], [3, 0, 2, 0]] } } }"""),
            ("assets/four.clip.json", """{ "tracks": { "left": { "position": [[0, 0, 4, 0], [3, 0, 4, 0]] }, "right": { "position": [[0, 0, 4, 0], [3, 0, 4, 0]] } } }"""),
            ("assets/show.asset.json", """
                { "class": "TimelineAsset", "tracks_": ["#first", "#second"], "objects": {
                    "first": { "class": "AnimationTrack", "clips_": [{ "Asset": "#a", "Start": 0, "Duration": 2 }] },
                    "second": { "class": "AnimationTrack", "clips_": [{ "Asset": "#b", "Start": 1, "Duration": 1 }] },
                    "a": { "class": "AnimationTrackClip", "Clip": "two" }, "b": { "class": "AnimationTrackClip", "Clip": "four" } } }
                """),
            ("assets/play.tmplet.json", """
                { "name": "play", "components": { "TimelineDirector": { "asset_": "show", "playOnAwake_": false, "bindings_": [{ "Track": "show#first", "Target": "#body.Animator" }, { "Track": "show#second", "Target": "#body.Animator" }] } },
                  "children": [{ "name": "body", "components": { "Animator": {}, "AnimPlayer": {} }, "children": [{ "name": "left" }, { "name": "right" }] }] }
                """)).Open();
        var play = VeltObject.Instantiate(content.Load<Scenode>("play")!);
        Assert.Empty(content.Log);
        var director = play.GetComponent<TimelineDirector>()!;
        // The tracks got their names from the keys in the stored asset, so one of them can be
        // picked out by name before playing.
        foreach (var track in ((TimelineAsset)director.Asset!).OutputTracks)
            track.Muted = track.Name == muted;
        director.Play();
        // At 0.75 s just the first clip runs and lifts the left arm to 2. One step later, at 1 s,
        // the second begins; it lies over the first, so both arms are at 4, unless one of the
        // tracks is muted.
        Step(4);
        Check(0);
        Step(1);
        Check(2);
        // Bound to nobody, a track gives back what it moved.
        foreach (var track in ((TimelineAsset)director.Asset!).OutputTracks)
            director.SetBinding(track, null);
        Step(1);
        Check(4);

        // The argument is where a pair begins in heights: 0, 2 and 4 for the three moments, left
        // before right.
        void Check(int first) => Assert.Equal((heights[first], heights[first + 1]), (HeightOf("left"), HeightOf("right")));
        float HeightOf(string bone) => play.Transform.Find("body/" + bone)!.LocalPosition.Y;
    }

    /// <summary>Two that lead each other, and one that makes itself anew.</summary>
    [Fact]
    public void Timelines_that_lead_into_themselves_play_once()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        told.Clear();
        var (first, second, nest) = (new Scenode("first"), new Scenode("second"), new Scenode("nest"));
        // Switched off before it gets its director, so that it does not start by itself and its
        // copies start out inactive too.
        nest.SetActive(false);
        Lead(first, "a", new() { SourceObject = new() { Default = second } });
        Lead(second, "b", new() { SourceObject = new() { Default = first } });
        Lead(nest, "c", new() { Template = nest });
        first.GetComponent<TimelineDirector>()!.Play();
        Step(2);
        // Each leads the other, so without a guard they would go on starting one another. Both
        // notes must come once.
        Assert.Equal("+a0 +b0", string.Join(' ', told));
        VeltObject.Instantiate(nest).SetActive(true);
        Step(2);
        // Two entries are there already, so c may come once or twice. A copy whose clip makes
        // another copy without end would go beyond that.
        Assert.InRange(told.Count, 3, 4);
        EngineHost.Stop();

        // Gives the object a timeline of one second with two tracks: a note that tells when it
        // plays, and the control clip under test.
        static void Lead(Scenode show, string name, ControlTrackClip clip)
        {
            var director = show.AddComponent<TimelineDirector>();
            director.Asset = new TimelineAsset { Tracks = {
                new NoteTrack { Clips = { new() { Asset = new Note { Text = name }, Duration = 1 } } }, new ControlTrack { Clips = { new() { Asset = clip, Duration = 1 } } } } };
        }
    }

    [Fact]
    public void Things_appear_for_their_clips_and_their_timelines_follow()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        told.Clear();
        var template = new Scenode("smoke");
        var inner = template.AddComponent<TimelineDirector>();
        (inner.Wrap, inner.Asset) = (DirectorWrap.None, new TimelineAsset { Tracks = { new NoteTrack { Clips = { new() { Asset = new Note { Text = "a" }, Start = 0.5, Duration = 0.5 } } } } });
        // The lamp is switched on at first, yet the first step must find it off, because its clip
        // begins only at 0.5.
        var (lamp, place) = (new Scenode("lamp"), new Scenode("place").Transform);
        var lights = new ActivationTrack { Clips = { new() { Start = 0.5, Duration = 0.5 } } };
        // The copy of smoke hangs under place from 0.25 to 1.25, hence four steps with one child.
        // At double pace its own time 0.5 falls on 0.25 + 0.25 = 0.5 of the outer one, and 1 on
        // 0.75. The notes tell the inner times.
        var things = new ControlTrack { Clips = { new() { Asset = new ControlTrackClip { SourceObject = new() { Default = place.Scenode }, Template = template }, Start = 0.25, Duration = 1, TimeScale = 2 } } };
        var director = new Scenode("show").AddComponent<TimelineDirector>();
        (director.Asset, director.Wrap) = (new TimelineAsset { Tracks = { lights, things } }, DirectorWrap.None);
        director.SetBinding(lights, lamp);
        director.Play();
        var (lit, there) = (new List<bool>(), new List<int>());
        for (var step = 0; step < 6; step++)
        {
            Step(1);
            lit.Add(lamp.ActiveSelf);
            there.Add(place.ChildCount);
        }
        Assert.Equal([false, false, true, true, false, false], lit);
        // At twice the pace the inner clip lasts a quarter of a second.
        Assert.Equal("+a0.5 -a1", string.Join(' ', told));
        Assert.Equal([0, 1, 1, 1, 1, 0], there);
        EngineHost.Stop();
    }

    [Fact]
    public void What_fails_is_told_once_and_the_rest_plays_on()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        told.Clear();
        // One clip that throws, one that is sound, and one whose length is not a number. The last
        // must not begin, nor keep the timeline from ending.
        var track = new NoteTrack { Clips = { new() { Asset = new Broken(), Duration = 1 }, new() { Asset = new Note { Text = "a" }, Duration = 1 }, new() { Asset = new Note { Text = "b" }, Duration = double.NaN } } };
        var director = new Scenode("show").AddComponent<TimelineDirector>();
        (director.Asset, director.Wrap) = (new TimelineAsset { Tracks = { track } }, DirectorWrap.None);
        var failures = 0;
        // The event is static, so the handler is taken off again below; otherwise it would go on
        // counting in other tests.
        Application.LogReceivedThreaded += Count;
        director.Play();
        Step(6);
        Application.LogReceivedThreaded -= Count;
        // Two failures in six steps, although the broken clip throws whenever a frame is prepared:
        // it must not be reported anew in each frame.
        Assert.Equal((2, "+a0 -a1", DirectorState.Paused), (failures, string.Join(' ', told), director.State));
        EngineHost.Stop();

        void Count(LogKind kind, string message, string stack) => failures++;
    }

    static void Step(int quarters)
    {
        for (; quarters > 0; quarters--)
            EngineHost.Step(0.25f);
    }

    /// <summary>
    /// Stored assets in the tests name this class and Note by their class names, so renaming either
    /// breaks their loading.
    /// </summary>
    public sealed class NoteTrack : TrackAsset;

    public sealed class Note : PlayableAsset
    {
        public string Text = "";

        /// <summary>
        /// The director is taken from the object that owns the graph, so a nested timeline reports
        /// its own time and not that of the one around it.
        /// </summary>
        public override Playable CreatePlayable(PlayableGraph g, Scenode owner) => ScriptPlayable.Create(g, new Teller { Name = Text, Director = owner.GetComponent<TimelineDirector>()! });
    }

    sealed class Teller : PlayableBehaviour
    {
        public string Name = "";
        public TimelineDirector? Director;

        /// <summary>
        /// Invariant formatting keeps the decimal point whatever the language of the machine, since
        /// the tests compare whole texts.
        /// </summary>
        public override void OnBehaviourPlay(Playable p, FrameInfo f) => told.Add(FormattableString.Invariant($"+{Name}{Director!.Time}"));

        public override void OnBehaviourPause(Playable p, FrameInfo f) => told.Add(FormattableString.Invariant($"-{Name}{Director!.Time}"));
    }

    sealed class Broken : PlayableAsset
    {
        public override Playable CreatePlayable(PlayableGraph g, Scenode owner) => ScriptPlayable.Create(g, new Failure());
    }

    sealed class Failure : PlayableBehaviour
    {
        public override void PrepareFrame(Playable p, FrameInfo f) => throw new InvalidOperationException("nothing to show");
    }

    sealed class MixedTrack : TrackAsset
    {
        /// <summary>
        /// Passes the number of inputs on, so that the mixer can ask for the weight of each clip.
        /// </summary>
        public override Playable CreateTrackMixer(PlayableGraph g, Scenode owner, int inputs) => ScriptPlayable.Create(g, new Mixer(), inputs);
    }

    sealed class Soft : PlayableAsset
    {
        public string Text = "";

        /// <summary>
        /// Declares that overlapping clips may blend; the weights in the test of the mixer come
        /// from this.
        /// </summary>
        public override ClipCaps Caps => ClipCaps.Blending;

        public override Playable CreatePlayable(PlayableGraph g, Scenode owner) => ScriptPlayable.Create(g, new Weigher { Name = Text });
    }

    sealed class Weigher : PlayableBehaviour
    {
        public string Name = "";

        /// <summary>
        /// Two decimals at most, so a full weight reads as 1 and 0.156 as 0.16.
        /// </summary>
        public override void ProcessFrame(Playable p, FrameInfo f, object? playerData) => told.Add(FormattableString.Invariant($"{Name}{f.Weight:0.##}"));
    }

    sealed class Mixer : PlayableBehaviour
    {
        /// <summary>
        /// Made for exactly two clips and a track that is bound to a Scenode: it reads inputs 0 and
        /// 1 and takes the name of the bound object.
        /// </summary>
        public override void ProcessFrame(Playable p, FrameInfo f, object? playerData)
        {
            told.Add(FormattableString.Invariant($"a{p.InputWeight(0):0.##}+b{p.InputWeight(1):0.##}"));
            told.Add(((Scenode)playerData!).Name);
        }
    }
}
