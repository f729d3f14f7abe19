/*
 * Enrols a window's mesh, material and placement with the shadow cast pass while the object is
 * enabled, and withdraws the same record when it is disabled.
 */
namespace Halvor.Rendering;

/// <summary>Belongs to a window of a home, whose own shadow would darken the room.</summary>
public sealed class ZHomeShadowProxy : VeltBehaviour
{
    const string FramePass = "ShadowCasterWindow";

    HomeWindowRenderer? windowRenderer;

    protected override void OnEnable()
    {
        if (ZShadowCastPass.Instance is not { } pass || GetComponent<MeshFilter>()?.SharedMesh is not { } mesh || GetComponent<MeshRenderer>()?.SharedMaterial is not { } material)
            return;
        // A material without the pass gives a negative index and leaves windowRenderer null. The
        // matrix is read here once and not followed afterwards.
        if (material.FindPass(FramePass) is >= 0 and var index)
            pass.AddHomeWindow(windowRenderer = new(mesh, material, Transform.LocalToWorld, index));
    }

    protected override void OnDisable()
    {
        if (windowRenderer is { } window)
            ZShadowCastPass.Instance?.RemoveHomeWindow(window);
        windowRenderer = null;
    }
}
