/*
 * Animates shader values of a mesh renderer that the clip itself names, for three kinds of
 * material. Each behaviour resolves its renderer through the director; the base class then calls
 * Write with the clip's progress and a block filled from the renderer, and sets the block on it
 * afterwards. The switches of the parameters decide what Write touches.
 */
using Magic;
using VeltEngine;
using VeltEngine.Timeline;

namespace QJX.TimeLine;

// Clips for pictures on the ground, surfaces like drawn ones, and cracks.

public sealed class DecalMatTrack : TrackAssetEx<DecalMatBehaviour>;

public sealed class DecalMatClip : PlayableAssetEx<DecalMatBehaviour>;

[Serializable]
public sealed class DecalMatBehaviour : RendererMatBehaviour
{
    static readonly int baseColorID = Shader.PropertyId("_BaseColor"), disslutionID = Shader.PropertyId("_Disslution"), parallaxColorAreaID = Shader.PropertyId("_ParallaxColorArea");

    public ExposedReference<MeshRenderer> RenderReference;
    public EffectParameter<Color> baseColorColor_ = new(Color.White, Color.White, false);
    public EffectParameter<ColorGradient> baseColorGradient_ = new(new(), new(), false);
    public EffectParameter<KeyframeCurve> disslutionCurve_ = Curve(), parallaxColorAreaCurve_ = Curve();

    private protected override Renderer? Resolve(TimelineDirector director) => RenderReference.Resolve(director);

    private protected override void Write(float progress, Renderer renderer, MaterialPropertyBlock block)
    {
        // The colour's switch rules the gradient as well: a gradient that is on replaces the plain
        // colour, but only while baseColorColor_ is on too.
        if (baseColorColor_.State)
            block.SetColor(baseColorID, baseColorGradient_.State ? baseColorGradient_.Value.Evaluate(progress).Linear : baseColorColor_.Value);
        // A value that is off is not written, so the block keeps what it held for it.
        if (disslutionCurve_.State)
            block.SetFloat(disslutionID, Read(disslutionCurve_, progress));
        if (parallaxColorAreaCurve_.State)
            block.SetFloat(parallaxColorAreaID, Read(parallaxColorAreaCurve_, progress));
    }
}

public sealed class NprMatTrack : TrackAssetEx<NprMatBehaviour>;

public sealed class NprMatClip : PlayableAssetEx<NprMatBehaviour>;

/// <summary>One switch rules both values, and the second one builds upon what the renderer has, not its material.</summary>
[Serializable]
public sealed class NprMatBehaviour : RendererMatBehaviour
{
    static readonly int disslutionValueID = Shader.PropertyId("_DisslutionValue"), disslutionParmsID = Shader.PropertyId("_DisslutionParms");

    public ExposedReference<MeshRenderer> RenderReference;
    public EffectParameter<KeyframeCurve> disslutinoCurve_ = Curve(), disslutionParms_ = Curve();

    private protected override Renderer? Resolve(TimelineDirector director) => RenderReference.Resolve(director);

    private protected override void Write(float progress, Renderer renderer, MaterialPropertyBlock block)
    {
        if (!disslutinoCurve_.State)
            return;
        block.SetFloat(disslutionValueID, Read(disslutinoCurve_, progress));
        // Only Y changes; the other parts are those already in the block. While disslutionParms_
        // is off its Value is the default curve, the straight line from 0 to 1, so Y is written
        // all the same.
        block.SetVector(disslutionParmsID, block.GetVector(disslutionParmsID) with { Y = Read(disslutionParms_, progress) });
    }
}

public sealed class BreakMatTrack : TrackAssetEx<BreakMatBehaviourk>;

public sealed class BreakMatClip : PlayableAssetEx<BreakMatBehaviourk>;

[Serializable]
public sealed class BreakMatBehaviourk : RendererMatBehaviour
{
    static readonly int aniIndexID = Shader.PropertyId("_AniIndex"), breakParmsID = Shader.PropertyId("_BreakParms");

    public ExposedReference<MeshRenderer> RenderReference;
    public EffectParameter<KeyframeCurve> aniCurve_ = Curve();
    /// <summary>
    /// While they are off, these defaults do not reach the shader: Write takes the material's own
    /// part instead.
    /// </summary>
    public EffectParameter<float> strength_ = new(10, 10, false), rotate_ = new(30, 30, false);
    public EffectParameter<KeyframeCurve> posCurveX_ = Curve(KeyframeCurve.Constant(0, 1, 0.5f)), posCurveY_ = Curve(KeyframeCurve.Constant(0, 1, 0.5f));

    /// <summary>
    /// This also lifts the base's check for the invisible layer, so the values go on being written
    /// while nobody sees the renderer.
    /// </summary>
    private protected override bool NeedsViewer => false;

    private protected override Renderer? Resolve(TimelineDirector director) => RenderReference.Resolve(director);

    private protected override void Write(float progress, Renderer renderer, MaterialPropertyBlock block)
    {
        // A reference can be there and still test false, so both are asked before the material is
        // read.
        if (renderer.SharedMaterial is not { } material || !material)
            return;
        if (aniCurve_.State && material.Has(aniIndexID))
            block.SetFloat(aniIndexID, Read(aniCurve_, progress));
        if (!material.Has(breakParmsID) || !(strength_.State || rotate_.State || posCurveX_.State || posCurveY_.State))
            return;
        // The vector can only be set whole, so parts that are off are filled from the material.
        // With only strength_ on at 12 and a material that has (10, 30, 0.5, 0.5), the result is
        // (12, 30, 0.5, 0.5).
        var own = material.GetVector(breakParmsID);
        block.SetVector(breakParmsID, new(strength_.State ? strength_.Value : own.X, rotate_.State ? rotate_.Value : own.Y,
            posCurveX_.State ? Read(posCurveX_, progress) : own.Z, posCurveY_.State ? Read(posCurveY_, progress) : own.W));
    }
}
