using Orvex.ZGame.DI;

namespace Orvex.ZGame.Home;

/// <param name="GroupId">of a group that is chosen or left with this piece; otherwise 0</param>
[RegisterMessageBroker]
public readonly record struct EntitySelectEvent(long Uuid, bool IsSelect, long GroupId);
