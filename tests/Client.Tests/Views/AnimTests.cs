/*
 * Plays animator states through ZUIAnim and moves through ZUIMoveAnimComp, and checks the pose
 * they leave and which callers hear of the end. MakeAnim builds two states that move x from 0 to
 * 10 or to -10 within 0.1 seconds, so the position tells which of them ran. Callbacks write into
 * heard, and Until lets frames pass until they have come.
 */
using DAraz;
using Orvex.ZUi;
using VeltEngine;

namespace Client.Tests;

public sealed class AnimTests(RunningGame game) : ViewStage(game)
{
    readonly List<string> heard = [];

    [Fact]
    public void A_state_plays_once_and_leaves_its_last_pose()
    {
        var anim = MakeAnim();
        anim.PlayOnce("open");
        Assert.True(AnimatorOf(anim).Enabled);
        Until(() => !AnimatorOf(anim).Enabled);
        Assert.Equal(10, anim.Transform.LocalPosition.X);
    }

    /// <summary>The caller of the old one still hears of its end.</summary>
    [Fact]
    public void The_end_of_a_play_leaves_the_next_one_alone()
    {
        var anim = MakeAnim();
        anim.CoroPlayByTime("open", ZCancelSource.NeverCancelToken, 0.05f, () => heard.Add("ended"), null);
        // Takes over before the first play is done; the first caller must still be told, without
        // the loop being stopped.
        anim.PlayLoop("away");
        Until(() => heard.Count > 0);
        Assert.True(AnimatorOf(anim).Enabled);
        Assert.NotEqual(10, anim.Transform.LocalPosition.X);

        anim.CoroPlayByTime("open", ZCancelSource.NeverCancelToken, 0.05f, () => heard.Add("ended"), null);
        anim.UnInit();
        anim.ResetAniState("away", 1);
        Until(() => heard.Count > 1);
        // -10 is the end of "away", where ResetAniState put it; the late end of "open" must
        // neither move it nor enable the animator again.
        Assert.Equal((false, -10), (AnimatorOf(anim).Enabled, anim.Transform.LocalPosition.X));
    }

    [Fact]
    public void Callers_hear_of_missing_states_at_once_and_of_their_own_cancellation()
    {
        var anim = MakeAnim();
        var source = ZCancelSource.Rent();
        anim.CoroPlayOnce("none", source.CreateToken(), () => heard.Add("ended"), null);
        // No frame has passed: the callback came within the call, and the source has already lost
        // its token.
        Assert.Equal((1, false), (heard.Count, source.HasToken));
        Assert.Contains(Game.Log, line => line.Contains("[UIAnim] has no state none Path is "));

        anim.CoroPlayOnce("open", source.CreateToken(), null, e => heard.Add(e.GetType().Name));
        // Returning the source cancels the play, which the second callback hears as a
        // ZCancelException.
        ZCancelSource.Return(ref source!);
        Until(() => heard.Count > 1);
        Assert.Equal(nameof(ZCancelException), heard[1]);
    }

    [Fact]
    public void A_move_tells_only_who_started_it()
    {
        var move = Add<ZUIMoveAnimComp>();
        Run("""
            arrived = 0
            function play(move, isHeard) move:PlayAnim(1, 0, 1000, isHeard and function() arrived = arrived + 1 end or nil) end
            """);
        using var play = Orvex.LuaClient.GetMainState().GetFunction("play")!;
        foreach (var isHeard in new[] { true, false })
        {
            // The second round passes nil, so a count of 2 would mean that the callback of the
            // first move was kept.
            play.Call(move, isHeard);
            EngineHost.Step(0.02f);
            EngineHost.Step(0.02f);
        }
        Assert.Equal(1, Eval<int>("return arrived"));
    }

    ZUIAnim MakeAnim()
    {
        var anim = Add<ZUIAnim>(Add<Animator>(null, "anim", ("controller_", new AnimatorController
        {
            Layers = [new() { States = [new() { Name = "open", Clip = MoveTo(10) }, new() { Name = "away", Clip = MoveTo(-10) }] }],
        })).Scenode);
        Assert.False(AnimatorOf(anim).Enabled);
        return anim;
    }

    static Animator AnimatorOf(ZUIAnim anim) => anim.GetComponent<Animator>()!;

    static AnimationClip MoveTo(float x) => new(new ClipData
    {
        Length = 0.1f,
        Tracks = [new() { Kind = TrackKind.Position, Curves = [[new() { Value = 0 }, new() { Time = 0.1f, Value = x }], [], []] }],
    });
}
