using DAraz;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace QJX.TimeLine;

/// <summary>Animates shader values of one renderer. The material stays as it is; the values lie on the renderer, until the timeline ends.</summary>
[Serializable]
public abstract class QJXPlayableBehaviour : TrackedBehaviour
{
    static readonly Vector4 WholeTexture = new(1, 1, 0, 0);

    bool wasHidden_ = true;

    private protected Renderer? renderer_;

    /// <summary>A part of the material that the clip builds upon; a whole texture where it says nothing.</summary>
    private protected Vector4 Shared(int id) => renderer_!.SharedMaterial is { } material && material && material.Has(id) ? material.GetVector(id) : WholeTexture;

    private protected abstract void OnUpdate(float currentTime, float duration, MaterialPropertyBlock block);

    private protected sealed override void Init(object? playerData)
    {
        renderer_ = Find<Renderer>(playerData);
        if (playerData != null && renderer_ == null)
            ZDebug.LogError("{0} -> 没有绑定渲染器", Owner?.Name);
    }

    /// <summary>What shows again has to be right in its first picture, so it is not left to what cameras saw before.</summary>
    private protected sealed override bool CanUpdate()
    {
        if (renderer_ is not { } renderer || !renderer || !renderer.Enabled || renderer.Scenode.Layer == ZLayerUtils.LAYER_INVISIBLE)
        {
            wasHidden_ = true;
            return false;
        }
        if (!wasHidden_ && !renderer.IsVisible)
            return false;
        wasHidden_ = false;
        return true;
    }

    private protected sealed override void OnUpdate(float currentTime, float deltaTime, float duration)
    {
        var block = ZMaterialPropertyBlock.Rent();
        renderer_!.GetPropertyBlock(block.Mpb);
        OnUpdate(currentTime, duration, block.Mpb);
        renderer_.SetPropertyBlock(block.Mpb);
        ZMaterialPropertyBlock.Return(ref block!);
    }

    private protected sealed override void Clear()
    {
        if (renderer_ is { } renderer && renderer)
            renderer.SetPropertyBlock(null);
        (renderer_, wasHidden_) = (null, true);
    }
}
