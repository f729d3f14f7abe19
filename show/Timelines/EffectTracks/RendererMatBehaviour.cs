using Magic;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;

namespace QJX.TimeLine;

/// <summary>Animates shader values of a renderer that the clip itself names. When the clip ends the renderer has none of its own any more.</summary>
[Serializable]
public abstract class RendererMatBehaviour : PlayableBehaviourEx
{
    private protected Renderer? meshRenderer_;

    private protected static KeyframeCurve Straight => KeyframeCurve.Linear(0, 0, 1, 1);

    private protected static EffectParameter<KeyframeCurve> Curve() => Curve(Straight);

    private protected static EffectParameter<KeyframeCurve> Curve(KeyframeCurve curve) => new(curve, curve, false);

    private protected static float Read(EffectParameter<KeyframeCurve> curve, float progress) => ClipCurves.Read(curve.Value, progress);

    /// <summary>It rests while no camera sees the renderer.</summary>
    private protected virtual bool NeedsViewer => true;

    private protected abstract Renderer? Resolve(TimelineDirector director);

    private protected abstract void Write(float progress, Renderer renderer, MaterialPropertyBlock block);

    private protected virtual void Begin(Renderer renderer) { }

    private protected virtual void End(Renderer renderer) { }

    protected sealed override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        // It may be played again before it has ended.
        Reset();
        if (!director || Resolve(director!) is not { } renderer || !renderer)
            return;
        meshRenderer_ = renderer;
        Begin(renderer);
        // No camera may have looked at it yet, and its first picture has to be right.
        Update();
    }

    protected sealed override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        if (director && !float.IsNaN(progress) && meshRenderer_ is { } renderer && renderer && (renderer.IsVisible || !NeedsViewer))
            Update();
    }

    protected sealed override void OnBehaviourPauseCallback(Playable p, FrameInfo f) => Reset();

    public sealed override void Release()
    {
        Reset();
        base.Release();
    }

    public void Reset()
    {
        // What it shares with others is given back even if it is gone itself.
        if (meshRenderer_ is { } renderer)
        {
            End(renderer);
            if (renderer)
                renderer.SetPropertyBlock(null);
        }
        meshRenderer_ = null;
    }

    void Update()
    {
        if (NeedsViewer && meshRenderer_!.Scenode.Layer == ZLayerUtils.LAYER_INVISIBLE)
            return;
        var block = ZMaterialPropertyBlock.Rent();
        meshRenderer_!.GetPropertyBlock(block.Mpb);
        Write(progress, meshRenderer_, block.Mpb);
        meshRenderer_.SetPropertyBlock(block.Mpb);
        ZMaterialPropertyBlock.Return(ref block!);
    }
}
