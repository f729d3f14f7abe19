namespace VeltEngine.Timeline;

/// <summary>Holds other tracks together and plays nothing itself.</summary>
public sealed class GroupTrack : TrackAsset;
