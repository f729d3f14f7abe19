using Orvex.ZUi;

namespace Orvex.ZGame;

/// <summary>Ends effects in views when their time is up, also while the game stands still.</summary>
public sealed class ZUiEffectMgr : ZSingleton<ZUiEffectMgr>, ILifecycle, IUpdate
{
    readonly Dictionary<ZUIEffect, float> effCompDict_ = [];
    readonly List<ZUIEffect> destroyingList_ = [];

    public void Init() { }

    public void UnInit() => effCompDict_.Clear();

    /// <param name="effParent">has a <see cref="ZUIEffect"/></param>
    /// <param name="time">in seconds; a second call for the same place sets it anew</param>
    public void AddEffect(string path, Transform effParent, Vector3 pos, float time)
    {
        if (effParent.GetComponent<ZUIEffect>() is not { } effect)
        {
            ZDebug.LogError("effParent must addcomponent ZUIEffect");
            return;
        }
        if (time <= 0)
            return;
        effect.CreatEFFGO(path, pos);
        effCompDict_[effect] = Time.RealtimeSinceStartup + time;
    }

    public void Update(float deltaTime)
    {
        foreach (var (effect, end) in effCompDict_)
            if (!effect || Time.RealtimeSinceStartup > end)
                destroyingList_.Add(effect);
        foreach (var effect in destroyingList_)
        {
            effCompDict_.Remove(effect);
            if (effect)
                effect.ReleseEffGo();
        }
        destroyingList_.Clear();
    }
}
