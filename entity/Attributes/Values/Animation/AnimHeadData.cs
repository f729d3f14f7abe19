using DAraz.Pool.Collections;
using Orvex.Util;

namespace Orvex.ZGame;

/// <summary>What the parts of the face play, for a time or until the next request.</summary>
public sealed class AnimHeadData : PooledValue<AnimHeadData>
{
    /// <summary>By part of the face, if no single one is named.</summary>
    public readonly ZList<string> headClips = ZList<string>.Rent();
    public readonly ZList<float> clipWeights = ZList<float>.Rent();

    /// <summary>The part that a single clip is for; -1 for clips of all parts.</summary>
    public int animHeadLayerBase = -1;

    public float fadeDuration = 0.1f;

    /// <summary>Seconds that the clips last; -1 holds their last frame.</summary>
    public float lastInterval = -1;

    /// <summary>Frame time of the request.</summary>
    public double startTime;

    /// <summary>Where the clips come from; 0 for no emote.</summary>
    public int emoteId;

    public static AnimHeadData Rent()
    {
        var data = Take();
        data.startTime = ZTimeUtils.FrameTime;
        return data;
    }

    public static AnimHeadData Rent(int emoteId, ZList<string>? headClips, float fadeDuration, float lastInterval)
    {
        var data = Rent(headClips, null, fadeDuration, lastInterval);
        data.emoteId = emoteId;
        return data;
    }

    public static AnimHeadData Rent(ZList<string>? headClips, float fadeDuration, float lastInterval) =>
        Rent(headClips, null, fadeDuration, lastInterval);

    public static AnimHeadData Rent(ZList<string>? headClips, ZList<float>? clipWeight, float fadeDuration, float lastInterval)
    {
        var data = Rent();
        data.headClips.Join(headClips);
        data.clipWeights.Join(clipWeight);
        (data.fadeDuration, data.lastInterval) = (fadeDuration, lastInterval);
        return data;
    }

    public static AnimHeadData Rent(string? headClips, float clipWeight, int layer, float fadeDuration, float lastInterval)
    {
        var data = Rent(null, null, fadeDuration, lastInterval);
        data.animHeadLayerBase = layer;
        if (headClips != null)
        {
            data.headClips.Add(headClips);
            data.clipWeights.Add(clipWeight);
        }
        return data;
    }

    public override void OnRecycle()
    {
        headClips.Clear();
        clipWeights.Clear();
        (animHeadLayerBase, fadeDuration, lastInterval, startTime, emoteId) = (-1, 0.1f, -1, 0, 0);
    }

    protected override void CopyTo(AnimHeadData clone)
    {
        clone.headClips.Join(headClips);
        clone.clipWeights.Join(clipWeights);
        (clone.animHeadLayerBase, clone.fadeDuration, clone.lastInterval, clone.startTime, clone.emoteId) =
            (animHeadLayerBase, fadeDuration, lastInterval, startTime, emoteId);
    }
}
