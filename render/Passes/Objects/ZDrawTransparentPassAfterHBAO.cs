/*
 * Configures only while ZHbaoRenderPass is active, the same test under which ZDrawTransparentPass
 * keeps Effect out of its list.
 */
namespace Halvor.Rendering;

/// <summary>Effects, while corners are darkened.</summary>
public sealed class ZDrawTransparentPassAfterHBAO : ZDrawObjectsPassSingleton<ZDrawTransparentPassAfterHBAO>
{
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => ZHbaoRenderPass.IsRuntimeActive;
}
