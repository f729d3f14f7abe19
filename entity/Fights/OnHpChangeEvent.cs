using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>What is shown of the entity's health has to be drawn again.</summary>
[RegisterMessageBroker]
public readonly record struct OnHpChangeEvent(ZEntity Target);
