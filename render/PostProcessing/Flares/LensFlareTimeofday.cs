namespace Halvor.Rendering;

/// <summary>Lets the flares beside it show an hour of its own.</summary>
public sealed class LensFlareTimeofday : VeltBehaviour
{
    [SerializeField] float time_;

    protected override void Awake() => UpdateTime(time_);

    public void UpdateTime(float time)
    {
        time_ = time;
        List<LensFlareSource> sources = [];
        GetComponents(sources);
        foreach (var source in sources)
            (source.customFlareTime, source.flareTime) = (true, time);
    }
}
