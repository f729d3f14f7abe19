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

    /// <summary>What is refused leaves the key that waits.</summary>
    /// <param name="cacheTime">seconds; below 0 for no limit</param>
    public void TrySetCachedKey(ECachedInputKeyType keyType, int cacheParam, float cacheTime)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        if (inputCacheDict_.TryGetValue(player.StateMachine.CurrentState, out var cache))
        {
            cache.Host = player;
            if (cache.CanCacheKey(keyType, cacheParam))
            {
                ClearCachedKey();
                currInputCacheType_ = cache;
                cache.PushCache(keyType, cacheParam);
            }
        }
        // Let go, it waits no longer than others, wherever that was.
        if (currInputCacheType_?.Cache == new CachedInputKey(keyType, cacheParam))
            (duration_, maxCacheTime_) = (0, cacheTime);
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
