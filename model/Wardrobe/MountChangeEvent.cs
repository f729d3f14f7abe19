using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>A character took a fishing rod or a fish into its hand, or let go of it.</summary>
[RegisterMessageBroker]
public readonly record struct MountChangeEvent(EAttrModelType MountType, MountCompBase MountComp, bool IsLoad);
