/*
 * Queues states or clips for the upper body in parallel lists, where one index stands for one
 * step. Each public Rent starts with Begin, which takes a record from the pool, stamps the frame
 * time and adds a single normalized time, and then fills either the states with their params or
 * the clip names. Readers get params and times through the two getters, which fall back where a
 * list is shorter.
 */
using DAraz.Pool.Collections;
using Orvex.Util;

namespace Orvex.ZGame;

/// <summary>What the upper body plays, one after the other: clips if it names any, else states.</summary>
public sealed class AnimUpperData : PooledValue<AnimUpperData>
{
    public readonly ZList<EAnimUpper> states = ZList<EAnimUpper>.Rent();
    public readonly ZList<Vector2> sparams = ZList<Vector2>.Rent();
    public readonly ZList<string> clipNames = ZList<string>.Rent();
    public readonly ZList<float> normalizedTimes = ZList<float>.Rent();

    /// <summary>Seconds, for clips only.</summary>
    public float fadeDuration;

    /// <summary>Frame time of the request.</summary>
    public double startTime;

    /// <summary>
    /// No Rent takes this, so it is false until the caller sets it on the rented record.
    /// </summary>
    public bool stayLastFrame;

    public static AnimUpperData Rent(EAnimUpper stateUpper, float normalizedTime, Vector2 param)
    {
        var data = Begin(-1, normalizedTime);
        data.states.Add(stateUpper);
        data.sparams.Add(param);
        return data;
    }

    /// <summary>
    /// Only the first state gets normalizedTime: with three states, GetNormalizedTime gives it for
    /// 0 and -1 for 1 and 2. A null list adds nothing.
    /// </summary>
    public static AnimUpperData Rent(ZList<EAnimUpper>? stateBases, float normalizedTime, ZList<Vector2>? sparams)
    {
        var data = Begin(-1, normalizedTime);
        data.states.Join(stateBases);
        data.sparams.Join(sparams);
        return data;
    }

    public static AnimUpperData Rent(string clipName, float fadeDuration, float normalizedTime)
    {
        var data = Begin(fadeDuration, normalizedTime);
        data.clipNames.Add(clipName);
        return data;
    }

    public static AnimUpperData Rent(ZList<string>? clipNames, float fadeDuration, float normalizedTime)
    {
        var data = Begin(fadeDuration, normalizedTime);
        data.clipNames.Join(clipNames);
        return data;
    }

    public Vector2 GetParam(int idx) => sparams.At(idx, default);

    /// <summary>-1 where none is given.</summary>
    public float GetNormalizedTime(int idx) => normalizedTimes.At(idx, -1);

    public override void OnRecycle()
    {
        states.Clear();
        sparams.Clear();
        clipNames.Clear();
        normalizedTimes.Clear();
        (startTime, fadeDuration, stayLastFrame) = (0, -1, false);
    }

    protected override void CopyTo(AnimUpperData clone)
    {
        // Join appends, so the clone has to start with empty lists, which the clearing in
        // OnRecycle provides for reused records.
        clone.states.Join(states);
        clone.sparams.Join(sparams);
        clone.clipNames.Join(clipNames);
        clone.normalizedTimes.Join(normalizedTimes);
        (clone.startTime, clone.fadeDuration, clone.stayLastFrame) = (startTime, fadeDuration, stayLastFrame);
    }

    static AnimUpperData Begin(float fadeDuration, float normalizedTime)
    {
        var data = Take();
        (data.startTime, data.fadeDuration) = (ZTimeUtils.FrameTime, fadeDuration);
        data.normalizedTimes.Add(normalizedTime);
        return data;
    }
}
