using Orvex.Utility;
using VeltEngine;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace Orvex.ZGame;

/// <summary>Shows an object while a controlled character is in the trigger of this one.</summary>
public sealed class ZBlockTrigger : VeltBehaviour, ITriggerEnterListener, ITriggerExitListener
{
    public Scenode? targetObj;

    public void OnZTriggerEnter(Collider collider) => SetTrigger(collider, true);
    public void OnZTriggerExit(Collider collider) => SetTrigger(collider, false);

    void SetTrigger(Collider collider, bool flag)
    {
        if (targetObj && PhysxExt.GetTransform(collider)?.Scenode.Layer == ZLayerUtils.LAYER_CONTROLLER)
            targetObj!.SetActive(flag);
    }
}
