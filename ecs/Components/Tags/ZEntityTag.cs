namespace Orvex.ZGame;

/// <summary>Marks entities, as against models and shows.</summary>
public struct ZEntityTag;
