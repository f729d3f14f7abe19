/*
 * Gives timelines clips that animate the shader whose property names UniversalShader lists. For
 * each effect there is a pair: an asset that the timeline stores and a behaviour that plays it.
 * The generic base asset holds the behaviour's settings in universalParms and hands that object to
 * QJXPlayableAsset as its Template. The behaviours take their work from channel classes bound to
 * UniversalShader; two of them add only how a billboard's scale is read from its curve.
 */
using VeltEngine;
using VeltEngine.Timeline;

namespace QJX.TimeLine;

// Clips for the shader that can do all. Their names stand in stored timelines.

public sealed class QJXEffect_Universal_RenderTrack : TrackAsset;

public sealed class UniversalShader : IEffectShader
{
    /// <summary>
    /// Built once, when the type is first used, and shared by all clips of this shader.
    /// </summary>
    public static EffectShader Ids { get; } = EffectShader.Of("_DissolveValue", "_MainColor", "_MainTex_ST", "_VertexAnimationTex_ST");
}

public abstract class QJXEffect_Universal_RenderBaseTimeAsset<T> : QJXPlayableAsset<T> where T : QJXPlayableBehaviour, new()
{
    /// <summary>
    /// Template returns this very object, so a value set here is what the base class finds there.
    /// </summary>
    public T universalParms = new();

    private protected override T Template => universalParms;
}

public sealed class QJXEffect_Universal_RenderAllChanleTimeAsset : QJXEffect_Universal_RenderBaseTimeAsset<QJXEffect_Universal_RenderAllChanleBehaviour>;

[Serializable]
public sealed class QJXEffect_Universal_RenderAllChanleBehaviour : AnimatedDissolvingChannels<UniversalShader>
{
    /// <summary>
    /// The curve and the duration change places between the two signatures. The billboard clip
    /// below reads its scale by the same call, so change both together to keep them alike.
    /// </summary>
    private protected override float BillboardScale(float currentTime, float duration, KeyframeCurve? curve) => ClipCurves.CurveOperation01(currentTime, curve, duration, 0);
}

public sealed class QJXEffect_Universal_RenderDisslutionTimeAsset : QJXEffect_Universal_RenderBaseTimeAsset<QJXEffect_Universal_RenderDisslutionTimeBehaviour>;

[Serializable]
public sealed class QJXEffect_Universal_RenderDisslutionTimeBehaviour : AnimatedDissolveChannel<UniversalShader>;

public sealed class QJXEffect_Universal_RenderGradientTimeAsset : QJXEffect_Universal_RenderBaseTimeAsset<QJXEffect_Universal_RenderGradientTimeBehaviour>;

[Serializable]
public sealed class QJXEffect_Universal_RenderGradientTimeBehaviour : GradientChannel<UniversalShader>;

public sealed class QJXEffect_Universal_RenderUVOffsetTimeAsset : QJXEffect_Universal_RenderBaseTimeAsset<QJXEffect_Universal_RenderUVOffsetTimeBehaviour>;

[Serializable]
public sealed class QJXEffect_Universal_RenderUVOffsetTimeBehaviour : OffsetChannels<UniversalShader>;

public sealed class QJXEffect_Universal_RenderBillboardScaleTimeAsset : QJXEffect_Universal_RenderBaseTimeAsset<QJXEffect_Universal_RenderBillboardScaleTimeBehaviour>;

[Serializable]
public sealed class QJXEffect_Universal_RenderBillboardScaleTimeBehaviour : BillboardChannel<UniversalShader>
{
    private protected override float BillboardScale(float currentTime, float duration, KeyframeCurve? curve) => ClipCurves.CurveOperation01(currentTime, curve, duration, 0);
}
