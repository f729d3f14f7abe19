/*
 * Describes a request to play one or more animations on the whole body, as a pooled object. The
 * Rent overloads go through Begin, which takes an object from the pool and stamps it with the
 * frame time, and then fill the lists that their arguments cover. The lists run in parallel: index
 * i of a clip or state belongs to index i of the parameters, times and blend flags. A list may be
 * shorter than the others, and the getters then give a fallback.
 */
using DAraz.Pool.Collections;
using Orvex.Util;
using Orvex.ZAnim;

namespace Orvex.ZGame;

/// <summary>What the whole body plays, one after the other: clips if it names any, else states.</summary>
public sealed class AnimBaseData : PooledValue<AnimBaseData>
{
    /// <summary>
    /// Rented once with the object and kept for its whole life: OnRecycle empties the lists instead
    /// of returning them, so a reused object needs no new ones.
    /// </summary>
    public readonly ZList<EAnimBase> states = ZList<EAnimBase>.Rent();
    public readonly ZList<Vector2> sparams = ZList<Vector2>.Rent();
    public readonly ZList<string> clipNames = ZList<string>.Rent();
    public readonly ZList<bool> isBlendables = ZList<bool>.Rent();
    public readonly ZList<float> normalizedTimes = ZList<float>.Rent();

    /// <summary>Frame time of the request.</summary>
    public double startTime;

    /// <summary>Seconds; -1 leaves it to the player.</summary>
    public float fadeDuration;

    public bool stayLastFrame;

    /// <summary>Clip names still have to be replaced by those of the model's gender.</summary>
    public bool checkGender;

    public static AnimBaseData Rent(EAnimBase stateBase, float normalizedTime, Vector2 param, float fadeDuration = -1, bool stayLastFrame = false)
    {
        var data = Begin(fadeDuration, stayLastFrame);
        data.states.Add(stateBase);
        data.sparams.Add(param);
        data.normalizedTimes.Add(normalizedTime);
        return data;
    }

    /// <summary>
    /// The time goes to the first state only. With three states and a time of 0.5,
    /// GetNormalizedTime gives 0.5 for index 0 and -1 for 1 and 2.
    /// </summary>
    public static AnimBaseData Rent(ZList<EAnimBase>? stateBases, float normalizedTime, ZList<Vector2>? sparams, bool lastStayLastFrame)
    {
        // The null selects the overload that takes a list of times, and leaves that list empty for
        // the single time added next.
        var data = Rent(stateBases, null, sparams, lastStayLastFrame);
        data.normalizedTimes.Add(normalizedTime);
        return data;
    }

    public static AnimBaseData Rent(ZList<EAnimBase>? stateBases, ZList<float>? normalizedTimes, ZList<Vector2>? sparams, bool lastStayLastFrame)
    {
        var data = Begin(-1, lastStayLastFrame);
        data.states.Join(stateBases);
        data.normalizedTimes.Join(normalizedTimes);
        data.sparams.Join(sparams);
        return data;
    }

    public static AnimBaseData Rent(string clipName, float fadeDuration, float normalizedTime, bool isBlendable = false, bool stayLastFrame = false)
    {
        var data = Begin(fadeDuration, stayLastFrame);
        data.clipNames.Add(clipName);
        data.isBlendables.Add(isBlendable);
        data.normalizedTimes.Add(normalizedTime);
        return data;
    }

    /// <summary>
    /// Carries a clip and a state together and sets no time, so GetNormalizedTime gives -1 for it.
    /// </summary>
    public static AnimBaseData Rent(string clipName, EAnimBase stateBase, float fadeDuration)
    {
        var data = Begin(fadeDuration, false);
        data.clipNames.Add(clipName);
        data.states.Add(stateBase);
        return data;
    }

    public static AnimBaseData Rent(ZList<string>? clipNames, ZList<EAnimBase>? stateBases, float fadeDuration)
    {
        var data = Begin(fadeDuration, false);
        data.clipNames.Join(clipNames);
        data.states.Join(stateBases);
        return data;
    }

    public static AnimBaseData Rent(
        ZList<string>? clipNames, float fadeDuration, float normalizedTime, ZList<bool>? isBlendables, bool lastStayLastFrame = false, bool checkGender = false)
    {
        // Only the first clip gets the time, as the list of times is still empty here; the clips
        // after it read -1.
        var data = Rent(clipNames, null, fadeDuration, isBlendables, lastStayLastFrame);
        data.normalizedTimes.Add(normalizedTime);
        data.checkGender = checkGender;
        return data;
    }

    public static AnimBaseData Rent(
        ZList<string>? clipNames, ZList<float>? normalizedTimes, float fadeDuration, ZList<bool>? isBlendables, bool lastStayLastFrame)
    {
        var data = Begin(fadeDuration, lastStayLastFrame);
        data.clipNames.Join(clipNames);
        data.normalizedTimes.Join(normalizedTimes);
        data.isBlendables.Join(isBlendables);
        return data;
    }

    /// <summary>
    /// Gives the zero vector where no parameter was stored, so requests made from clips can be
    /// asked too.
    /// </summary>
    public Vector2 GetParam(int idx) => sparams.At(idx, default);

    /// <summary>-1 where none is given.</summary>
    public float GetNormalizedTime(int idx) => normalizedTimes.At(idx, -1);

    public bool GetIsBlendable(int idx) => isBlendables.At(idx, false);

    public override void OnRecycle()
    {
        // Begin does not empty the lists, so anything left here would turn up in the next request
        // that gets this object.
        states.Clear();
        sparams.Clear();
        clipNames.Clear();
        isBlendables.Clear();
        normalizedTimes.Clear();
        startTime = 0;
        fadeDuration = -1;
        // checkGender has to be reset here, because Begin does not set it and just one overload
        // does.
        stayLastFrame = checkGender = false;
    }

    protected override void CopyTo(AnimBaseData clone)
    {
        // The elements go into the clone's own lists, so recycling one object does not empty the
        // other. The start time is copied too, and the clone therefore keeps the time of the first
        // request instead of getting a new one.
        clone.states.Join(states);
        clone.sparams.Join(sparams);
        clone.clipNames.Join(clipNames);
        clone.isBlendables.Join(isBlendables);
        clone.normalizedTimes.Join(normalizedTimes);
        (clone.startTime, clone.fadeDuration, clone.stayLastFrame, clone.checkGender) = (startTime, fadeDuration, stayLastFrame, checkGender);
    }

    /// <summary>
    /// Sets what the overloads have in common. The lists are left as they come from the pool, and
    /// each overload adds its own entries afterwards.
    /// </summary>
    static AnimBaseData Begin(float fadeDuration, bool stayLastFrame)
    {
        var data = Take();
        (data.startTime, data.fadeDuration, data.stayLastFrame) = (ZTimeUtils.FrameTime, fadeDuration, stayLastFrame);
        return data;
    }
}
