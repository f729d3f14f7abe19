namespace Orvex.ZGame;

/// <summary>Marks entities that can fade away.</summary>
public struct DisappearComp;
