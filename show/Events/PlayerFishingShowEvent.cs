namespace Orvex.ZGame;

/// <summary>A stage of fishing ends.</summary>
public readonly record struct PlayerFishingShowEvent(int FishingStage);
