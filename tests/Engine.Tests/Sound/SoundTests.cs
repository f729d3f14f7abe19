/*
 * Checks the sound engine from outside: a test posts events from a small JSON bank, lets time
 * pass, and measures level, pitch and the list of ended posts. xUnit makes a new object of this
 * class for each test, so each has its own stage, and the using declaration at its head takes that
 * stage down again, which matters because SoundEngine and BankManager are static and shared. Hear
 * moves time on by the given seconds and answers with the level at the end of that span, not its
 * mean. A bare EngineHost.Step moves time too, but lets no file arrive.
 */
using SDL;
using Sonvex;
using VeltEngine;

namespace Engine.Tests.Sound;

public sealed class SoundTests
{
    /// <summary>
    /// A root mean square level, not a peak: a sine of this level peaks at 0.345 * 1.414 = 0.49,
    /// the number behind the bounds on Shape().Peak below.
    /// </summary>
    const float Full = 0.345f;   // of the tones

    /// <summary>
    /// The tests lean on small differences here. Master_Volume runs from 0 to 100 and master_volume
    /// from 0 to 1, two parameters whose names differ only in case. "near" loops and "cough" does
    /// not, with the same range. "drum" and "song" carry "once", and the Fight bus takes 0.4 s to
    /// follow a state. File names give pitch and length, so changing a file changes the numbers the
    /// tests expect.
    /// </summary>
    const string Init = """
        { "parameters": { "Master_Volume": 100 },
          "buses": { "Master": { "curves": [{ "parameter": "Master_Volume", "target": "gain", "points": [[0, -96], [100, 0]] },
                                            { "parameter": "master_volume", "target": "gain", "points": [[0, -96], [1, 0]] }] },
                     "SFX": { "parent": "Master", "states": { "FlowPath": { "Story": -96 } } }, "Room": { "parent": "Master", "reverb": 1 },
                     "Fight": { "parent": "Master", "fade": 0.4, "states": { "Combat": { "Off": -96 } } } },
          "sounds": { "low": { "bus": "SFX", "file": "440hz_0.5s.wav" }, "high": { "file": "880hz_0.5s.wav" },
                      "near": { "file": "440hz_0.5s.wav", "loop": true, "range": 20 },
                      "cough": { "file": "440hz_0.5s.wav", "range": 20 },
                      "step": { "switch": "Ground", "cases": { "Water": "880hz_0.5s.wav", "": "440hz_0.5s.wav" } },
                      "layer": { "file": "440hz_0.5s.wav", "curves": [{ "parameter": "dimension", "target": "gain", "points": [[0, -96], [2, 0]] },
                                                                      { "parameter": "speed", "target": "pitch", "points": [[0, 0], [1, 1200]] }] },
                      "theme": { "file": "300hz_3s.wav", "stream": true, "loop": true }, "hit": { "file": "440hz_0.5s.wav", "limit": 1 }, "lost": { "file": "300hz_3s.wav", "stream": true }, "voice": { "external": "Line" }, "drum": { "bus": "Fight", "file": "440hz_0.5s.wav", "loop": true, "once": true },
                      "draw": { "random": ["440hz_0.5s.wav", "880hz_0.5s.wav"] }, "long": { "file": "250hz_8.18s.wav", "stream": true, "loop": true },
                      "song": { "file": "300hz_3s.wav", "stream": true, "loop": true, "once": true, "rest": 2 }, "march": { "bus": "Fight", "file": "300hz_3s.wav", "stream": true, "loop": true } },
          "events": { "Draw": [{ "play": "draw" }], "Long": [{ "play": "long" }], "Song": [{ "play": "song" }], "Elsewhere": [{ "stop": "song", "fade": 200 }], "March": [{ "play": "march" }],
                       "Cough": [{ "play": "cough" }], "Any": [{ "random": ["low", "high"] }], "Drum": [{ "play": "drum" }], "Hit": [{ "play": "hit" }], "Low": [{ "play": "low" }], "Both": [{ "play": "low" }, { "play": "high" }], "Near": [{ "play": "near" }], "Step": [{ "play": "step" }],
                      "Layer": [{ "play": "layer" }], "Theme": [{ "play": "theme" }], "Lost": [{ "play": "lost" }], "Voice": [{ "play": "voice" }],
                      "Pause": [{ "pause": "*" }], "Resume": [{ "resume": "*" }], "Quiet": [{ "stop": "theme", "fade": 400 }] } }
        """;

    /// <summary>
    /// Town is at first just a file on the stage: its event Bell stays unknown until a test loads
    /// or prepares it.
    /// </summary>
    readonly SoundStage stage = new(Init, ("Town", """{ "sounds": { "bell": { "file": "880hz_0.5s.wav" } }, "events": { "Bell": [{ "play": "bell" }] } }"""));

    [Fact]
    public void An_event_sounds_and_its_end_is_told_once()
    {
        using var _ = stage;
        Assert.NotEqual(0u, stage.Post("low"));
        Assert.Equal(Full, stage.Hear(0.4f).Left, 0.01f);
        Assert.Equal(440, stage.Pitch(), 10f);
        Assert.Empty(stage.Ended);
        // 0.65 s have passed and the tone lasts 0.5 s. The first 0.1 s of this span still sounded,
        // so the check holds only because Hear measures the end of the span.
        Assert.True(stage.Hear(0.25f).Left < 0.01f);
        Assert.Equal(["low"], stage.Ended);
        // More time after the end must not tell of it a second time.
        stage.Hear(0.3f);
        Assert.Single(stage.Ended);
    }

    /// <summary>
    /// The range of "cough" is 20, so 10 is within it and 30 is not. A sound that does not loop
    /// would be over before anyone could come near, so it gets no voice.
    /// </summary>
    [Theory]
    [InlineData(10, 1)]
    [InlineData(30, 0)]
    public void A_short_sound_out_of_earshot_does_not_begin(float distance, uint voices)
    {
        using var _ = stage;
        var who = new Scenode("who");
        who.Transform.Position = new(0, 0, distance);
        SoundEngine.Post("Cough", who);
        // Goes in as the room in the array and comes back as the number of voices found.
        uint count = 4;
        SoundEngine.GetPlayingIds(who, ref count, new uint[4]);
        Assert.Equal(voices, count);
    }

    [Theory]
    [InlineData("Any")]    // of several sounds
    [InlineData("Draw")]   // of several files
    public void The_same_is_never_heard_twice_in_a_row_whoever_else_sounds(string ev)
    {
        using var _ = stage;
        var (who, other, last) = (new Scenode("who"), new Scenode("other"), 0);
        for (var i = 0; i < 6; i++)
        {
            // The other object draws in between to show that the last choice is remembered per
            // object. With one shared memory and two choices, who would hear 440, other 880, and
            // who 440 again.
            SoundEngine.Post(ev, other);
            SoundEngine.StopAll();
            stage.Post(ev, who);
            stage.Hear(0.2f);
            // Arguments are evaluated from left to right, so the first is the pitch of the round
            // before and the second stores the new one. The 0 at the start differs from both
            // pitches. 600 lies between the two tones.
            Assert.NotEqual(last, last = stage.Pitch() > 600 ? 880 : 440);
            SoundEngine.StopAll();
        }
    }

    /// <summary>Music of another mood comes softly, and does not begin anew when the place asks for it again.</summary>
    [Fact]
    public void A_state_fades_a_bus_in_and_out()
    {
        using var _ = stage;
        SoundEngine.SetState("Combat", "Off");
        stage.Post("Drum");
        Assert.True(stage.Hear(0.2f).Left < 0.01f);
        SoundEngine.SetState("Combat", "On");
        // Half of the 0.4 s fade has passed, so the drum must be audible but clearly below its
        // full level.
        Assert.InRange(stage.Hear(0.2f).Left, 0.05f, 0.7f * Full);
        stage.Hear(0.3f);
        // The drum is marked "once" and still plays, so this post must not add a second voice; the
        // level below would rise above Full if it did.
        stage.Post("Drum");
        Assert.Equal(Full, stage.Hear(0.2f).Left, 0.02f);
        SoundEngine.SetState("Combat", "Off");
        stage.Hear(0.5f);
        Assert.True(stage.Hear(0.1f).Left < 0.01f);
    }

    [Theory]
    [InlineData("StopPlaying")]
    [InlineData("StopEvent")]
    [InlineData("StopAll")]
    [InlineData("paused")]
    public void What_is_stopped_falls_silent_and_ends_once(string way)
    {
        using var _ = stage;
        var on = new Scenode("bird");
        var id = stage.Post("Near", on);
        stage.Hear();
        // Pauses everything and resumes it by event, then pauses this one voice by id. It goes on
        // to StopPlaying below, so a voice that is stopped while paused has to end as well.
        if (way == "paused")
        {
            stage.Post("PAUSE");
            Assert.True(stage.Hear(0.2f).Left < 0.01f);
            stage.Post("Resume");
            Assert.True(stage.Hear(0.2f).Left > 0.1f);
            SoundEngine.SetPaused(id, true);
            stage.Hear();
        }
        // The event was posted as "Near" and is stopped as "near", so case must not matter. The
        // longest fade an int can hold must still leave silence within the 0.25 s below.
        if (way == "StopEvent")
            Assert.Equal(Result.Success, SoundEngine.StopEvent("near", on, int.MaxValue));
        else if (way == "StopAll")
            SoundEngine.StopAll(on);
        else
            SoundEngine.StopPlaying(id, 100);
        Assert.True(stage.Hear(0.25f).Left < 0.01f);
        // Counts just the ends of Near, because in the paused case the list also holds PAUSE and
        // Resume.
        Assert.Single(stage.Ended, "Near");
        Assert.Equal(Result.Fail, SoundEngine.StopEvent("Near", on, 0));
    }

    [Fact]
    public void Every_caller_hears_of_an_end_even_if_nothing_played()
    {
        using var _ = stage;
        // The file taken away has to be the one "Lost" streams: its tone of 3 s would otherwise
        // outlast the 0.3 s below, and the end of Lost would be missing.
        stage.Files.Remove(stage.Files.Keys.First(name => name.StartsWith("Media/")));
        Assert.Equal(0u, stage.Post("Unheard_Of"));
        stage.Post("Lost");
        // Here the caller names a file that does not exist, and in the next post none at all. Both
        // must end like a sound that has played.
        stage.Post("Voice", null, new ExternalSource { Cookie = SoundEngine.GetId("line"), File = "English/none.wem" });
        stage.Post("Voice");
        // Ends are not told from within Post, even when nothing could be played; they wait for
        // time to move on.
        Assert.Empty(stage.Ended);
        stage.Hear(0.3f);
        Assert.Equal(["Lost", "Unheard_Of", "Voice", "Voice"], stage.Ended.Order());
    }

    /// <summary>
    /// Left and right are shares of the strength expected at that distance. Their squares add up to
    /// about 1 (0.7 and 0.7, or 0.12 and 0.99), so a sound keeps its power as it moves around the
    /// ears.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0.7f, 0.7f)]
    [InlineData(5, 0, 0.12f, 0.99f)]    // from the right
    [InlineData(-5, 0, 0.99f, 0.12f)]
    [InlineData(0, 25, 0, 0)]         // too far away
    public void A_sound_comes_from_its_object(float x, float z, float left, float right)
    {
        using var _ = stage;
        var ears = new Scenode("ears", typeof(SoundListener));
        ears.Transform.Position = new(100, 0, 0);
        var bird = new Scenode("bird");
        // Posted while the bird is at the origin, 100 away from the ears and out of range, and
        // moved afterwards. A loop must begin all the same and follow its object.
        stage.Post("Near", bird);
        bird.Transform.Position = new(100 + x, 0, z);
        var distance = MathF.Sqrt(x * x + z * z);
        // Full up to a distance of 1, then falling with a square to nothing at 20. At 5 that is (1
        // - 4/19)^2 = 0.62 of Full. At 25 it is 0, and the checks below take the plain level
        // instead of dividing by it.
        var strength = MathF.Pow(1 - Math.Clamp((distance - 1) / 19, 0, 1), 2) * Full;
        var heard = stage.Hear(0.2f);
        Assert.Equal(left, strength > 0 ? heard.Left / strength : heard.Left, 0.08f);
        Assert.Equal(right, strength > 0 ? heard.Right / strength : heard.Right, 0.1f);

        // Where it was last when its object is gone.
        VeltObject.DestroyImmediate(bird);
        Assert.Equal(heard.Right, stage.Hear().Right, 0.01f);
    }

    /// <summary>There are more voices than can be heard, and his go to a room with an echo, too.</summary>
    [Theory]
    [InlineData(float.NaN)]
    [InlineData(float.PositiveInfinity)]
    public void Who_is_nowhere_for_a_moment_silences_nobody_and_is_heard_again_afterwards(float x)
    {
        using var _ = stage;
        Scenode crowd = new("crowd"), lost = new("lost");
        SoundEngine.SetAuxSends(lost, [new() { Bus = SoundEngine.GetId("room"), Level = 1 }], 1);
        // Two voices on the lost object and 63 on the crowd.
        for (var i = 0; i < 65; i++)
            stage.Post("Near", i < 2 ? lost : crowd);
        stage.Hear();
        lost.Transform.Position = new(x, 0, 0);
        // The upper bound matters as much as the lower: a NaN or an infinity that reached the mix,
        // directly or through the echo, would fall outside the range.
        Assert.InRange(stage.Hear(0.2f).Left, 0.1f, 1);
        SoundEngine.StopAll(crowd);
        // With the crowd stopped, what is heard now can come only from the lost object, so its
        // voices must have outlived the bad position.
        lost.Transform.Position = default;
        Assert.InRange(stage.Hear(0.3f).Left, 0.1f, 1);
    }

    [Fact]
    public void Parameters_states_and_switches_decide_what_is_heard()
    {
        using var _ = stage;
        // Stops what is left and lets a moment pass before posting, so that the level belongs to
        // the new post alone.
        float Play(string ev, Scenode? on = null)
        {
            SoundEngine.StopAll();
            stage.Hear();
            stage.Post(ev, on);
            return stage.Hear(0.2f).Left;
        }
        SoundEngine.SetParameter("Master_Volume", 0);
        Assert.Equal(0, Play("Low"), 0.001f);
        SoundEngine.SetParameter("Master_Volume", 100);
        SoundEngine.SetParameter("master_volume", 0);
        Assert.Equal(0, Play("Low"), 0.001f);
        // Shows that the two names are not one parameter: a 1 on the scale up to 100 would mean
        // about -95 dB, not Full.
        SoundEngine.SetParameter("master_volume", 1);
        Assert.Equal(Full, Play("Low"), 0.01f);
        // Names of states and switches, unlike those of parameters, are found whatever their case.
        SoundEngine.SetState("flowpath", "story");
        Assert.Equal(0, Play("Low"), 0.001f);

        var foot = new Scenode("foot");
        // No switch is set for this object yet, so the case with the empty name applies: 440 Hz.
        Play("Step", foot);
        Assert.Equal(440, stage.Pitch(), 10f);
        SoundEngine.SetSwitch("ground", "water", foot);
        Play("Step", foot);
        Assert.Equal(880, stage.Pitch(), 10f);

        // The value of one post goes before the value for all.
        SoundEngine.SetParameter("dimension", 0);
        SoundEngine.StopAll();
        var id = stage.Post("Layer");
        // Without a value of its own the post would take the 0 set for everyone, which is -96 dB;
        // its own 2 means 0 dB. A speed of 1 adds 1200 cents, one octave, hence 880 Hz. The last
        // Play has no value of its own and falls silent again.
        SoundEngine.SetParameter("dimension", 2, id);
        SoundEngine.SetParameter("speed", 1);
        Assert.Equal(Full, stage.Hear(0.2f).Left, 0.02f);
        Assert.Equal(880, stage.Pitch(), 10f);
        Assert.Equal(0, Play("Layer"), 0.001f);
    }

    [Fact]
    public void A_stream_loops_without_a_gap_and_can_be_moved()
    {
        using var _ = stage;
        var id = stage.Post("Theme");
        stage.Hear(0.2f);
        // 8 s in all, so the 3 s file comes round twice.
        for (var frame = 0; frame < 160; frame++)
            Assert.True(stage.Hear(0.05f).Left > Full * 0.9f, $"a gap in frame {frame}");
        Assert.Equal(300, stage.Pitch(), 10f);
        // The place is a fraction of the length: 0.5 of 3 s is 1500 ms, and the position must say
        // so before any time has passed.
        Assert.Equal(Result.Success, SoundEngine.Seek(id, 0.5f));
        Assert.Equal(Result.Success, SoundEngine.GetPosition(id, out var ms));
        Assert.Equal(1500, ms);
        stage.Hear(0.3f);
        SoundEngine.GetPosition(id, out ms);
        Assert.InRange(ms, 1600, 1800);
        stage.Post("Quiet");
        // 0.25 s into a fade of 0.4 s; 0.3 s later the stream must be over and its id unknown.
        Assert.InRange(stage.Hear(0.25f).Left, Full * 0.3f, Full * 0.7f);
        stage.Hear(0.3f);
        Assert.Equal(["Quiet", "Theme"], stage.Ended);
        Assert.Equal(Result.Fail, SoundEngine.GetPosition(id, out ms));
    }

    /// <summary>Its last part is shorter than the time in which files are read.</summary>
    [Fact]
    public void A_loop_goes_on_at_once_whatever_its_length()
    {
        using var _ = stage;
        stage.Post("Long");
        stage.Hear(0.2f);
        // Together with the 0.2 s before, 9.2 s pass, so the end of the file at 8.18 s is crossed
        // once.
        for (var frame = 0; frame < 180; frame++)
            Assert.True(stage.Hear(0.05f).Left > Full * 0.95f, $"a gap in frame {frame}");
    }

    [Fact]
    public void Music_rests_between_its_rounds_and_goes_on_for_who_comes_back_soon()
    {
        using var _ = stage;
        stage.Post("Song");
        Assert.True(stage.Hear(0.5f).Left > 0.05f);
        // The song lasts 3 s and rests for 2. At 3.5 s it is silent, at 5.5 s half a second into
        // its second round.
        Assert.Equal(0, stage.Hear(3).Left, 0.001f);
        Assert.True(stage.Hear(2).Left > 0.05f);

        stage.Post("Elsewhere");
        Assert.Equal(0, stage.Hear(1).Left, 0.001f);
        var id = stage.Post("Song");
        stage.Hear(0.3f);
        Assert.Equal(Result.Success, SoundEngine.GetPosition(id, out var ms));
        // It was 0.5 s into the round when stopped; 1 s of absence and 0.3 s of listening make 1.8
        // s. The time away counts as if the song had played on.
        Assert.InRange(ms, 1700, 1900);
        Assert.Equal(300, stage.Pitch(), 10f);

        stage.Post("Pause");
        Assert.Equal(0, stage.Hear(0.2f).Left, 0.001f);
        // Asking for the song again also lifts the pause, with no Resume.
        stage.Post("Song");
        Assert.True(stage.Hear(0.2f).Left > 0.05f);

        stage.Post("Elsewhere");
        stage.Hear(2.2f);
        stage.Hear();
        // Three posts of Song, three ends, even though the music went on from one to the next.
        Assert.Equal(["Elsewhere", "Elsewhere", "Pause", "Song", "Song", "Song"], stage.Ended.Order());
    }

    [Fact]
    public void What_a_bus_keeps_silent_waits_and_begins_at_once()
    {
        using var _ = stage;
        SoundEngine.SetState("Combat", "Off");
        var id = stage.Post("March");
        stage.Hear(1.5f);
        SoundEngine.GetPosition(id, out var ms);
        // A stream on a silent bus stays at its start instead of playing unheard for 1.5 s.
        Assert.InRange(ms, 0, 50);
        SoundEngine.SetState("Combat", "On");
        EngineHost.Step(0.05f);   // no file comes
        // One step is an eighth of the 0.4 s fade, so little is asked for. But it must come from
        // data read while the stream was waiting.
        Assert.True(SoundStage.Shape().Peak > 0.01f);
    }

    [Fact]
    public void Too_much_at_once_gets_quieter_and_is_not_cut_off()
    {
        using var _ = stage;
        for (var i = 0; i < 5; i++)
            stage.Post("Low");
        var heard = stage.Hear(0.3f).Left;
        var (peak, _) = SoundStage.Shape();
        // Five tones in step would peak at about 5 * 0.49 = 2.4, so the mix has to be turned down.
        Assert.InRange(peak, 0.85f, 0.95f);
        // Peak over root two is the level of a clean sine. Clipping would flatten the waves and
        // lift the level towards the peak.
        Assert.Equal(peak / MathF.Sqrt(2), heard, 0.03f);
        stage.Hear(0.6f);
        stage.Post("Low");
        // Once the crowd is over, the gain must have come back for a single tone.
        Assert.Equal(Full, stage.Hear(0.3f).Left, 0.02f);
    }

    [Fact]
    public void Music_that_plays_leaves_no_garbage()
    {
        using var _ = stage;
        stage.Post("Theme");
        // A second of playing first, so that what is allocated just once at the start is not
        // counted.
        stage.Hear(1);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 50; i++)
                EngineHost.Step(0.01f);
        }));
        Assert.True(stage.Hear().Left > Full * 0.9f);
    }

    [Fact]
    public void Many_hits_within_a_frame_are_as_loud_as_their_limit()
    {
        using var _ = stage;
        for (var i = 0; i < 30; i++)
            stage.Post("Hit");
        stage.Hear();
        // One tone peaks at 0.49, so a single voice is left of the 30; the other 29 posts are told
        // as ended at once.
        Assert.InRange(SoundStage.Shape().Peak, 0.4f, 0.55f);
        Assert.Equal(29, stage.Ended.Count);
    }

    [Fact]
    public void Pauses_and_jumps_do_not_click()
    {
        using var _ = stage;
        var id = stage.Post("Theme");
        stage.Hear(0.33f);
        foreach (var act in (Action[])[() => SoundEngine.SetPaused(id, true), () => SoundEngine.SetPaused(id, false), () => SoundEngine.Seek(id, 0.371f)])
        {
            act();
            stage.Hear();
            // The largest jump between neighbouring samples. A hard cut in a tone that peaks at
            // 0.49 could leap ten times the upper bound; the lower bound makes sure that there was
            // sound to judge.
            Assert.InRange(SoundStage.Shape().Step, 0.001f, 0.04f);
        }
        SoundEngine.SetPaused(id, true);
        stage.Hear(0.2f);
        SoundEngine.GetPosition(id, out var before);
        // Exact silence, and the position may not creep on while paused.
        Assert.Equal((0, 0), stage.Hear(0.2f));
        SoundEngine.GetPosition(id, out var after);
        Assert.Equal(before, after);
    }

    [Fact]
    public void A_stream_that_waits_sends_nothing_to_a_room()
    {
        using var _ = stage;
        var on = new Scenode("hall");
        SoundEngine.SetAuxSends(on, [new() { Bus = SoundEngine.GetId("room"), Level = 1 }], 1);
        stage.Post("Low");
        stage.Post("Theme", on);
        // 0.7 s, longer than "Low", which has no send to the room. Anything left could come only
        // from the stream that has no data yet.
        for (var i = 0; i < 14; i++)
            EngineHost.Step(0.05f);   // no file comes
        Assert.Equal(0, SoundStage.Shape().Peak);
    }

    [Fact]
    public void Callers_may_bring_the_sound()
    {
        using var _ = stage;
        stage.Post("Voice", null, new ExternalSource { Cookie = SoundEngine.GetId("Line"), File = "English/200hz_3s.wem" });
        stage.Hear(2.5f);
        Assert.Equal(200, stage.Pitch(), 10f);
        // 3.2 s in all, just past the end of the 3 s file.
        stage.Hear(0.7f);
        Assert.Equal(["Voice"], stage.Ended);
    }

    [Fact]
    public void More_voices_than_can_be_heard_all_end()
    {
        using var _ = stage;
        // A tenth of the way up the curve, about -86 dB, so that 200 voices stay quiet.
        SoundEngine.SetParameter("Master_Volume", 10);
        for (var i = 0; i < 100; i++)
            stage.Post("Both");
        var on = new Scenode("crowd");
        uint count = 2;
        // Nothing plays on this object yet, which is a failure and not an empty success.
        Assert.Equal(Result.Fail, SoundEngine.GetPlayingIds(on, ref count, new uint[4]));
        uint[] ids = new uint[4], posted = [stage.Post("Low", on), stage.Post("Low", on)];
        count = 4;
        Assert.Equal(Result.Success, SoundEngine.GetPlayingIds(on, ref count, ids));
        Assert.Equal(posted, ids[..(int)count]);
        stage.Hear(0.6f);
        // 100 posts of Both and two of Low: a post with two sounds still ends once.
        Assert.Equal(102, stage.Ended.Count);
    }

    [Fact]
    public void Banks_are_there_as_long_as_somebody_needs_them()
    {
        using var _ = stage;
        Assert.Equal(0u, stage.Post("Bell"));
        // The list begins with a character whose code is the number of names, and a zero character
        // closes each name. The escape is written with four digits because a short \x1 would
        // swallow the B and e of Bell as hex digits.
        Assert.Equal(Result.Success, SoundEngine.PrepareEvents(true, "\u0001Bell\0"));
        Assert.Equal(Result.Success, BankManager.Load("town"));
        // Prepare and Load each hold the bank. Giving one back leaves Bell playable; the Unload
        // below gives back the other.
        Assert.Equal(Result.Success, SoundEngine.PrepareEvents(false, "\u0001bell\0"));
        Assert.NotEqual(0u, stage.Post("Bell"));
        BankManager.Unload("Town");
        Assert.Equal(0u, stage.Post("Bell"));
        // One unknown name among known ones makes the whole call fail.
        Assert.Equal(Result.Fail, SoundEngine.PrepareEvents(true, "\u0002Low\0None\0"));

        var loaded = new List<Result>();
        // A wrong bank id is turned into NoHandler, so the one check on the list covers id and
        // result. The callback must not run inside LoadAsync but while time moves on.
        BankManager.LoadAsync("Town", (bank, result, _) => loaded.Add(bank == SoundEngine.GetId("TOWN") ? result : Result.NoHandler));
        Assert.Empty(loaded);
        Wait.Until(() => loaded.Count > 0, () => stage.Hear(0.01f));
        Assert.Equal([Result.Success], loaded);
        Assert.NotEqual(0u, stage.Post("Bell"));
        BankManager.Unload("Town");

        Assert.Equal(Result.FileNotFound, BankManager.Load("Village"));
        // One flipped bit near the end, and then a file cut to 50 bytes, must be refused rather
        // than loaded in part.
        stage.Files["Town.bnk"][^20] ^= 1;
        Assert.Equal(Result.Fail, BankManager.Load("Town"));
        stage.Files["Town.bnk"] = stage.Files["Town.bnk"][..50];
        Assert.Equal(Result.Fail, BankManager.Load("Town"));
    }

    [Fact]
    public void A_room_echoes_what_is_sent_to_it()
    {
        using var _ = stage;
        var on = new Scenode("hall");
        SoundEngine.SetAuxSends(on, [new() { Bus = SoundEngine.GetId("room"), Level = 1 }], 1);
        stage.Post("Low", on);
        stage.Hear(0.5f);
        // The tone ended at 0.5 s, so this is the echo alone, which must then die down to under a
        // third.
        var early = stage.Hear(0.12f).Left;
        Assert.InRange(early, 0.01f, 1);
        Assert.InRange(stage.Hear(0.5f).Left, 0, early * 0.3f);
    }

    [Fact]
    public void A_device_takes_the_sound_by_itself()
    {
        using var _ = stage;
        // The hint has to be set before Start, which opens the device. The dummy driver needs no
        // hardware.
        SDL3.SDL_SetHint("SDL_AUDIO_DRIVER", "dummy");
        Assert.True(SoundEngine.Start(SoundOutput.Device));
        BankManager.Load("Init");
        var id = stage.Post("Low");
        // No steps here: the device pulls the sound in real time. An id already gone counts too,
        // in case this thread wakes up late.
        Wait.Until(() => SoundEngine.GetPosition(id, out var ms) == Result.Fail || ms > 100);
        // Written as out var _ because a plain out _ would mean the local variable that holds the
        // stage.
        Wait.Until(() => SoundEngine.GetPosition(id, out var _) == Result.Fail);
        // The device has finished the sound, but its end is told only in a step of the engine.
        EngineHost.Step(0);
        Assert.Equal(["Low"], stage.Ended);

        SoundEngine.Stop();
        SDL3.SDL_SetHint("SDL_AUDIO_DRIVER", "none such");
        Assert.False(SoundEngine.Start(SoundOutput.Device));
        // Start reports the failure, yet there is still captured sound to read.
        Assert.False(SoundEngine.Capture.IsEmpty);
    }
}
