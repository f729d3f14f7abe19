using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>How far the entity is from being broken has changed.</summary>
[RegisterMessageBroker]
public readonly record struct OnUnBreakChangeEvent(ZEntity? Target);
