using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The player has struck somebody, by what this client sees.</summary>
[RegisterMessageBroker]
public readonly record struct OnClientBeHitEvent(ZEntity Target, ClientHitInfo HitInfo);
