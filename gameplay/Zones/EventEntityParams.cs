namespace Orvex.ZGame;

/// <summary>An entity, as scripts are told of it.</summary>
public sealed record EventEntityParams(long uuid, int actorType, bool isSummon, int tableUid, long instanceId = 0, int groupId = 0);
