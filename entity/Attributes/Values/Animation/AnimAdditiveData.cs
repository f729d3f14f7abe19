using Orvex.Util;

namespace Orvex.ZGame;

/// <summary>What is played on top of all else: a clip if it names one, else a state.</summary>
public sealed class AnimAdditiveData : PooledValue<AnimAdditiveData>
{
    public EAnimAddi state;
    public Vector2 param;
    public string clipName = "";

    /// <summary>Seconds; -1 leaves it to the player.</summary>
    public float fadeDuration = -1;

    public float normalizedTime;

    /// <summary>Frame time of the request.</summary>
    public double startTime;

    /// <summary>Which parts of the body take part; -1 for all.</summary>
    public int maskIndex = -1;

    public float layerWeight = 1;

    public static AnimAdditiveData Rent(EAnimAddi stateAddi, float normalizedTime, Vector2 param)
    {
        var data = Take();
        (data.state, data.param, data.normalizedTime, data.startTime) = (stateAddi, param, normalizedTime, ZTimeUtils.FrameTime);
        return data;
    }

    public static AnimAdditiveData Rent(string clipName, float fadeDuration, float normalizedTime, int maskIndex = -1, float layerWeight = 1)
    {
        var data = Take();
        (data.clipName, data.fadeDuration, data.normalizedTime) = (clipName, fadeDuration, normalizedTime);
        (data.maskIndex, data.layerWeight, data.startTime) = (maskIndex, layerWeight, ZTimeUtils.FrameTime);
        return data;
    }

    public override void OnRecycle()
    {
        (state, param, clipName, fadeDuration) = (default, default, "", -1);
        (normalizedTime, startTime, maskIndex, layerWeight) = (0, 0, -1, 1);
    }

    protected override void CopyTo(AnimAdditiveData clone)
    {
        (clone.state, clone.param, clone.clipName, clone.fadeDuration) = (state, param, clipName, fadeDuration);
        (clone.normalizedTime, clone.startTime, clone.maskIndex, clone.layerWeight) = (normalizedTime, startTime, maskIndex, layerWeight);
    }
}
