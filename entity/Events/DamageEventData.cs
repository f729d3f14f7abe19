using Zproto;

namespace Orvex.ZGame;

/// <param name="HostUuid">who was hit</param>
public readonly record struct DamageEventData(long HostUuid, long AttackerUuid, SyncDamageInfo Damage);
