namespace VeltEngine;

/// <summary>How a video covers its target. Except for the last one it keeps its proportions and lies in the middle.</summary>
public enum VideoAspect { None = 0, FitVertically = 1, FitHorizontally = 2, FitInside = 3, FitOutside = 4, Stretch = 5 }
