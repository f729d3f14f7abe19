using Engine.Tests.Content;
using VeltEngine;
using VeltEngine.Timeline;

namespace Engine.Tests.Timeline;

public sealed class TimelineTests
{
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
        director.Asset = new() { OutputTracks = { track } };
        director.Play();
        director.Time = 1.5;
        Step(1);
        director.Pause();
        Step(2);
        director.Play();
        Step(1);
        director.Time = 0;
        Step(1);
        director.Time = 2;
        Step(2);
        director.Scenode.SetActive(false);
        Assert.Equal("+a1.5 -a1.5 +a1.5 -a0 +b2 -b2.25", string.Join(' ', told));
        EngineHost.Stop();
    }

    static void Step(int quarters)
    {
        for (; quarters > 0; quarters--)
            EngineHost.Step(0.25f);
    }

    public sealed class NoteTrack : TrackAsset;

    public sealed class Note : PlayableAsset
    {
        public string Text = "";

        public override PlayableBehaviour CreatePlayable(Scenode owner) => new Teller(Text, owner.GetComponent<TimelineDirector>()!);
    }

    sealed class Teller(string name, TimelineDirector director) : PlayableBehaviour
    {
        public override void OnBehaviourPlay() => told.Add(FormattableString.Invariant($"+{name}{director.Time}"));

        public override void OnBehaviourPause() => told.Add(FormattableString.Invariant($"-{name}{director.Time}"));
    }
}
