using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>A stage of fishing ends.</summary>
[RegisterMessageBroker]
public readonly record struct PlayerFishingShowEvent(int FishingStage);
