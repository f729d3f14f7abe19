using DAraz;
using DAraz.Interface;
using VeltEngine;
using ZMemory;
using ZResource;

namespace Orvex.ZGame;

/// <summary>
/// Knows what the player is doing, and which of it lets something else begin. Some of it has to be ended first, which a handler
/// does.
/// </summary>
public sealed partial class ZStatusSwitchMgr : ZSingleton<ZStatusSwitchMgr>, ILifecycle, IInitAsync, ILoginLogout
{
    const string MapFile = "status_enum.bytes";
    const int Count = (int)EStatusSwitch.ECount;
    const short Refused = -1, AfterHandler = 2;

    /// <summary>By the active status and the one to switch to. Without its file everything is allowed.</summary>
    readonly short[,] checkMap_ = new short[Count, Count];

    /// <summary>In the order in which they began.</summary>
    readonly List<EStatusSwitch> checkStateList_ = new(Count);

    public void Init() { }

    public VeltTask InitAsync()
    {
        using var file = ZResLoader.Instance.ReadToMemory(MapFile);
        if (file == null || file.Memory.Length < Count * Count * sizeof(int))
        {
            ZDebug.LogError("[ZStatusSwitchMgr] init check map failed, path={0}", MapFile);
            return VeltTask.Completed;
        }
        ReadMap(file.Memory.Span);
        return VeltTask.Completed;
    }

    public void UnInit()
    {
        Array.Clear(checkMap_);
        checkStateList_.Clear();
        handlers_.Clear();
        scriptHandlers_.Clear();
    }

    public void OnLogin() => checkStateList_.Clear();
    public void OnLogout() => checkStateList_.Clear();

    /// <summary>A status is active or not: it doesn't count how often it was begun.</summary>
    public void SetStateActive(EStatusSwitch curState, bool active)
    {
        if (!active)
            checkStateList_.Remove(curState);
        else if (IsKnown(curState) && !checkStateList_.Contains(curState))
            checkStateList_.Add(curState);
    }

    public bool IsStateActive(EStatusSwitch curState) => checkStateList_.Contains(curState);

    public bool CheckSwitchEnable(EStatusSwitch toState) => CheckSwitchEnable(toState, out _);

    /// <param name="refuseState">the first active status that does not allow it</param>
    public bool CheckSwitchEnable(EStatusSwitch toState, out EStatusSwitch refuseState)
    {
        refuseState = default;
        if (!IsKnown(toState))
            return false;
        foreach (var active in checkStateList_)
            if (checkMap_[(int)active, (int)toState] == Refused)
            {
                refuseState = active;
                return false;
            }
        return true;
    }

    public bool TrySwitchToState(EStatusSwitch toState) => TrySwitchToState(toState, out _);

    /// <summary>Ends what has to end first, the latest before the earlier ones.</summary>
    public bool TrySwitchToState(EStatusSwitch toState, out EStatusSwitch refuseState)
    {
        if (!CheckSwitchEnable(toState, out refuseState))
            return false;
        // Handlers change what is active, and may switch themselves.
        Span<EStatusSwitch> waiting = stackalloc EStatusSwitch[Count];
        var count = 0;
        foreach (var active in checkStateList_)
            if (checkMap_[(int)active, (int)toState] == AfterHandler)
                waiting[count++] = active;
        while (count > 0)
            Handle(waiting[--count], toState);
        return true;
    }

    /// <summary>For switches that happen anyway.</summary>
    public void SwitchToState(EStatusSwitch toState)
    {
        if (!TrySwitchToState(toState, out var refuseState))
            ZDebug.LogError("[ZStatusSwitchMgr] switch to state {0} failed, refuse by {1}", toState, refuseState);
    }

    internal void ReadMap(ReadOnlySpan<byte> file)
    {
        var reader = new SpanReader(file);
        for (var row = 0; row < Count; row++)
            for (var column = 0; column < Count; column++)
                checkMap_[row, column] = (short)reader.ReadInt();
    }

    static bool IsKnown(EStatusSwitch state) => (uint)state < Count;
}
