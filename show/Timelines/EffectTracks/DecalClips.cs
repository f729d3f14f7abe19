/*
 * Ties the effect channels to the decal shader, with one asset and one behaviour for each kind of
 * clip. The assets hand their decalParms on as Template. Most behaviours take their work from a
 * shared base class, while the offset and the timed dissolve clips write their own OnUpdate.
 * Dissolve curves are stored as animationCurve here, not as disslutionRangeTime.
 */
using VeltEngine;
using VeltEngine.Timeline;

namespace QJX.TimeLine;

// Clips for pictures on the ground. Their names stand in stored timelines.

public sealed class QJXEffect_Decal_RenderTrack : TrackAsset;

public sealed class DecalShader : IEffectShader
{
    /// <summary>
    /// Decals name no vertex texture, and VertexUVOffset leaves out a shader whose id for it is 0.
    /// </summary>
    public static EffectShader Ids { get; } = EffectShader.Of("_Disslution", "_BaseColor", "_MainTex_ST", null);
}

public abstract class QJXEffect_Decal_RenderBaseTimeAsset<T> : QJXPlayableAsset<T> where T : QJXPlayableBehaviour, new()
{
    public T decalParms = new();

    private protected override T Template => decalParms;
}

public sealed class QJXEffect_Decal_RenderAllChanleTimeAsset : QJXEffect_Decal_RenderBaseTimeAsset<QJXEffect_Decal_RenderAllChanleBehaviour>;

/// <summary>
/// Its dissolve curve is read as a share of the curve's length, unlike that of the timed dissolve
/// clip below.
/// </summary>
[Serializable]
public sealed class QJXEffect_Decal_RenderAllChanleBehaviour : AnimatedDissolvingChannels<DecalShader>;

public sealed class QJXEffect_Decal_RenderDisslutionTimeAsset : QJXEffect_Decal_RenderBaseTimeAsset<QJXEffect_Decal_RenderDisslutionTimeBehaviour>;

[Serializable]
public sealed class QJXEffect_Decal_RenderDisslutionTimeBehaviour : AnimatedDissolveChannel<DecalShader>;

public sealed class QJXEffect_Decal_RenderGradientTimeAsset : QJXEffect_Decal_RenderBaseTimeAsset<QJXEffect_Decal_RenderGradientTimeBehaviour>;

[Serializable]
public sealed class QJXEffect_Decal_RenderGradientTimeBehaviour : GradientChannel<DecalShader>;

public sealed class QJXEffect_Decal_RenderUVOffsetTimeAsset : QJXEffect_Decal_RenderBaseTimeAsset<QJXEffect_Decal_RenderUVOffsetTimeBehaviour>;

/// <summary>Always moves.</summary>
[Serializable]
public sealed class QJXEffect_Decal_RenderUVOffsetTimeBehaviour : EffectChannels<DecalShader>
{
    /// <summary>
    /// Chooses between two ways to move: set, the two curves give the offset and then hold; not
    /// set, it grows with delay and speed.
    /// </summary>
    public bool mainTexUseOnce;
    /// <summary>
    /// Like the speed, it has no effect while mainTexUseOnce is set.
    /// </summary>
    public float mainTexOffsetDelayTime;
    public Vector2 mainTexOffsetSpeed;
    /// <summary>
    /// One curve for each direction, read only while mainTexUseOnce is set.
    /// </summary>
    public KeyframeCurve mainTexSpeedCurve01 = Straight, mainTexSpeedCurve02 = Straight;

    private protected override void OnUpdate(float currentTime, float duration, MaterialPropertyBlock block) =>
        UVOffset(currentTime, mainTexOffsetDelayTime, mainTexOffsetSpeed, mainTexSpeedCurve01, mainTexSpeedCurve02, mainTexUseOnce, block);
}

public sealed class QJXEffect_Decal_RenderTDisslutionTimeAsset : QJXEffect_Decal_RenderBaseTimeAsset<QJXEffect_Decal_RenderTDisslutionTimeBehaviour>;

/// <summary>Reads its curve in seconds.</summary>
[Serializable]
public sealed class QJXEffect_Decal_RenderTDisslutionTimeBehaviour : EffectChannels<DecalShader>
{
    public KeyframeCurve animationCurve = Straight;

    /// <summary>
    /// The clip's seconds are the curve's time: after 1.5 seconds the curve is read at 1.5.
    /// DislutionGo would read a curve that ends at 2 at about 0.76 by then.
    /// </summary>
    private protected override void OnUpdate(float currentTime, float duration, MaterialPropertyBlock block) =>
        block.SetFloat(DecalShader.Ids.DisslutionIntensity, ClipCurves.DisTimeIndex2(currentTime, animationCurve));
}
