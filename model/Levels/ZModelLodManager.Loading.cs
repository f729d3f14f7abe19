using Orvex.Core;

namespace Orvex.ZGame;

// Crowds neither load nor change their levels all in one frame.
partial class ZModelLodManager
{
    const int MIN_LOAD_COUNT_PER_FRAME_ = 1, ManyLoaded = 20, WhileSwitching = 10, Spread = 8419, Newcomer = 200_000;

    /// <summary>Seconds. A longer frame counts as several: else people pass by before they are seen where few pictures are drawn.</summary>
    const float UsualFrame = 1 / 30f;
    const int MostFrames = 8;

    readonly List<long> waitForLoadList_ = new(256);
    readonly HashSet<long> loadingSet_ = new(127), loadedSet_ = new(127);
    int switchLodCountPerFrame_;

    public int LoadModelCountPerFrame { get; set; } = 2;

    /// <returns>false for a model that does not have to wait</returns>
    public bool AddWaitForLoad(long uuid)
    {
        if (uuid < 1)
            return false;
        loadingSet_.Remove(uuid);
        if (!waitForLoadList_.Contains(uuid))
            waitForLoadList_.Add(uuid);
        return true;
    }

    public void RemoveWaitForLoad(long uuid)
    {
        if (uuid < 1)
            return;
        waitForLoadList_.Remove(uuid);
        loadingSet_.Remove(uuid);
    }

    public bool IsWaitingForLoad(long uuid) => uuid != 0 && waitForLoadList_.Contains(uuid);

    public void AddLoadedModel(long uuid) => loadedSet_.Add(uuid);

    public void RemoveLoadedModel(long uuid) => loadedSet_.Remove(uuid);

    /// <summary>One model a frame, but any number while a scene loads.</summary>
    public bool CanSwitchLod() => StageMgr.Instance.IsLoading || switchLodCountPerFrame_ < 1;

    public void MarkSwitchLod()
    {
        if (!StageMgr.Instance.IsLoading)
            switchLodCountPerFrame_++;
    }

    void updateWaitForLoad(float deltaTime)
    {
        switchLodCountPerFrame_ = 0;
        if (waitForLoadList_.Count == 0)
            return;
        var frames = Math.Clamp((int)(deltaTime / UsualFrame), 1, MostFrames);
        var cap = (loadedSet_.Count < ManyLoaded ? LoadModelCountPerFrame : MIN_LOAD_COUNT_PER_FRAME_) * frames * (GlobalParameters.IsSwitching ? WhileSwitching : 1);
        if (loadingSet_.Count >= cap)
            return;
        // Newcomers first, and else in no order that could be noticed.
        waitForLoadList_.Sort(static (a, b) => TurnOf(b).CompareTo(TurnOf(a)));
        var admitted = 0;
        while (admitted < waitForLoadList_.Count)
        {
            loadingSet_.Add(waitForLoadList_[admitted++]);
            if (loadingSet_.Count == LoadModelCountPerFrame * frames)
                break;
        }
        waitForLoadList_.RemoveRange(0, admitted);
    }

    static long TurnOf(long uuid) => uuid % Spread + (ZEntityMgr.Instance.IsFirstAppearEntity(uuid) ? Newcomer : 0);
}
