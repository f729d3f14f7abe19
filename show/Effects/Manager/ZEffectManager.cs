using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>Keeps all effects that play, and decides how much of each may show.</summary>
public sealed partial class ZEffectManager : ZSingleton<ZEffectManager>, ILifecycle, IUpdate, ISceneLifecycle, ILateUpdate, IInitAsync, IEffectManager, ILoginLogout, IEffectSwitches
{
    static long incUuid_;

    ZDictionary<long, ZEffect>? effectDict_;
    // What callbacks add or take away must not disturb a walk, so it goes over these.
    ZList<long>? walkingList_, destroyingList_;

    public ZDictionary<long, ZEffect>? EffectDict => effectDict_;

    /// <summary>While it is off nothing is added, and all that is there stands still.</summary>
    public bool IsEnabled { get; set; } = true;
    public bool UseAsyncLoad { get; set; } = true;
    public bool EffectCountMonitor { get; set; }
    public Scenode? EffectRoot { get; set; }

    /// <summary>Rises with each scene that was entered: what went on through the change has lost its effects.</summary>
    public int SceneCount { get; private set; }

    /// <summary>Effects stand on their own in the scene.</summary>
    public Transform? EffectRootTans => null;

    public void Init()
    {
        IsEnabled = UseAsyncLoad = true;
        effectDict_ = ZDictionary<long, ZEffect>.Rent(8, true);
        walkingList_ = ZList<long>.Rent(64);
        destroyingList_ = ZList<long>.Rent(8);
        InitBudget();
        EffectBinder_Runtime.RegisterHooks();
    }

    public void UnInit()
    {
        ZDictionary<long, ZEffect>.Return(ref effectDict_);
        ZList<long>.Return(ref walkingList_);
        ZList<long>.Return(ref destroyingList_);
        UnInitBudget();
        DropAssetConfig();
    }

    public void Update(float deltaTime)
    {
        if (!IsEnabled)
            return;
        foreach (var uid in Walk())
            if (effectDict_!.TryGetValue(uid, out var effect) && (!Try(effect, deltaTime, static (e, delta) => e.Update(delta)) || effect.NeedDestroyed))
                destroyingList_!.Add(uid);
        for (var i = 0; i < destroyingList_!.Count; i++)
            RemoveEffect(destroyingList_[i]);
        destroyingList_.Clear();
        UpdateGrades();
        softEdges_.Update(effectDict_!.Count > 0);
    }

    public void LateUpdate(float deltaTime)
    {
        if (!IsEnabled)
            return;
        foreach (var uid in Walk())
            if (effectDict_!.TryGetValue(uid, out var effect))
                Try(effect, deltaTime, static (e, delta) => e.LateUpdate(delta));
    }

    public void OnLeaveScene()
    {
        destroyingList_!.Clear();
        effectDict_!.Clear();
        ClearBudget();
        ParticleSystem.TrimMemory();
    }

    public void OnClientEnterScene(int sceneId) { }
    public void OnEnterScene(int sceneId) { }
    public void OnAfterEnterScene(int sceneId) => SceneCount++;
    public void OnEndSwitchScene() { }
    public void OnLogin() => ImportEffectLimitGradeConf();
    public void OnLogout() { }

    /// <summary>Numbers begin again at 1 after the last.</summary>
    public long GenEffectUuid() => incUuid_ = incUuid_ == long.MaxValue ? 1 : incUuid_ + 1;

    ReadOnlySpan<long> Walk()
    {
        walkingList_!.Clear();
        foreach (var (uid, _) in effectDict_!)
            walkingList_.Add(uid);
        return walkingList_.RawData.AsSpan(0, walkingList_.Count);
    }

    /// <summary>One that fails ends, and the others go on.</summary>
    static bool Try(ZEffect effect, float deltaTime, Action<ZEffect, float> step)
    {
        try
        {
            step(effect, deltaTime);
            return true;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
            effect.Fail();
            return false;
        }
    }
}
