using DAraz.Pool;

namespace Orvex.Streaming;

/// <summary>A streamed object that needs an object of the engine. It comes and goes many times while its scene is there.</summary>
public abstract class BaseEntity : IObjPooled
{
    public uint Uuid;
    public int Layer = EntityManager.LAYER_DEFAULT;
    public EEntityStatus Mask;

    public abstract void Load(int template);
    public abstract void Unload();

    /// <summary>Hidden objects stand on a layer that no camera draws.</summary>
    public virtual void OnCull(bool visible)
    {
        var layer = visible ? EntityManager.LAYER_DEFAULT : EntityManager.LAYER_CULL;
        if (Layer == layer)
            return;
        Layer = layer;
        Mask |= EEntityStatus.ELayerChanged;
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        Unload();
        (Mask, Layer) = (EEntityStatus.ENone, EntityManager.LAYER_DEFAULT);
    }

    public abstract void Recycle();
}
