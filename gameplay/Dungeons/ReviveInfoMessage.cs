using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>The dungeon has told how often one may get up again.</summary>
/// <param name="ReviveMap">by the rows of ReviveTable</param>
[RegisterMessageBroker]
public readonly record struct ReviveInfoMessage(IReadOnlyDictionary<int, int>? ReviveMap);
