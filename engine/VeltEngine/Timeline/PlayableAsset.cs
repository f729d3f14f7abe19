namespace VeltEngine.Timeline;

/// <summary>What a clip is about, as it is stored.</summary>
public abstract class PlayableAsset : DataAsset
{
    /// <param name="owner">has the director</param>
    public abstract PlayableBehaviour CreatePlayable(Scenode owner);
}
