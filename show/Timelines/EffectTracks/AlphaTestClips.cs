/*
 * Ties the general effect channels to the alpha test shader. Each asset holds the settings of one
 * behaviour and hands them on as its Template, and the behaviour gets all its work from a channel
 * base class closed over AlphaTestShader. A new kind of clip therefore needs a pair: an asset and
 * a behaviour.
 */
using VeltEngine.Timeline;

namespace QJX.TimeLine;

// Clips for surfaces with holes. Their names stand in stored timelines.

public sealed class QJXEffect_AlphaTest_RenderTrack : TrackAsset;

public sealed class AlphaTestShader : IEffectShader
{
    /// <summary>
    /// The order counts: dissolve value, colour, main texture, vertex texture. The channels reach
    /// them only through these Ids.
    /// </summary>
    public static EffectShader Ids { get; } = EffectShader.Of("_DisslutionValue", "_MainColor", "_MainTex_ST", "_VertexTex_ST");
}

public abstract class QJXEffect_AlphaTest_RenderBaseTimeAsset<T> : QJXPlayableAsset<T> where T : QJXPlayableBehaviour, new()
{
    /// <summary>
    /// The settings a maker edits; they exist from the start, so Template isn't null for a new
    /// asset.
    /// </summary>
    public T AlphaTestParms = new();

    private protected override T Template => AlphaTestParms;
}

public sealed class QJXEffect_AlphaTest_RenderAllChanleTimeAsset : QJXEffect_AlphaTest_RenderBaseTimeAsset<QJXEffect_AlphaTest_RenderAllChanleTimeBehaviour>;

/// <summary>
/// Takes its dissolve curve from disslutionRangeTime, which is read only while useDisslution is
/// set.
/// </summary>
[Serializable]
public sealed class QJXEffect_AlphaTest_RenderAllChanleTimeBehaviour : DissolvingChannels<AlphaTestShader>;

public sealed class QJXEffect_AlphaTest_RenderDisslutionTimeAsset : QJXEffect_AlphaTest_RenderBaseTimeAsset<QJXEffect_AlphaTest_RenderDisslutionTimeBehaviour>;

[Serializable]
public sealed class QJXEffect_AlphaTest_RenderDisslutionTimeBehaviour : DissolveChannel<AlphaTestShader>;

public sealed class QJXEffect_AlphaTest_RenderGradientTimeAsset : QJXEffect_AlphaTest_RenderBaseTimeAsset<QJXEffect_AlphaTest_RenderGradientTimeBehaviour>;

[Serializable]
public sealed class QJXEffect_AlphaTest_RenderGradientTimeBehaviour : GradientChannel<AlphaTestShader>;

public sealed class QJXEffect_AlphaTest_RenderUVOffsetTimeAsset : QJXEffect_AlphaTest_RenderBaseTimeAsset<QJXEffect_AlphaTest_RenderUVOffsetTimeBehaviour>;

[Serializable]
public sealed class QJXEffect_AlphaTest_RenderUVOffsetTimeBehaviour : OffsetChannels<AlphaTestShader>;

public sealed class QJXEffect_AlphaTest_RenderBillboardScaleTimeAsset : QJXEffect_AlphaTest_RenderBaseTimeAsset<QJXEffect_AlphaTest_RenderBillboardScaleTimeBehaviour>;

/// <summary>
/// With SingleMode set, scaleCuve00 drives both directions and scaleCuve01 is ignored.
/// </summary>
[Serializable]
public sealed class QJXEffect_AlphaTest_RenderBillboardScaleTimeBehaviour : BillboardChannel<AlphaTestShader>;
