namespace Orvex.ZGame;

/// <summary>Marks the characters of other players.</summary>
public struct CharEntityTag;
