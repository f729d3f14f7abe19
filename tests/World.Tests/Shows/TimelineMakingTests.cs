/*
 * Checks the helpers for making timelines: naming face clips, reckoning with changing speeds,
 * fitting clips to animations, marking events, joining texts and restoring transforms. Each test
 * case gets a new instance of the class and with it a freshly started engine. Moving supplies an
 * animation of known length, so no content is read.
 */
using Data.Tests;
using Magic;
using Orvex.ZGame.Timeline;
using VeltEngine;
using VeltEngine.Timeline;
using static Magic.TimeLineMagicManager;

namespace World.Tests.Shows;

/// <summary>What helps those who make timelines.</summary>
public sealed class TimelineMakingTests : IDisposable
{
    /// <summary>
    /// The expected lengths in the speed table below are worked out from this value.
    /// </summary>
    const float Length = 3;

    public TimelineMakingTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose() => EngineHost.Stop();

    [Theory]
    [InlineData("hero_e_smile_adj_01", RoleEditorFaceAnim.adj_eye, "e_smile_adj_01")]
    [InlineData("hero_b_up_dfm_", RoleEditorFaceAnim.dfm_eye_brow, "b_up_dfm_")]
    [InlineData("hero_b_up_el_", RoleEditorFaceAnim.eye, "el_")]                 // eyes count before brows
    [InlineData("hero_m_a_m_b", RoleEditorFaceAnim.mouth, "m_b")]
    [InlineData("hero_n_x", RoleEditorFaceAnim.nose, "n_x")]
    [InlineData("hero_j_open", RoleEditorFaceAnim.face, "j_open")]
    [InlineData("hero_idle", RoleEditorFaceAnim.base_, "hero_idle")]
    public void Names_of_clips_tell_which_part_of_the_face_they_move(string name, RoleEditorFaceAnim part, string shortName)
    {
        // The short name begins at the mark of the part, and the last mark counts: hero_m_a_m_b
        // gives m_b. A name without a mark comes back whole, as base_, with one logged error.
        var errors = LoggedErrors.During(() => Assert.Equal(((int)part, shortName), (GetEmoLayers(name), GetEmoClipName(name))));
        Assert.Equal<string>(part == RoleEditorFaceAnim.base_ ? ["表情动作命名错误，请检查"] : [], errors);
    }

    /// <summary>From the first number on, in seconds of the animation, it goes as fast as the second says.</summary>
    [Theory]
    [InlineData(new float[0], 1.5f, 1.5f, 3)]
    [InlineData(new float[] { 1, 2 }, 0.5f, 0.5f, 2)]
    [InlineData(new float[] { 1, 2 }, 1.5f, 2, 2)]
    [InlineData(new float[] { 1, 2, 2, 0.5f }, 2.5f, 2.5f, 3.5f)]
    [InlineData(new float[] { 1, 0 }, 9, 1, 3)]                     // it stands still and would never end
    [InlineData(new float[] { 1, 0, 1, 2 }, 1.501f, 2, 3)]
    public void A_clip_knows_its_length_at_changing_speeds(float[] speeds, float time, float moment, float length)
    {
        // The flat numbers are cut into pairs of time and speed. For 1, 2, 2, 0.5 the first second
        // runs at speed 1, the next second of animation takes 0.5 and the last 1 / 0.5 = 2,
        // together 3.5. After 2.5 seconds, one second has passed at speed 0.5, so the moment is 2
        // + 0.5 = 2.5. Both rows with a speed of 0 expect the plain length of 3.
        var clip = new ActionBehaviour { action = Moving(), timeSpeedPairs = [.. speeds.Chunk(2).Select(pair => new ActionBehaviour.TimeSpeedPair { time = pair[0], speed = pair[1] })] };
        Assert.Equal(moment, clip.ConvertNewTimeToOldTime(time), 3);
        Assert.Equal(length, clip.CalculateVariableSpeedLength(), 3);
    }

    [Fact]
    public void Clips_take_the_length_of_their_animations_and_mark_events_on_one_track()
    {
        var (blow, sword) = (new Magic.Action(), new WeaponAction());
        (blow.behaviour!.action, sword.behaviour!.action) = (Moving(), Moving());
        TimelineClip first = new() { Asset = blow, Start = 1, Duration = 1 }, second = new() { Asset = sword, Duration = 1 };
        var timeline = new TimelineAsset { Tracks = { new ActionTrack { Clips = { first } }, new WeaponActionTrack { Clips = { second } } } };
        var director = new Scenode("skill").AddComponent<TimelineDirector>();
        director.Asset = timeline;
        director.Play();
        // A speed of 0 or none gives the animation's own length, 3; the 0.5 further down gives 3 /
        // 0.5 = 6.
        blow.behaviour.AdjustTime(0);
        sword.behaviour.AdjustTime();
        Assert.Equal((1, Length), (first.Duration, second.Duration));
        blow.behaviour.AdjustTime(0.5f);
        Assert.Equal(2 * Length, first.Duration);

        // The director stands at 1 + 1.5 = 2.5, within the first clip. After the four calls that
        // follow there must be one event track with a single mark, beginning at that time.
        director.Time = 1 + Length / 2;
        blow.behaviour.AddClip();
        blow.behaviour.AddEvent(null);
        blow.behaviour.AddEvent(timeline);
        blow.behaviour.AddClip();
        var events = Assert.Single(timeline.Tracks.OfType<EventTrack>());
        var mark = Assert.Single(events.Clips);
        Assert.Equal(("事件轨道", director.Time, 0.1), (events.Name, mark.Start, mark.Duration));
        Assert.NotNull(Assert.IsType<EventTrigger>(mark.Asset).behaviour!.data);
    }

    [Fact]
    public void Texts_are_joined_in_one_line_or_in_one_each()
    {
        Assert.Equal("abcd", BuildString("a", "b", "c", "d"));
        // With true a line break follows the last text too, hence the empty string at the end of
        // the expected join.
        Assert.Equal(string.Join(Environment.NewLine, "a", "b", "c", ""), BuildString(true, "a", "b", "c"));
    }

    [Fact]
    public void Things_go_back_to_where_they_stood_with_their_parent_or_without()
    {
        var (shelf, lamp) = (new Scenode("shelf").Transform, new Scenode("lamp").Transform);
        (shelf.Position, shelf.LocalScale) = (new(1, 2, 3), Vector3.One * 2);
        // With false the lamp keeps its local scale of 1. Its place in the world becomes (1, 2, 3)
        // + 2 * (0, 1, 0) = (1, 4, 3).
        lamp.SetParent(shelf, false);
        lamp.LocalPosition = Vector3.Up;
        var stood = new TransformData(lamp);
        lamp.SetParent(null);
        (lamp.Position, lamp.LocalScale) = (default, default);
        // Without the parent the lamp gets back its position in the world but its local scale, 1
        // and not 2. With true it also returns to the shelf, at the same place.
        stood.CopyTo(lamp, false);
        Assert.Equal((null, new Vector3(1, 4, 3), Vector3.One), (lamp.Parent, lamp.Position, lamp.LocalScale));
        stood.CopyTo(lamp, true);
        Assert.Equal((shelf, new Vector3(1, 4, 3)), (lamp.Parent, lamp.Position));
    }

    static AnimationClip Moving() => new(new ClipData { Length = Length });
}
