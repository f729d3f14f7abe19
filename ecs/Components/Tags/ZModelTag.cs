namespace Orvex.ZGame;

/// <summary>Marks models.</summary>
public struct ZModelTag;
