/*
 * Lowers a material value step by step from InitValue to EndValue while the state is EWaterToIce.
 * SetState starts the run, Update moves it on, and the Release of the base class writes InitValue
 * back to the renderers.
 */
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>Water that freezes.</summary>
public sealed class EffectWaterToIce : EffectScriptBase
{
    /// <summary>A step was once a frame, of which there were so many a second.</summary>
    const float StepsPerSecond = 30;

    static readonly int MaterialChange = Shader.PropertyId("_MaterialChange");

    float curValue_ = 1;
    public float InitValue = 1, EndValue, DeltaValue = 0.02f;
    public List<Renderer> RendererList = [];

    public override void SetState(EEffectChangeState state, double beginTime)
    {
        base.SetState(state, beginTime);
        curValue_ = InitValue;
    }

    public override void OnRelease() => Write(InitValue);

    protected override void Update()
    {
        // Nothing moves while the effect is on the invisible layer; it goes on from the same value
        // later.
        if (State != EEffectChangeState.EWaterToIce || Scenode.Layer == ZLayerUtils.LAYER_INVISIBLE || Mathf.Approximately(curValue_, EndValue))
            return;
        // With the defaults it falls by 0.02 * 30 = 0.6 a second, from 1 to 0 in about 1.7
        // seconds. Max stops it at EndValue, so that must lie below InitValue.
        curValue_ = MathF.Max(curValue_ - DeltaValue * StepsPerSecond * Time.DeltaTime, EndValue);
        Write(curValue_);
    }

    void Write(float value)
    {
        var block = ZMaterialPropertyBlock.Rent();
        foreach (var renderer in RendererList)
            if (renderer)
            {
                // Read first, so that other values in the renderer's block survive.
                renderer.GetPropertyBlock(block.Mpb);
                block.Mpb.SetFloat(MaterialChange, value);
                renderer.SetPropertyBlock(block.Mpb);
            }
        ZMaterialPropertyBlock.Return(ref block!);
    }
}
