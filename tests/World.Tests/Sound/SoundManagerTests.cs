/*
 * Drives the sound manager on a stage with a small set of generated tones and judges it by what
 * can be measured: playing ids, loudness and pitch. A play that is refused or finds no event
 * returns the id 0. Stage.Hear lets sound time pass and yields the levels, while the bank and hit
 * tests move the clocks of the engine, the manager or the timer themselves.
 */
using DAraz.Timer;
using Engine.Tests.Sound;
using Orvex.ZAdare;
using Sonvex;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Sound;

[Collection(nameof(Yard))]   // the engine is one for the process
public sealed class SoundManagerTests : IDisposable
{
    /// <summary>
    /// Music, Dance and Birds play the same sound, so only their ids tell them apart. Step is 880
    /// Hz on Water and 440 Hz otherwise, which lets the pitch reveal the switch. SFX_Volume runs
    /// from -96 at 0 to no change at 100 and touches only Low.
    /// </summary>
    const string Init = """
        { "parameters": { "SFX_Volume": 100 }, "buses": { "Master": {}, "SFX": { "parent": "Master", "curves": [{ "parameter": "SFX_Volume", "target": "gain", "points": [[0, -96], [100, 0]] }] } },
          "sounds": { "music": { "file": "440hz_0.5s.wav", "loop": true }, "cry": { "file": "440hz_0.5s.wav", "range": 20, "loop": true },
                      "step": { "switch": "Ground", "cases": { "Water": "880hz_0.5s.wav", "": "440hz_0.5s.wav" } }, "low": { "bus": "SFX", "file": "300hz_3s.wav" } },
          "events": { "Music": [{ "play": "music" }], "Dance": [{ "play": "music" }], "Birds": [{ "play": "music" }], "Cry": [{ "play": "cry" }], "Step": [{ "play": "step" }], "Low": [{ "play": "low" }],
                      "PauseAll": [{ "pause": "*" }], "ResumeAll": [{ "resume": "*" }] } }
        """;

    readonly SoundStage stage = new(Init, ("Town", """{ "sounds": { "bell": { "file": "880hz_0.5s.wav" } }, "events": { "Bell": [{ "play": "bell" }] } }"""));
    readonly ZAdareMgr sounds = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The engine gives a position only for an id that still plays.
    /// </summary>
    bool IsPlaying(uint id) => SoundEngine.GetPosition(id, out _) == Result.Success;

    [Fact]
    public void Music_ends_however_much_else_plays_and_nothing_else_ends_with_it()
    {
        var birds = Enumerable.Range(0, 5).Select(_ => sounds.Play("Birds")).ToArray();
        sounds.PlayBGM("Music", true);
        sounds.PlayBGM("Music", true);
        sounds.PlayBGM("Dance", false);
        // Goes in as the room in ids and comes out as the number found, so it is set to 20 again
        // before the second call.
        uint count = 20;
        var ids = new uint[20];
        sounds.GetPlayingIDsFromScenode(sounds.listenerHost, ref count, ids);
        var music = ids[..(int)count].Except(birds).ToArray();
        // Three calls leave two ids, since Music was asked for twice.
        Assert.Equal(2, music.Length);

        sounds.StopBGM();
        stage.Hear(2.2f);
        Assert.All(birds, id => Assert.True(IsPlaying(id)));
        Assert.All(music, id => Assert.False(IsPlaying(id)));
        sounds.PlayBGM("Music", true);
        stage.Hear();
        count = 20;
        sounds.GetPlayingIDsFromScenode(sounds.listenerHost, ref count, ids);
        // The five birds and the music started anew.
        Assert.Equal(6u, count);
    }

    [Fact]
    public void A_cry_stays_where_its_owner_was_and_the_next_owner_stands_on_dry_ground()
    {
        sounds.SetListenerPos(default);
        stage.Hear();
        var emitter = sounds.RentGo(new(0, 1.6f, 2));
        var first = emitter;
        sounds.SetSwitch("Ground", "Water", emitter);
        sounds.Play3D("Cry", emitter);
        var near = stage.Hear(0.2f).Left;
        Assert.True(near > 0.1f);
        // Sets the variable to null, which is why first was kept for the comparison.
        sounds.ReturnGo(ref emitter!);
        Assert.Null(emitter);

        var next = sounds.RentGo(new(0, 0, 500));
        Assert.Same(first, next);
        // The emitter is now 500 away and the cry carries only 20, so the same loudness means that
        // the cry stayed at its old place.
        Assert.Equal(near, stage.Hear(0.2f).Left, 0.02f);
        SoundEngine.StopAll();
        sounds.Play3D("Step", next);
        stage.Hear(0.2f);
        // Had the switch of the previous owner remained, this would be 880.
        Assert.Equal(440, stage.Pitch(), 10f);
    }

    [Fact]
    public void A_bank_stays_a_minute_after_its_last_user()
    {
        // Giving back a bank that nobody has loaded must not count against later users.
        sounds.UnLoadDynamicBank("Town", false);
        sounds.LoadDynamicBank("Town", false, null);
        sounds.LoadDynamicBank("Town", false, null);
        sounds.UnLoadDynamicBank("Town", true);
        Assert.NotEqual(0u, sounds.Play("Bell"));
        sounds.UnLoadDynamicBank("Town", false);
        sounds.UnLoadDynamicBank("Town", false);
        Pass(50);
        Assert.NotEqual(0u, sounds.Play("Bell"));

        // One give-back too many costs the next user nothing.
        sounds.LoadDynamicBank("Town", false, null);
        // Past the minute since the last give-back: the new user must have stopped the countdown.
        Pass(70);
        Assert.NotEqual(0u, sounds.Play("Bell"));
        sounds.UnLoadDynamicBank("Town", false);
        Pass(70);
        Assert.Equal(0u, sounds.Play("Bell"));

        // Moves the engine's clock and the manager's together, one second a round, until the
        // engine's time is reached.
        void Pass(int seconds)
        {
            for (var end = Time.NowDouble + seconds; Time.NowDouble < end; sounds.Update(1))
                EngineHost.Step(1);
        }
    }

    [Fact]
    public void An_attacker_is_heard_so_often_and_again_after_a_while()
    {
        // At most 2 sounds per attacker within 0.2 seconds: the third of attacker 1 is refused,
        // while attacker 2 has a count of its own.
        uint Hit(long attacker) => sounds.PlayHitSound("Bell", attacker, null, 0.2f, 2);
        Assert.All([Hit(1), Hit(1), Hit(2)], id => Assert.NotEqual(0u, id));
        Assert.Equal(0u, Hit(1));
        ZTimer.GloabalTimer.Update(300);
        Assert.NotEqual(0u, Hit(1));
        sounds.UnprepareSound();
        Assert.Equal(0u, sounds.Play("Bell"));
    }

    [Fact]
    public void Volumes_pause_and_mute_do_what_they_say()
    {
        sounds.Play("Low");
        var full = stage.Hear(0.2f).Left;
        sounds.SetVcaVolume(0, "SFX_Volume", false);
        Assert.Equal(0, stage.Hear(0.2f).Left, 0.001f);
        // 150 lies beyond the curve's last point at 100, so the last check expects the full level
        // and no more.
        sounds.SetVcaVolume(150, "SFX_Volume", false);
        sounds.IsPaused = true;
        Assert.Equal(0u, sounds.Play("Low"));
        sounds.PlayBGM("Music", false);
        // Low is paused and new effects are refused, but music still starts. If Low sounded as
        // well, the level would differ from full.
        Assert.Equal(full, stage.Hear(0.2f).Left, 0.02f);
        sounds.StopBGM();
        stage.Hear(2.2f);
        sounds.IsPaused = false;
        Assert.Equal(full, stage.Hear(0.2f).Left, 0.02f);
    }
}
