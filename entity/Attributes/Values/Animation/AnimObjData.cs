/*
 * Carries one clip request in a pooled record. Rent fills it and stamps the frame time, CopyTo
 * serves Clone, and OnRecycle clears it; a new field belongs in all three.
 */
using Orvex.Util;

namespace Orvex.ZGame;

/// <summary>The clip that an object or one weapon plays.</summary>
public sealed class AnimObjData : PooledValue<AnimObjData>
{
    public string clipName = "";
    public float fadeDuration;
    public float normalizedTime;

    /// <summary>Frame time of the request.</summary>
    public double startTime;

    public bool stayLastFrame;

    public static AnimObjData Rent(string clipName, float fadeDuration, float normalizedTime, bool stayLastFrame)
    {
        var data = Take();
        (data.clipName, data.fadeDuration, data.normalizedTime, data.stayLastFrame) = (clipName, fadeDuration, normalizedTime, stayLastFrame);
        data.startTime = ZTimeUtils.FrameTime;
        return data;
    }

    public override void OnRecycle() => (clipName, fadeDuration, normalizedTime, startTime, stayLastFrame) = ("", 0, 0, 0, false);

    public override string ToString() => $"clipName={clipName}, fadeDuration={fadeDuration}";

    /// <summary>
    /// The start time is copied, not taken anew: a clone made at 12 of a request from 10 still says
    /// 10.
    /// </summary>
    protected override void CopyTo(AnimObjData clone) =>
        (clone.clipName, clone.fadeDuration, clone.normalizedTime, clone.startTime, clone.stayLastFrame) =
        (clipName, fadeDuration, normalizedTime, startTime, stayLastFrame);
}
