namespace Orvex.ZGame;

/// <summary>A buff that the player no longer has.</summary>
public readonly record struct BuffDeleteData(int BuffUuid, int BuffBaseId);
