using Orvex.ZGame.DI;

namespace Orvex.ZInput;

/// <summary>The player does something else than what an interaction holds the character to.</summary>
[RegisterMessageBroker]
public readonly record struct EndInteractionActionEvent;
