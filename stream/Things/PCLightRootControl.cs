using Orvex.Utility.Quality;
using VeltEngine;

namespace Orvex.Scene;

/// <summary>Lights and things that phones cannot afford.</summary>
public sealed class PCLightRootControl : VeltBehaviour
{
    public Light?[] LightingComponents = [];
    public Scenode?[] Objects = [];

    protected override void Awake() => Switch(QualityGradeSetting.CurrentPlatform == EQualityPlatform.Standalone);

    public void Switch(bool visible)
    {
        foreach (var light in LightingComponents)
            if (light)
                light!.Scenode.SetActive(visible);
        foreach (var thing in Objects)
            if (thing)
                thing!.SetActive(visible && QualityGradeSetting.CurrentPlatform == EQualityPlatform.Standalone);
    }
}
