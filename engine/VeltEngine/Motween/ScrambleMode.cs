namespace VeltEngine.Motween;

/// <summary>Which characters stand for those of a text that are still to come.</summary>
public enum ScrambleMode { None = 0, All = 1, Uppercase = 2, Lowercase = 3, Numerals = 4, Custom = 5 }
