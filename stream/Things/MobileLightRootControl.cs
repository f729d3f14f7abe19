using Orvex.Utility.Quality;
using VeltEngine;

namespace Orvex.Scene;

/// <summary>Lights that only phones need.</summary>
public sealed class MobileLightRootControl : VeltBehaviour
{
    public Scenode?[] LightRoots = [];

    protected override void Awake() => Switch(QualityGradeSetting.CurrentPlatform != EQualityPlatform.Standalone);

    public void Switch(bool visible)
    {
        foreach (var root in LightRoots)
            if (root)
                root!.SetActive(visible);
    }
}
