using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>Another number of characters hangs on the entity's ride.</summary>
[RegisterMessageBroker]
public readonly record struct OnMagneticUserCntEvent(ZEntity Target);
