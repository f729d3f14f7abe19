using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>The player took another for a target, or gave one up.</summary>
[RegisterMessageBroker]
public readonly record struct OnTargetChangeEvent(long TargetUuid);
