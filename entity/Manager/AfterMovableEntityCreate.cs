using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>A new entity stands at its place.</summary>
[RegisterMessageBroker]
public readonly record struct AfterMovableEntityCreate(ZEntity Entity);
