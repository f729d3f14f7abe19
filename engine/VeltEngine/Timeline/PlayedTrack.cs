namespace VeltEngine.Timeline;

/// <summary>A track in a graph: its mixer, and a playable for each clip.</summary>
sealed class PlayedTrack(TrackAsset track, PlayableNode mixer)
{
    public readonly TrackAsset Track = track;
    public readonly PlayableNode Mixer = mixer;
    public readonly TimelineClip[] Clips = [.. track.Clips];
    public readonly PlayableNode?[] Nodes = new PlayableNode?[track.Clips.Count];
    public VeltObject? Binding;
}
