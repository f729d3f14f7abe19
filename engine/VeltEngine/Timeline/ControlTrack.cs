namespace VeltEngine.Timeline;

/// <summary>Lets objects appear, and leads the timelines and particles on them by its own time.</summary>
public sealed class ControlTrack : TrackAsset;
