using Orvex.Utility;
using VeltEngine;
using ZPhysx.Velt;

namespace Orvex.ZGame;

/// <summary>A volume that stands in the scene's own files. Nobody sees it, and everybody gets through.</summary>
public abstract class AuthoredTrigger : VeltBehaviour
{
    protected override void Awake()
    {
        if ((GetComponent<Renderer>() ?? GetComponentInChildren<Renderer>(true)) is { } marker)
            marker.Enabled = false;
        ZLayerUtils.SetLayerRecursive(Transform, ZLayerUtils.LAYER_LOGICTRIGGER, true);
        if (GetComponent<BasicShapeColliderProxy>() is { } shape)
            shape.IsTrigger = true;
    }
}
