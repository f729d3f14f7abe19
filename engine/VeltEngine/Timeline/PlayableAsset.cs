namespace VeltEngine.Timeline;

/// <summary>What a clip is about, as it is stored.</summary>
public abstract class PlayableAsset : DataAsset
{
    /// <summary>In seconds; clips are as long as they are made, whatever it says.</summary>
    public virtual double Duration => 5;

    public virtual ClipCaps Caps => ClipCaps.None;

    /// <param name="owner">has the director</param>
    public abstract Playable CreatePlayable(PlayableGraph g, Scenode owner);
}
