using Orvex.Utility;

namespace Orvex.ZUi;

/// <summary>An object of the stage that scripts show, hide and move, with all below it.</summary>
public class ZUnrealSceneGoBase : ZUnrealSceneMoving
{
    public virtual void SetModelVisible(bool visible) =>
        ZLayerUtils.SetLayerRecursive(Transform, visible ? ZLayerUtils.LAYER_UNREALSCENE : ZLayerUtils.LAYER_INVISIBLE, false);
}
