/*
 * Plays an effect and a timeline into a SoundStage and judges by the pitch heard there. Both tests
 * share one bank: a 440 Hz hum that loops until something ends it, and an 880 Hz bell that runs
 * out by itself. The seconds given to stage.Hear add up, so each check stands at a known time.
 */
using System.Reflection;
using Engine.Tests.Sound;
using Orvex.ZAdare;
using Sonvex;
using VeltEngine;
using VeltEngine.Timeline;
using World.Tests.Physics;

namespace World.Tests.Sound;

/// <summary>Sounds that effects and timelines bring along.</summary>
[Collection(nameof(Yard))]   // the engine is one for the process
public sealed class StoredSoundTests : IDisposable
{
    const string Init = """
        { "sounds": { "hum": { "file": "440hz_0.5s.wav", "loop": true }, "bell": { "file": "880hz_0.5s.wav" } },
          "events": { "Hum": [{ "play": "hum" }], "Bell": [{ "play": "bell" }] } }
        """;

    readonly SoundStage stage = new(Init);

    public void Dispose()
    {
        ZAdareMgr.Instance.UnprepareSound();
        stage.Dispose();
    }

    [Theory]
    [InlineData(0f, true, 440, 880)]
    [InlineData(0.3f, true, 0, 880)]
    [InlineData(0f, false, 440, 440)]   // the hum goes on behind the bell
    public void An_effect_is_heard_while_it_shows_and_when_it_goes(float delay, bool stops, int atOnce, int afterwards)
    {
        var effect = new Scenode("effect");
        effect.SetActive(false);
        var sound = effect.AddComponent<EffectSound>();
        // Private fields are filled by reflection while the node is inactive, so they are complete
        // before SetActive(true).
        Set("audioEvent", new EventRef { Name = "Hum" });
        Set("delayTime", delay);
        Set("fadeOutTime", 0.1f);
        Set("stopOnDisable", stops);
        if (stops)
            Set("endEvent", new EventRef { Name = "Bell" });
        effect.SetActive(true);
        stage.Hear(0.2f);
        Assert.Equal(atOnce, stage.Pitch(), 10f);
        // Now 0.6 s in, past the longest delay of 0.3 s, so the hum must sound in each case.
        stage.Hear(0.4f);
        Assert.Equal(440, stage.Pitch(), 10f);
        effect.SetActive(false);
        // 0.3 s outlasts the fade of 0.1 s but not the bell of 0.5 s.
        stage.Hear(0.3f);
        Assert.Equal(afterwards, stage.Pitch(), 10f);

        void Set(string field, object value) => typeof(EffectSound).GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(sound, value);
    }

    [Fact]
    public void Sounds_of_a_timeline_end_with_their_clip_but_not_in_a_pause()
    {
        // Runs from 0.2 to 0.8 s on the timeline. The second start event is left empty and must do
        // no harm.
        var clip = new SonvexTimelineClip
        {
            StartEvents = [new() { audioEvent = new() { Name = "Hum" }, isLoop = true, fadeOutTime = 0.1f }, new()],
            EndEvents = [new() { audioEvent = new() { Name = "Bell" } }],
        };
        var timeline = new TimelineAsset { Tracks = { new SonvexTimelineTrack { Clips = { new() { Asset = clip, Start = 0.2, Duration = 0.6 } } } } };
        var director = Play();
        Assert.Equal(0, stage.Hear(0.15f).Left, 0.001f);
        stage.Hear(0.3f);
        Assert.Equal(440, stage.Pitch(), 10f);
        director.Pause();
        stage.Hear(1);
        Assert.Equal(440, stage.Pitch(), 10f);
        director.Play();
        // The pause held it at 0.45 s, so this reaches 1.05 s: the clip is over and the bell has
        // begun.
        stage.Hear(0.6f);
        Assert.Equal(880, stage.Pitch(), 10f);
        stage.Hear(1);
        Assert.Equal(0, stage.Hear().Left, 0.001f);

        // Broken off within the clip.
        director.Play();
        stage.Hear(0.4f);
        Assert.Equal(440, stage.Pitch(), 10f);
        director.Stop();
        stage.Hear(0.3f);
        Assert.Equal(880, stage.Pitch(), 10f);

        // Two at once end their own sounds.
        Play();
        stage.Hear(0.3f);
        // Both directors share one clip asset, and their clips overlap from 0.5 to 0.8 s. A hum
        // ended by the wrong director would leave the other looping and spoil the silence below.
        Play();
        stage.Hear(3);
        Assert.Equal(0, stage.Hear().Left, 0.001f);

        TimelineDirector Play()
        {
            var show = new Scenode("show").AddComponent<TimelineDirector>();
            (show.Asset, show.Wrap) = (timeline, DirectorWrap.None);
            show.Play();
            return show;
        }
    }
}
