namespace VeltEngine;

/// <summary>How many bones a vertex follows at most; <see cref="Auto"/> for all that it is bound to.</summary>
public enum SkinQuality { Auto = 0, OneBone = 1, TwoBones = 2, FourBones = 4 }
