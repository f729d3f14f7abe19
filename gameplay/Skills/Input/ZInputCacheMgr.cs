using Zproto;

namespace Orvex.ZGame;

/// <summary>Remembers a key that comes too early: as long as it is held, and for a moment after.</summary>
public sealed class ZInputCacheMgr
{
    readonly Dictionary<EActorState, InputCacheBase> inputCacheDict_ = new()
    {
        [EActorState.ActorStateSkill] = new SkillInputCache(),
        [EActorState.ActorStateRush] = new RushInputCache(),
        [EActorState.ActorStateStiff] = new StiffInputCache(),
    };
    InputCacheBase? currInputCacheType_;
    float duration_;
    float maxCacheTime_;

    /// <param name="cacheTime">seconds; below 0 for no limit</param>
    public void TrySetCachedKey(ECachedInputKeyType keyType, int cacheParam, float cacheTime)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player || !inputCacheDict_.TryGetValue(player.StateMachine.CurrentState, out var cache))
            return;
        currInputCacheType_?.ClearCache();
        currInputCacheType_ = cache;
        cache.Host = player;
        if (!cache.CanCacheKey(keyType, cacheParam))
            return;
        (duration_, maxCacheTime_) = (0, cacheTime);
        cache.PushCache(keyType, cacheParam);
    }

    public void ClearCachedKey() => currInputCacheType_?.ClearCache();

    public void Update(float deltaTime)
    {
        if (currInputCacheType_ is not { } cache)
            return;
        if (maxCacheTime_ >= 0)
            duration_ += deltaTime;
        if (!cache.TryPopCache() && !(maxCacheTime_ >= 0 && duration_ > maxCacheTime_))
            return;
        ClearCachedKey();
        (duration_, currInputCacheType_) = (0, null);
    }

    public void UnInit()
    {
        ClearCachedKey();
        currInputCacheType_ = null;
    }
}
