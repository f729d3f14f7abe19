/*
 * Lets a clip steer the wind through two managers, one for speed and response, the other for the
 * grass. Remember copies the four present values and returns the action that writes them back;
 * Change writes the clip's own.
 */
using Halvor.Rendering;
using Magic;
using Action = System.Action;

namespace Cutscene;

public sealed class WindTrack : TrackAssetEx<WindBehaviour>;
public sealed class WindClip : PlayableAssetEx<WindBehaviour>;

/// <summary>Makes the wind, whatever the weather is.</summary>
[Serializable]
public sealed class WindBehaviour : ChangeBehaviour
{
    /// <summary>Of the wind in the trees, and the seconds that it takes to come and to turn.</summary>
    public float Speed = 0.1f, ResponseStrength = 14, ResponseDirection = 14;

    /// <summary>Of the wind over grass.</summary>
    public float WindIntensity;

    /// <summary>
    /// Both managers must be there, since Remember uses both unchecked; one stands for the pair.
    /// </summary>
    private protected override object? Changed => WindManager.instance is not null ? ZWindManager.instance : null;

    private protected override Action Remember()
    {
        var (trees, grass) = (ZWindManager.instance!, WindManager.instance!);
        var (speed, strength, direction, intensity) = (trees.Speed, trees.ResponseStrength, trees.ResponseDirection, grass.windIntensity);
        return () => Set(trees, grass, false, speed, strength, direction, intensity);
    }

    private protected override void Change()
    {
        if (ZWindManager.instance is { } trees && WindManager.instance is { } grass)
            Set(trees, grass, true, Speed, ResponseStrength, ResponseDirection, WindIntensity);
    }

    static void Set(ZWindManager trees, WindManager grass, bool isPlayed, float speed, float strength, float direction, float intensity)
    {
        // Both flags turn with the values: true with the clip's, false with the remembered ones.
        trees.isCutScene = grass.isCutScene = isPlayed;
        (trees.Speed, trees.ResponseStrength, trees.ResponseDirection, grass.windIntensity) = (speed, strength, direction, intensity);
    }
}
