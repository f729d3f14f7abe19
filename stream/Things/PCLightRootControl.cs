/*
 * Shows its lights and objects at shader quality EHigh and hides them at any other, listening to
 * QualityListeners.SceneDetail only while enabled.
 */
using Orvex.Utility.Quality;
using VeltEngine;

namespace Orvex.Scene;

/// <summary>Lights and things that only the higher grades can afford.</summary>
public sealed class PCLightRootControl : VeltBehaviour
{
    public Light?[] LightingComponents = [];
    public Scenode?[] Objects = [];

    protected override void OnEnable() => QualityListeners.SceneDetail += Follow;
    protected override void OnDisable() => QualityListeners.SceneDetail -= Follow;

    public void Switch(bool visible)
    {
        // Switches the whole object of the light, so whatever else sits on it goes on and off too.
        foreach (var light in LightingComponents)
            if (light)
                light!.Scenode.SetActive(visible);
        foreach (var thing in Objects)
            if (thing)
                thing!.SetActive(visible);
    }

    void Follow(QualitySceneDetail detail) => Switch(detail.shaderQuality == EShaderQuality.EHigh);
}
