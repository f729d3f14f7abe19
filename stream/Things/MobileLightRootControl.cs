/*
 * Shows its LightRoots at any shader quality but EHigh, the reverse of PCLightRootControl. It
 * listens to QualityListeners.SceneDetail only while enabled, so later changes of quality pass it
 * by once it is disabled.
 */
using Orvex.Utility.Quality;
using VeltEngine;

namespace Orvex.Scene;

/// <summary>Few lights that stand for many, on the lower grades.</summary>
public sealed class MobileLightRootControl : VeltBehaviour
{
    public Scenode?[] LightRoots = [];

    protected override void OnEnable() => QualityListeners.SceneDetail += Follow;
    protected override void OnDisable() => QualityListeners.SceneDetail -= Follow;

    public void Switch(bool visible)
    {
        foreach (var root in LightRoots)
            if (root)
                root!.SetActive(visible);
    }

    void Follow(QualitySceneDetail detail) => Switch(detail.shaderQuality != EShaderQuality.EHigh);
}
