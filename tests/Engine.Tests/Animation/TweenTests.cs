/*
 * Moves numbers, rotations and colours with tweens in a headless engine host and checks where they
 * stand after a given time. Tweens read and write through the delegates they are given, closures
 * over the value field or a local, and advance when Run steps the host by quarter seconds. Four
 * frames therefore make one second, and a linear ease lets the expected value be worked out by
 * proportion.
 */
using VeltEngine;
using VeltEngine.Motween;

namespace Engine.Tests;

public sealed class TweenTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so this starts at 0 every time.
    /// </summary>
    float value;

    public TweenTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose() => EngineHost.Stop();

    Tween<float> ToTen(float duration = 1) => Tweens.To(() => value, v => value = v, 10, duration);

    static void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
            EngineHost.Step(0.25f);
    }

    /// <summary>
    /// Five frames are 1.25 loops: Restart is a quarter up again at 2.5, Yoyo a quarter down at
    /// 7.5. Incremental stacks the loops, so 1.5 of them give 15 and three end at 30. With -1 the
    /// loops go on: 13 frames are 3.25, on a way back, at 7.5.
    /// </summary>
    [Theory]
    [InlineData(LoopKind.Restart, 1, 2, 5)]
    [InlineData(LoopKind.Restart, 2, 5, 2.5)]
    [InlineData(LoopKind.Yoyo, 2, 5, 7.5)]
    [InlineData(LoopKind.Yoyo, 2, 8, 0)]
    [InlineData(LoopKind.Incremental, 3, 6, 15)]
    [InlineData(LoopKind.Incremental, 3, 20, 30)]
    [InlineData(LoopKind.Yoyo, -1, 13, 7.5)]
    [InlineData(LoopKind.Restart, 0, 9, 10)]   // no loops count as one
    public void Loops_repeat_in_their_way(LoopKind kind, int loops, int frames, float expected)
    {
        ToTen().SetEase(EaseKind.Linear).SetLoops(loops, kind);
        Run(frames);
        Assert.Equal(expected, value, 4);
    }

    [Fact]
    public void A_tween_reads_its_start_after_the_delay_and_ends_once()
    {
        int completed = 0, killed = 0;
        var tween = ToTen(0.5f).SetDelay(0.5f).SetRelative();
        (tween.OnComplete, tween.OnKill) = (() => completed++, () => killed++);
        Run(1);
        // Set during the delay: the relative end becomes 100 + 10 only if the start is read after
        // it.
        value = 100;
        Assert.True(tween.IsPlaying);
        Run(2);
        Assert.InRange(value, 100.1f, 109.9f);
        Run(5);
        Assert.Equal((110, 1, 1, false), (value, completed, killed, tween.IsActive));
        // The tween has already ended and been killed, so none of these calls may move the value
        // or run a callback again.
        tween.Restart();
        tween.Rewind();
        tween.Kill(true);
        Run(1);
        Assert.Equal((110, 1, 1), (value, completed, killed));
    }

    [Fact]
    public void A_tween_that_fails_ends_and_tells_of_it()
    {
        int written = 0, killed = 0;
        // The setter and the kill callback both throw, once each, and that must not stop the other
        // tween, which reaches 5 after half a second.
        var tween = Tweens.To(() => 0f, _ => throw new FormatException($"write {++written}"), 1f, 1);
        tween.OnKill = () => throw new FormatException($"kill {++killed}");
        ToTen().SetEase(EaseKind.Linear);
        Run(2);
        Assert.Equal((1, 1, false, 5), (written, killed, tween.IsActive, value));
    }

    [Fact]
    public void A_kept_tween_can_be_rewound_replayed_and_reversed()
    {
        var completed = 0;
        var tween = ToTen().SetEase(EaseKind.Linear).SetAutoKill(false);
        tween.OnComplete = () => completed++;
        tween.Rewind();
        value = 2;
        Run(1);
        Assert.Equal(2, value);   // never started: nothing to rewind to, and paused
        tween.Play();
        Run(4);
        Assert.Equal((10, true, false, 1), (value, tween.IsComplete, tween.IsPlaying, completed));
        // The start was read as 2 when the tween first played, so half a second back from 10 gives
        // 2 + 8 × 0.5 = 6.
        tween.PlayBackwards();
        Run(2);
        Assert.Equal(6, value);
        tween.PlayForward();
        tween.Complete();
        Assert.Equal((10, 2), (value, completed));
        tween.Rewind();
        Assert.Equal(2, value);
        tween.Kill();
        Assert.Equal((2, 2, false), (value, completed, tween.IsActive));
    }

    [Fact]
    public void Targets_time_scales_and_manual_updates_are_told_apart()
    {
        var target = new object();
        float byHand = 0, unscaled = 0;
        ToTen().SetTarget(target);
        Tweens.To(() => byHand, v => byHand = v, 1f, 1).SetEase(EaseKind.Linear).SetUpdate(UpdateKind.Manual);
        Tweens.To(() => unscaled, v => unscaled = v, 1f, 1).SetEase(EaseKind.Linear).SetUpdate(UpdateKind.Normal, true);
        Time.TimeScale = 0;
        Assert.Equal(1, Tweens.Kill(target));
        // A time scale of 0 holds scaled tweens still, but the unscaled one gains 0.25 a frame.
        // These steps leave the manual tween alone; ManualUpdate moves it.
        Run(2);
        Tweens.ManualUpdate(0.25f, 1);
        Assert.Equal((0, 0.25f, 0.5f), (value, byHand, unscaled));
    }

    /// <summary>
    /// To 350 the short way is 10 degrees back, so halfway is 355; the full way is 350 forward,
    /// halfway 175. A turn of 360 is no turn at all by the short way.
    /// </summary>
    [Theory]
    [InlineData(RotateMode.Shortest, 350, 355)]
    [InlineData(RotateMode.FullEuler, 350, 175)]
    [InlineData(RotateMode.Shortest, 360, 0)]
    [InlineData(RotateMode.FullEuler, 360, 180)]
    public void Rotations_go_the_short_way_or_as_told(RotateMode mode, float end, float half)
    {
        var rotation = Quaternion.Identity;
        Tweens.Rotate(() => rotation, r => rotation = r, new(0, 0, end), 1).RotateMode(mode).SetEase(EaseKind.Linear);
        Run(2);
        Assert.True(Quaternion.Angle(rotation, Quaternion.Euler(0, 0, half)) < 0.01f);
    }

    [Theory]
    [InlineData(RotateMode.WorldAxisAdd)]
    [InlineData(RotateMode.LocalAxisAdd)]
    public void Rotations_may_turn_on_from_where_they_are(RotateMode mode)
    {
        // The start already faces 90 degrees aside, so turning before or after it gives different
        // results and the two modes can't be confused.
        var start = Quaternion.Euler(20, 90, 0);
        var rotation = start;
        Tweens.Rotate(() => rotation, r => rotation = r, new(60, 0, 0), 1).RotateMode(mode).SetEase(EaseKind.Linear);
        foreach (var angle in new[] { 30, 60 })
        {
            Run(2);
            var turn = Quaternion.Euler(angle, 0, 0);
            Assert.True(Quaternion.Angle(rotation, mode == RotateMode.WorldAxisAdd ? turn * start : start * turn) < 0.1f);
        }
    }

    [Fact]
    public void Colours_may_change_their_alpha_only_and_numbers_in_whole_steps()
    {
        var colour = new Color(0.1f, 0.2f, 0.3f);
        var point = new Vector3(0, 0, 0);
        Tweens.To(() => colour, c => colour = c, new Color(1, 1, 1, 0), 1).AlphaOnly().SetEase(EaseKind.Linear);
        Tweens.To(() => point, p => point = p, new Vector3(3, 5, 100), 1).Snapping().SetEase(EaseKind.Linear);
        Run(1);
        Assert.Equal(new Color(0.1f, 0.2f, 0.3f, 0.75f), colour);
        // A quarter of (3, 5, 100) is (0.75, 1.25, 25), rounded to whole numbers.
        Assert.Equal(new Vector3(1, 1, 25), point);
    }

    [Theory]
    [InlineData(EaseKind.InSine, 0.5f, 0.2928932f)]
    [InlineData(EaseKind.OutQuad, 0.5f, 0.75f)]
    [InlineData(EaseKind.InOutCubic, 0.25f, 0.0625f)]
    [InlineData(EaseKind.InExpo, 0.5f, 0.03125f)]
    [InlineData(EaseKind.OutCirc, 0.5f, 0.8660254f)]
    [InlineData(EaseKind.InBack, 0.5f, -0.0876975f)]
    [InlineData(EaseKind.OutBounce, 0.5f, 0.765625f)]
    [InlineData(EaseKind.OutElastic, 0.5f, 1.015625f)]
    public void Eases_have_their_shapes(EaseKind kind, float time, float expected)
    {
        Assert.Equal(expected, Eases.Evaluate(kind, time, 1, Eases.Overshoot, 0), 5);
        // The plain InExpo formula, 2^(10(t - 1)), gives about 0.001 at 0, so the start has to be
        // met exactly.
        Assert.Equal(0, Eases.Evaluate(kind, 0, 1, Eases.Overshoot, 0), 5);
        Assert.Equal(1, Eases.Evaluate(kind, 2, 2, Eases.Overshoot, 0), 5);
    }
}
