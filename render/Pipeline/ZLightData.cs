namespace Halvor.Rendering;

/// <summary>The lights that a camera sees.</summary>
public struct ZLightData
{
    /// <summary>-1 when there is none.</summary>
    public int mainLightIndex;
    public int additionalLightsCount, maxPerObjectAdditionalLightsCount;
    public IReadOnlyList<VisibleLight> visibleLights;
    public bool supportsMixedLighting;

    public readonly VisibleLight? MainLight => mainLightIndex < 0 ? null : visibleLights[mainLightIndex];
}
