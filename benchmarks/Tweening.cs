/*
 * Compares tweens that restart and advance by hand with curves evaluated at the same times. Each
 * side writes to boxes of its own, and the result is handed out only if both sets end at the same
 * values.
 */
using VeltEngine.Motween;
using VeltEngine;
using CurveKey = Microsoft.Xna.Framework.CurveKey;
using MotionCurve = Microsoft.Xna.Framework.Curve;

namespace Benchmarks;

static class Tweening
{
    const int Count = 10_000, Steps = 20;
    const float Step = 0.016f, Duration = 0.5f;

    sealed class Box
    {
        public float Value;
    }

    /// <summary>Many numbers that begin anew and go on for some frames, against curves that are asked for each of their places.</summary>
    [Measure("ui/tweens")]
    public static Result Numbers()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var (ours, theirs) = (MakeBoxes(), MakeBoxes());
        // The tweens must outlive their end to be restarted in each round, and only ManualUpdate
        // moves them on.
        var tweens = Array.ConvertAll(ours, box =>
            Tweens.To(() => box.Value, value => box.Value = value, 10f, Duration).SetEase(EaseKind.OutQuad).SetAutoKill(false).SetUpdate(UpdateKind.Manual));
        var curves = Array.ConvertAll(theirs, box =>
        {
            var curve = new MotionCurve();
            // With tangents 20 and 0 over the normalized span, the Hermite curve equals the
            // quadratic ease out: halfway it gives 0.125 * 20 + 0.5 * 10 = 7.5, as does 10 * (1 -
            // 0.25).
            curve.Keys.Add(new CurveKey(0, 0, 0, 2 * 10));
            curve.Keys.Add(new CurveKey(Duration, 10, 0, 0));
            Action<float> set = value => box.Value = value;
            return (curve, set);
        });
        var result = Result.Compare(() =>
        {
            foreach (var tween in tweens)
                tween.Restart();
            for (var i = 0; i < Steps; i++)
                Tweens.ManualUpdate(Step, Step);
        }, () =>
        {
            // Begins at 1 because the tweens have already moved one step when they first write.
            // Both sides end at 20 * 0.016 = 0.32 seconds, still short of the duration, near
            // 8.704.
            for (var i = 1; i <= Steps; i++)
                foreach (var (curve, set) in curves)
                    set(curve.Evaluate(i * Step));
        }, Count * Steps);
        return ours.Zip(theirs).All(pair => MathF.Abs(pair.First.Value - pair.Second.Value) < 1e-3f) ? result : throw new InvalidOperationException($"{ours[0].Value} is not {theirs[0].Value}");
    }

    static Box[] MakeBoxes() => [.. Enumerable.Range(0, Count).Select(_ => new Box())];
}
