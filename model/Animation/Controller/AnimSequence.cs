using System.Runtime.CompilerServices;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>What a layer plays one after the other.</summary>
sealed class AnimSequence
{
    readonly Queue<SeqClipData> steps = new(4);

    /// <summary>Seconds by which it began late and that are still to be caught up.</summary>
    float offset;

    /// <summary>From one clip to the next.</summary>
    public float Fade { get; private set; }

    /// <summary>A state that leads into another one gives way when its round is over. Clips that repeat go on until somebody asks for the next.</summary>
    public bool EndsRound => steps.TryPeek(out var next) && next.ClipName == null;

    /// <typeparam name="T">those of the layer</typeparam>
    public void Begin<T>(ZList<T> states, ZList<float>? normalizedTimes, ZList<Vector2>? sparams, float timeOffset, bool lastStayLastFrame) where T : unmanaged, Enum
    {
        Clear();
        (offset, Fade) = (timeOffset, -1);
        for (var i = 0; i < states.Count; i++)
            steps.Enqueue(new(Unsafe.BitCast<T, int>(states[i]), At(sparams, i, default), null, false, lastStayLastFrame && i == states.Count - 1, At(normalizedTimes, i, -1)));
    }

    public void Begin(ZList<string> clipNames, ZList<float>? normalizedTimes, ZList<bool>? isBlendables, float fade, float timeOffset, bool lastStayLastFrame)
    {
        Clear();
        (offset, Fade) = (timeOffset, fade);
        for (var i = 0; i < clipNames.Count; i++)
            steps.Enqueue(new(0, default, clipNames[i] ?? "", At(isBlendables, i, false), lastStayLastFrame && i == clipNames.Count - 1, At(normalizedTimes, i, -1)));
    }

    public bool TryTake(out SeqClipData step, out PlayStart start, bool frozenRecovery)
    {
        var isThere = steps.TryDequeue(out step);
        start = new(step.NormalizedTime, offset, step.StayLastFrame, frozenRecovery);
        return isThere;
    }

    /// <summary>Each step takes its part of the delay.</summary>
    public void CatchUp(float length, in PlayStart start)
    {
        if (offset > 0 && !start.FrozenRecovery)
            offset = Math.Max(0, offset - Math.Min(Math.Max(start.TimeOffset, 0), length));
    }

    public void Clear()
    {
        steps.Clear();
        (offset, Fade) = (0, 0);
    }

    static T At<T>(ZList<T>? list, int index, T otherwise) => list != null && index < list.Count ? list[index] : otherwise;
}
