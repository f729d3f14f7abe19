/*
 * Message without data, published by PlayerCtrlFishing.OnExit, on which FishingService shows
 * everybody again.
 */
using Orvex.ZGame.DI;

namespace Orvex.ZGame;

[RegisterMessageBroker]
public readonly record struct PlayerExitFishingState;
