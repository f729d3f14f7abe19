using Zproto;

namespace VexorServer.Fights;

/// <summary>What one hit does.</summary>
/// <param name="Guard">how much it takes from a boss's guard</param>
/// <param name="Buffs">which buffs it brings, with their layers</param>
/// <param name="Reaction">how the one who is struck reacts; null for not at all</param>
sealed record BlowRule(long Id, int Damage, int Guard, EDamageProperty Property, (int Buff, int Layers)[] Buffs, Reaction? Reaction);
