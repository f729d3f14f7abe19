using ZPhysx;
using ZPhysx.Velt;

namespace Halvor.Rendering;

/// <summary>Whether the sun can be seen.</summary>
static class SunView
{
    /// <summary>Ground, a house or a tree stands before it. Without physics nothing does.</summary>
    /// <param name="direction">Where the sun shines to.</param>
    /// <param name="others">Further layers that hide it.</param>
    public static bool IsHidden(Vector3 eye, Vector3 direction, float reach, LayerMask others) =>
        PhysxExt.Raycast(PhysxContext.DefaultScene, eye, direction * -1, ZLayerUtils.LAYER_MASK_DEFAULT | ZLayerUtils.LAYER_MASK_BLOCK | others, reach);
}
