/*
 * Keeps two stored lists for the director: targets by track, and scene objects by key. Lookups go
 * through the lists in order and the first match counts; the setters change a known entry or else
 * add one.
 */
namespace VeltEngine.Timeline;

// What tracks and clips find in the scene. Whatever is destroyed reads as none.
public sealed partial class TimelineDirector
{
    [SerializeField] List<TrackBinding> bindings_ = [];
    [SerializeField] List<NamedReference> references_ = [];

    public VeltObject? GetBinding(TrackAsset t)
    {
        foreach (var binding in bindings_)
            if (binding.Track == t)
                return binding.Target ? binding.Target : null;
        return null;
    }

    public void SetBinding(TrackAsset t, VeltObject? o)
    {
        if (bindings_.Find(binding => binding.Track == t) is { } known)
            known.Target = o;
        else
            bindings_.Add(new() { Track = t, Target = o });
        // A graph that already exists is told too, since the stored entry alone doesn't reach it.
        graph?.Bind(t, o);
    }

    public VeltObject? GetReference(string key, out bool known)
    {
        var entry = references_.Find(reference => reference.Key == key);
        // An entry counts as known even if its target is empty or destroyed; ExposedReference then
        // yields none instead of its default.
        known = entry != null;
        return entry?.Target is { } target && target ? target : null;
    }

    public void SetReference(string key, VeltObject? o)
    {
        if (references_.Find(reference => reference.Key == key) is { } known)
            known.Target = o;
        else
            references_.Add(new() { Key = key, Target = o });
    }

    [Serializable]
    sealed class TrackBinding
    {
        public TrackAsset? Track;
        public VeltObject? Target;
    }

    [Serializable]
    sealed class NamedReference
    {
        public string Key = "";
        public VeltObject? Target;
    }
}
