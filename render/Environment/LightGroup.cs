/*
 * Switches a group of lamps and scales their brightness, always from the intensities stored at the
 * first change.
 */
namespace Halvor.Rendering;

/// <summary>Lamps that are switched together.</summary>
[Serializable]
public sealed class LightGroup
{
    public Transform? LightRoot;
    public Light?[] MultiLights = [];
    /// <summary>
    /// Below any real share, so the first call of Shine is not mistaken for a repeat.
    /// </summary>
    float weight = -1;
    float[]? intensities;

    /// <param name="share">Of the brightness that the lamps were made with.</param>
    internal void Shine(bool active, float share)
    {
        if (LightRoot is not { } root || MultiLights.Length == 0 || root.Scenode.ActiveSelf == active && weight == share)
            return;
        root.Scenode.SetActive(active);
        weight = share;
        // Stored before the first scaling, so shares do not add up: a lamp of 2 set to 0.5 and
        // then 0.25 ends at 0.5.
        intensities ??= Array.ConvertAll(MultiLights, light => light?.Intensity ?? 0);
        for (var i = 0; i < MultiLights.Length; i++)
            if (MultiLights[i] is { } light)
                light.Intensity = intensities[i] * share;
        MultiLightManager.Instance.IntensityRefresh(MultiLights);
    }
}
