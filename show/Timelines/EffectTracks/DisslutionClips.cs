/*
 * Ties the effect channels to the dissolve shader. A timeline stores an asset, the asset gives its
 * DisslutionParms as Template, and that behaviour writes the properties named in DisslutionShader.
 * The behaviours add no code of their own, so a change to a channel base class reaches these clips
 * and those of the other shaders alike.
 */
using VeltEngine.Timeline;

namespace QJX.TimeLine;

// Clips for surfaces that dissolve. Their names stand in stored timelines.

public sealed class QJXEffect_Disslution_RenderTrack : TrackAsset;

public sealed class DisslutionShader : IEffectShader
{
    /// <summary>
    /// The two _ST vectors hold a texture's scale in X and Y and its offset in Z and W; the
    /// channels keep the scale.
    /// </summary>
    public static EffectShader Ids { get; } = EffectShader.Of("_DisslutionIntensity", "_Color", "_Texture_ST", "_VertexTex_ST");
}

public abstract class QJXEffect_Disslution_RenderBaseTimeAsset<T> : QJXPlayableAsset<T> where T : QJXPlayableBehaviour, new()
{
    /// <summary>
    /// The type argument decides which settings an asset holds, so each asset below differs only in
    /// its behaviour.
    /// </summary>
    public T DisslutionParms = new();

    private protected override T Template => DisslutionParms;
}

public sealed class QJXEffect_Disslution_RenderAllChannelTimeAsset : QJXEffect_Disslution_RenderBaseTimeAsset<QJXEffect_Disslution_RenderAllChannelTimeBehaviour>;

/// <summary>
/// Dissolving, gradient and billboard are off in a new clip until their flags are set.
/// </summary>
[Serializable]
public sealed class QJXEffect_Disslution_RenderAllChannelTimeBehaviour : DissolvingChannels<DisslutionShader>;

public sealed class QJXEffect_Disslution_RenderDisslutionTimeAsset : QJXEffect_Disslution_RenderBaseTimeAsset<QJXEffect_Disslution_RenderDisslutionTimeBehaviour>;

[Serializable]
public sealed class QJXEffect_Disslution_RenderDisslutionTimeBehaviour : DissolveChannel<DisslutionShader>;

public sealed class QJXEffect_Disslution_RenderGradientTimeAsset : QJXEffect_Disslution_RenderBaseTimeAsset<QJXEffect_Disslution_RenderGradientTimeBehaviour>;

[Serializable]
public sealed class QJXEffect_Disslution_RenderGradientTimeBehaviour : GradientChannel<DisslutionShader>;

public sealed class QJXEffect_Disslution_RenderUVOffsetTimeAsset : QJXEffect_Disslution_RenderBaseTimeAsset<QJXEffect_Disslution_RenderUVOffsetTimeBehaviour>;

[Serializable]
public sealed class QJXEffect_Disslution_RenderUVOffsetTimeBehaviour : OffsetChannels<DisslutionShader>;

public sealed class QJXEffect_Disslution_RenderBillboardScaleTimeAsset : QJXEffect_Disslution_RenderBaseTimeAsset<QJXEffect_Disslution_RenderBillboardScaleTimeBehaviour>;

/// <summary>
/// Curves left as they are end at 1, so after 0.25 seconds the size written is a quarter of
/// origineScale.
/// </summary>
[Serializable]
public sealed class QJXEffect_Disslution_RenderBillboardScaleTimeBehaviour : BillboardChannel<DisslutionShader>;
