using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>The player begins an interaction.</summary>
[RegisterMessageBroker]
public readonly record struct PlayerInteractEvent;
