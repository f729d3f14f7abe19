using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>Parts of a body have lost or won health. The list is good only during the call.</summary>
[RegisterMessageBroker]
public readonly record struct OnPartChangeEvent(ZEntity Target, IReadOnlyList<DamagedBodyPartInfo> DamagedParts);
