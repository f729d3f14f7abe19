/*
 * Plays or stops the effect graphs of one grade; the binder calls it after switching its own
 * particle systems of that grade.
 */
using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>Graphs of an effect by their grades.</summary>
public sealed class EffectBinder_VisualEffect : VeltBehaviour
{
    public EffectGraph?[] VisualEffectGrades = [];
    /// <summary>Where those of each grade end.</summary>
    public short[] VisualEffectGradeCount = [];

    public void DoSwitchParticleSystem(int grade, bool isPlay)
    {
        if (grade < 0 || grade >= VisualEffectGradeCount.Length)
            return;
        // Running ends again: with {1, 3}, grade 1 covers places 1 and 2. Two equal neighbours
        // make an empty grade.
        var end = Math.Min(VisualEffectGradeCount[grade], VisualEffectGrades.Length);
        for (var i = grade == 0 ? 0 : VisualEffectGradeCount[grade - 1]; i < end; i++)
            if (VisualEffectGrades[i] is { } graph && graph)
            {
                if (isPlay)
                    graph.Play();
                else
                    graph.Stop();
            }
    }
}
