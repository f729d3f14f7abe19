using Orvex.Utility;
using Sonvex;
using VeltEngine;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace ZOrvex.Audio;

/// <summary>Tells the sounds of an object who comes into its triggers and who leaves them.</summary>
public sealed class ZAdareTriggerBride : VeltBehaviour, ITriggerEnterListener, ITriggerExitListener
{
    public void OnZTriggerEnter(Collider collider)
    {
        if (VisitorOf(collider) is { } visitor)
            GetComponent<TriggerEnter>()?.Callback?.Invoke(visitor);
    }

    public void OnZTriggerExit(Collider collider)
    {
        // The player's own gives way to that of his mount, and the other way round.
        if (collider.Enabled && VisitorOf(collider) is { } visitor)
            GetComponent<TriggerExit>()?.Callback?.Invoke(visitor);
    }

    /// <summary>Only bodies that are steered count.</summary>
    static Scenode? VisitorOf(Collider collider) =>
        PhysxExt.GetTransform(collider) is { } body && body.Scenode.Layer == ZLayerUtils.LAYER_CONTROLLER ? body.Scenode : null;
}
