/*
 * Tests ZAnimController on a body with two bones, legs and arms. Each clip holds its bones at one
 * constant x, so Pose tells which clip drives which bone: 1 idle, 2 run, 3 jump, 4 dead and 10 for
 * the hit, which moves the arms only. The constructor builds the body and starts the idle state; a
 * test then asks for states, lets time pass with Step and compares the pose, the state changes
 * collected in heard, or Round. All clips but the two added by tests are set up in the
 * constructor.
 */
using DAraz;
using DAraz.Pool.Collections;
using Data.Tests;
using Orvex;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Playback;

namespace World.Tests.Animation;

/// <summary>A body of two bones that each clip moves to a place of its own.</summary>
public sealed class ControllerTests : IDisposable
{
    readonly RunningLoader loader = new();
    readonly ZAnimController body;
    readonly Transform legs, arms;
    readonly List<string> heard = [];

    public ControllerTests()
    {
        // The bones are in place before Rebind, and the controller is added last, when the body is
        // complete.
        var node = new Scenode("body", typeof(Animator), typeof(AnimPlayer));
        (legs, arms) = (Child(node.Transform, "legs"), Child(node.Transform, "arms"));
        node.GetComponent<Animator>()!.Rebind();
        body = node.AddComponent<ZAnimController>();
        // Idle and run loop with a length of 1 s, so their normalized time equals seconds; jump
        // and dead end after 0.5 s.
        foreach (var (state, place, length, loops) in new[] { (EAnimBase.EIdle, 1, 1f, true), (EAnimBase.ERun, 2, 1, true), (EAnimBase.EJump, 3, 0.5f, false), (EAnimBase.EDead, 4, 0.5f, false) })
            body.AddBaseTransition(state, Clip(state.ToString(), place, length, loops));
        var template = new ZAnimTemplate();
        template.UpperDict[EAnimUpper.EBehit] = [new(Clip("hit", 10, 0.5f, false, "arms"))];
        body.AddAnimTemplate(template);
        // The end of a loop is noted as again, any other change by the name of the clip that
        // comes.
        body.RegOnStateChanged((EAnimLayer layer, bool isLoopEnd, float _, float _, string clip, in ZControllerState _) => heard.Add($"{layer} {(isLoopEnd ? "again" : clip)}"));
        body.PlayBaseState(EAnimBase.EIdle);
    }

    /// <summary>How far the clip is; the whole part counts rounds.</summary>
    float Round => body.AnimPlayer[0].Current!.NormalizedTime;

    public void Dispose() => loader.Dispose();

    static Transform Child(Transform parent, string name)
    {
        var child = new Scenode(name).Transform;
        child.SetParent(parent, false);
        return child;
    }

    /// <summary>
    /// One key makes the curve for x constant; y and z have none. Without named bones the clip
    /// moves both, and a fade of 0 lets it take over at once.
    /// </summary>
    static ClipTransition Clip(string name, float place, float length, bool loops, params string[] bones) => new()
    {
        FadeDuration = 0,
        Clip = new AnimationClip(new ClipData
        {
            Length = length, IsLooping = loops,
            Tracks = [.. (bones.Length > 0 ? bones : ["legs", "arms"]).Select(bone => new ClipTrack { Path = bone, Kind = TrackKind.Position, Curves = [[new() { Value = place }], [], []] })],
        }) { Name = name },
    };

    static void Step(float seconds)
    {
        // Time passes in steps of 0.05 s, 20 to the second. Rounding comes before the cast, as a
        // product just below a whole number would otherwise lose a step.
        for (var i = 0; i < (int)MathF.Round(seconds * 20); i++)
            EngineHost.Step(0.05f);
    }

    (float Legs, float Arms) Pose => (MathF.Round(legs.LocalPosition.X, 2), MathF.Round(arms.LocalPosition.X, 2));

    [Fact]
    public void What_is_over_gives_way_to_what_follows_and_then_to_the_usual()
    {
        var states = ZList<EAnimBase>.Rent();
        foreach (var state in new[] { EAnimBase.EJump, EAnimBase.EJump, EAnimBase.EDead })
            states.Add(state);
        body.PlayBaseStateSeq(states);
        // Drops the idle and the first jump, which has started already; the list below holds only
        // what follows by itself.
        heard.Clear();
        // Three clips of 0.5 s end after 1.5 s, which leaves 0.5 s of idle, too little for a loop
        // to end.
        Step(2);
        // The same again counts as a new one.
        Assert.Equal(["BaseLayer EJump", "BaseLayer EDead", "BaseLayer EIdle"], heard);
        Assert.Equal((1, 1), Pose);
    }

    [Fact]
    public void What_fades_out_no_longer_decides_what_follows()
    {
        body.PlayBaseState(EAnimBase.EJump);
        Step(0.4f);
        // The jump has 0.1 s left and so ends within the fade of 0.3 s. Its end must not bring
        // back the idle state over the run.
        body.PlayBaseState(EAnimBase.ERun, fadeDuration: 0.3f);
        Step(0.5f);
        Assert.Equal((EAnimBase.ERun, (2f, 2f)), (body.ControllerState.baseStateEnum, Pose));
    }

    /// <summary>As when templates change, or somebody comes near: all that a model does is asked for again, with the time that has passed.</summary>
    [Fact]
    public void Who_is_asked_again_for_what_he_does_goes_on()
    {
        body.PlayBaseState(EAnimBase.ERun, fadeDuration: 0.3f);
        Step(0.1f);
        var begin = Round;
        // The state is running already, so neither the offset nor the fade applies: the clip gains
        // just the 0.5 s stepped below and does not jump to 0.7.
        body.PlayBaseState(EAnimBase.ERun, timeOffset: 0.7f, fadeDuration: 0.3f);
        Step(0.5f);
        Assert.Equal((2, 2), Pose);
        Assert.Equal(begin + 0.5f, Round, 2);
    }

    [Fact]
    public void Arms_act_alone_over_legs_that_move_and_with_all_of_a_body_that_stands()
    {
        body.PlayUpperState(EAnimUpper.EBehit);
        Step(0.1f);
        // On a standing body the upper clip takes over everything: the legs, for which it has no
        // track, go to 0 and not to the idle's 1.
        Assert.Equal((0, 10), Pose);
        body.PlayBaseState(EAnimBase.ERun);
        Step(0.1f);
        Assert.Equal((2, 10), Pose);
        // The hit lasts 0.5 s and is over, so the arms return to the run.
        Step(1);
        Assert.Equal((2, 2), Pose);

        // Who is dead has no use for arms.
        body.PlayUpperState(EAnimUpper.EBehit);
        body.PlayBaseState(EAnimBase.EDead, stayLastFrame: true);
        Step(0.4f);
        Assert.Equal((4, 4), Pose);
        body.PlayUpperState(EAnimUpper.EBehit);
        // 0.6 s after dying, past the clip's end, stayLastFrame keeps the pose, and the new hit is
        // ignored.
        Step(0.2f);
        Assert.Equal((4, 4), Pose);
    }

    [Theory]
    [InlineData("nowhere/to_be_found")]
    [InlineData("characters/face/human_look_up")] // of another body
    public void A_clip_that_cannot_be_played_changes_nothing_and_freezes_nobody(string clip)
    {
        // So that nobody waits for it below.
        var source = ZCancelSource.Rent();
        // The load is finished in advance, and the clip stays held until it is released below.
        var loaded = loader.Finish(ZAnimClipManager.Instance.LoadClip(clip, source));
        ZCancelSource.Return(ref source!);
        body.PlayBaseState(EAnimBase.EJump);
        var errors = LoggedErrors.During(() =>
        {
            body.PlayManualClip(clip);
            // The jump goes on undisturbed at 3; one second later it is over and the body is idle
            // again.
            Step(0.2f);
            Assert.Equal((3, 3), Pose);
            Step(1);
        });
        ZAnimClipManager.Instance.ReleaseClip(loaded);
        Assert.Single(errors);
        Assert.Equal((1, 1), Pose);
    }

    [Fact]
    public void A_state_that_a_body_lacks_gives_way_to_the_usual_one_with_a_single_complaint()
    {
        var errors = LoggedErrors.During(() =>
        {
            // The second round has to fall back as well, but without logging another error.
            for (var i = 0; i < 2; i++)
            {
                body.PlayBaseState(EAnimBase.ERun);
                body.PlayBaseState(EAnimBase.ESwim);
                Assert.Equal(EAnimBase.EIdle, body.ControllerState.baseStateEnum);
            }
        });
        Assert.Single(errors);
        Step(0.1f);
        Assert.Equal((1, 1), Pose);
    }

    [Fact]
    public void Arms_are_let_go_also_after_other_templates_came()
    {
        body.PlayBaseState(EAnimBase.ERun);
        body.PlayUpperState(EAnimUpper.EBehit, stayLastFrame: true);
        // The hit is only 0.5 s long; stayLastFrame holds the arms at 10 until ENone.
        Step(1);
        Assert.Equal((2, 10), Pose);
        // The template with the hit goes while its clip still holds the arms, and letting go must
        // work nevertheless. The run added next has its place at 5, so the pose shows that the new
        // clip plays.
        body.ClearAnimTemplate();
        body.AddBaseTransition(EAnimBase.ERun, Clip("other", 5, 1, true));
        body.PlayBaseState(EAnimBase.ERun);
        body.PlayUpperState(EAnimUpper.ENone);
        Step(0.5f);
        Assert.Equal((5, 5), Pose);
    }

    [Fact]
    public void A_body_without_clips_goes_back_to_rest_and_can_move_again()
    {
        body.PlayUpperState(EAnimUpper.EBehit);
        body.StopAllAnim();
        Step(1);
        // Nothing falls back to idle after a full stop: the bones stay at their rest position
        // until a state is asked for.
        Assert.Equal((0, 0), Pose);
        body.PlayBaseState(EAnimBase.ERun);
        Step(0.1f);
        Assert.Equal((2, 2), Pose);
    }

    [Fact]
    public void Poses_of_one_moment_end_too()
    {
        // A clip of length 0 has no progress by which its end could be seen, yet idle must be back
        // within three steps.
        body.AddBaseTransition(EAnimBase.EBorn, Clip("pose", 7, 0, false));
        body.PlayBaseState(EAnimBase.EBorn, 0);
        Step(0.05f);
        Step(0.1f);
        Assert.Equal((1, 1), Pose);
    }

    [Fact]
    public void A_body_held_at_a_time_stands_there_until_it_is_let_go()
    {
        // Set before the state begins, and it applies to it: the clip stands at 0.3 for a whole
        // second.
        body.SetPersistTime(0.3f);
        body.PlayBaseState(EAnimBase.ERun);
        Step(1);
        Assert.Equal((2, 2), Pose);
        Assert.Equal(0.3f, Round, 3);
        // A negative time lets go, and the clip runs on from where it was held: 0.3 + 0.2 = 0.5.
        body.SetPersistTime(-1);
        Step(0.2f);
        Assert.Equal(0.5f, Round, 2);
    }

    [Fact]
    public void Bodies_far_away_move_in_larger_steps_and_as_fast()
    {
        body.PlayBaseState(EAnimBase.ERun, 0);
        body.SetDiffUpdateFrameCount(2);
        var begin = Round;
        Step(0.5f);
        // Ten steps of 0.05 s make 0.5 s. With larger steps some of it may still be outstanding,
        // hence the wider range downwards.
        Assert.InRange(Round - begin, 0.4f, 0.55f);
    }

    /// <summary>
    /// The table is read as from, then to, and one direction says nothing about the other: 1 to 113
    /// has 0.1, the way back gives -1 for not found. Where the state is 0, the hash of the clip's
    /// name serves as the key.
    /// </summary>
    [Theory]
    [InlineData(1, 113, "", "", 0.1f)]
    [InlineData(113, 1, "", "", -1)]
    [InlineData(0, 1, "wave", "", 0.4f)]   // after a clip, by its name
    [InlineData(1, 0, "", "wave", 0.3f)]
    public void Fades_are_found_by_states_and_clip_names(int from, int to, string fromClip, string toClip, float expected)
    {
        var (wave, config) = (ZAnimConfigRuntime.getHash("wave"), new ZAnimConfigRuntime());
        config.ConfigDict[1] = new() { [113] = 0.1f, [wave] = 0.3f };
        config.ConfigDict[wave] = new() { [1] = 0.4f };
        // An absent config in the list is passed over.
        Assert.Equal(expected, ZAnimConfigUtil.GetConfigFade([config, null], from, to, fromClip, toClip));
        // Clip names become table keys through this hash, so its exact value is fixed here.
        Assert.Equal(193488139, ZAnimConfigRuntime.getHash("abc"));
    }
}
