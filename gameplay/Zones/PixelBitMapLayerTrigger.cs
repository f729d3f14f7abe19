/*
 * Fires PixelBitMapLayerChanged when the player's controller enters or leaves the volume. Both
 * physics callbacks pass through Cross, which filters them, to Tell, which notes the side in
 * isInside and sends the event.
 */
using Orvex.Utility;
using VeltEngine;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace Orvex.ZGame;

/// <summary>Has another map of what the ground is in force while the player is inside.</summary>
public sealed class PixelBitMapLayerTrigger : AuthoredTrigger, ITriggerEnterListener, ITriggerExitListener
{
    [SerializeField] int layerIndex_ = 0;
    [SerializeField] PixelMapType layerType_ = default;

    bool isInside;

    public void OnZTriggerEnter(Collider other) => Cross(other, true);

    public void OnZTriggerExit(Collider other) => Cross(other, false);

    protected override void OnDestroy()
    {
        // Destroyed with the player inside, it announces the leave itself, so that the enter
        // doesn't stay unanswered.
        if (isInside)
            Tell(false);
    }

    void Cross(Collider other, bool isEnter)
    {
        // Comparing with isInside drops repeats, so enter and leave take turns.
        if (PhysxExt.GetLayer(other) == ZLayerUtils.LAYER_CONTROLLER && isEnter != isInside
            && ZColliderMgr.Instance.TryGetUuidByCollider(other, out var uuid) && uuid == ZEntityMgr.Instance.PlayerUuid)
            Tell(isEnter);
    }

    void Tell(bool isEnter)
    {
        isInside = isEnter;
        ZWorld.Instance.FireWorldEvent(EEventLocalType.PixelBitMapLayerChanged, isEnter, layerIndex_, layerType_);
    }
}
