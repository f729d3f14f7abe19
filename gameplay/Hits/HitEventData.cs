using Zproto;

namespace Orvex.ZGame;

/// <summary>A blow of an entity has struck somebody. The records are good only while the event is told.</summary>
/// <param name="OwnerUuid">of the use of the skill or the bullet</param>
public readonly record struct HitEventData(int OwnerUuid, EDamageSource Source, HitData HitData, RepeatedField<ClientHitInfo> HitInfos);
