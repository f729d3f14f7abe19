using DAraz;

namespace Orvex.ZGame;

/// <summary>A sound that a body is asked to make.</summary>
public readonly record struct AudioEventData(
    ulong Uuid, string EventPath, bool IsLoop, bool IsBeHit, bool IsHurtFromPlayer, long AttackerUuid, bool IsNeedLimit, float LimitTime, int LimitCount)
{
    static readonly ZUniqueIdGenerator uuidGenerator_ = new(1);

    /// <param name="isLoop">It sounds until it is stopped by its id.</param>
    public static AudioEventData Get(string eventPath, bool isLoop) => Get(eventPath, isLoop, false, false, 0, false, 0, 0);

    /// <param name="limitTime">Seconds in which an attacker is heard no more than <paramref name="limitCount"/> times.</param>
    public static AudioEventData Get(string eventPath, bool isLoop, bool isBeHit, bool isHurtFromPlayer, long attackerUuid, bool isNeedLimit, float limitTime, int limitCount) =>
        new(uuidGenerator_.GenerateId(), eventPath, isLoop, isBeHit, isHurtFromPlayer, attackerUuid, isNeedLimit, limitTime, limitCount);
}
