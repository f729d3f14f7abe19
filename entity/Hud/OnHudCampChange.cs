using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>The entity is on another side than before, as the player sees it.</summary>
[RegisterMessageBroker]
public readonly record struct OnHudCampChange(ZEntity? Target);
