namespace VeltEngine.Timeline;

/// <summary>What comes after the end of a timeline: it stays there, begins anew, or is over.</summary>
public enum DirectorWrap { Hold = 0, Loop = 1, None = 2 }
