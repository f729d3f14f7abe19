/*
 * Finds a fog volume in Awake, unless one was assigned, and overrides its two fog colours every
 * frame from gradients over the day.
 */
namespace Halvor.Rendering;

/// <summary>Colours the fog of the volume that it stands on by the time of day.</summary>
public sealed class ZEnvVolumeFogExt : VeltBehaviour
{
    [SerializeField] CustomGradient m_FogColor = new(), m_DistanceFogColor = new();
    [SerializeField] ZPostFogVolume? m_FogVolume;

    protected override void Awake() => FetchFogVolume();

    public void FetchFogVolume()
    {
        // Reads the shared profile, so the colours change for every volume that uses it.
        if (m_FogVolume is null && GetComponent<Volume>()?.SharedProfile is { } profile && profile.TryGet<ZPostFogVolume>(out var found))
            m_FogVolume = found;
    }

    protected override void Update()
    {
        // A missing environment or a negative hour leaves the colours alone. Hour 18 reads the
        // gradients at 0.75.
        if (m_FogVolume is null || FarshoreEnvInterface.instance?.GetCurWeatherTime24() is not (>= 0 and var hour))
            return;
        m_FogVolume.fogInscatteringColor.Override(m_FogColor.Evaluate(hour / 24));
        m_FogVolume.mobileDistanceFogColor.Override(m_DistanceFogColor.Evaluate(hour / 24));
    }
}
