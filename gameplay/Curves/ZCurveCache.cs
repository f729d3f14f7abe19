/*
 * Shares loaded curves by address and keeps idle ones for a minute. TryGet finds or loads a curve
 * and adds a holder, Return takes one away, and the last to go starts a timer whose callback,
 * Release, recycles the curve. An address is in releases_ as long as such a timer is pending.
 */
using DAraz.Pool;
using DAraz.Timer;

namespace Orvex.ZGame;

/// <summary>The curves of one kind by their addresses. One that nobody holds stays for a while.</summary>
sealed class ZCurveCache<T> where T : ZCurve
{
    /// <summary>Milliseconds.</summary>
    const ulong RELEASE_INTERVAL = 60_000;

    readonly Dictionary<string, T> curves_ = [];
    readonly Dictionary<string, ulong> releases_ = [];

    /// <summary>Files that failed once. They are asked for in every frame.</summary>
    readonly HashSet<string> unreadable_ = [];

    readonly ZTimerCallback1<string> release_;

    public ZCurveCache() => release_ = Release;

    public bool TryGet(string? addr, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? curve, bool ignoreNonExist)
    {
        curve = null;
        if (string.IsNullOrEmpty(addr) || unreadable_.Contains(addr))
            return false;
        if (!curves_.TryGetValue(addr, out curve))
        {
            curve = ZObjectPool<T>.Shared.Rent();
            if (!curve.Load(addr, ignoreNonExist))
            {
                ZObjectPool<T>.Shared.Return(ref curve);
                // With ignoreNonExist a failure is not remembered, so the address is tried again
                // next time.
                if (!ignoreNonExist)
                    unreadable_.Add(addr);
                return false;
            }
            curves_.Add(addr, curve);
        }
        else if (releases_.Remove(addr, out var token))
            ZTimer.GloabalTimer.Cancel(ref token);
        // Any pending release has been cancelled above, or the timer would recycle a curve in use.
        curve.Retain();
        return true;
    }

    public void Return(ref T? curve)
    {
        if (curve == null)
            return;
        curve.Release();
        if (curve.IsRemovable && !releases_.ContainsKey(curve.Addr))
            releases_.Add(curve.Addr, ZTimer.GloabalTimer.Schedule(release_, curve.Addr, RELEASE_INTERVAL));
        curve = null;
    }

    /// <summary>
    /// Recycles held curves too, which is why ZCurveMgr ignores returns after its UnInit.
    /// </summary>
    public void Clear()
    {
        foreach (var token in releases_.Values)
        {
            // Cancel takes a ref, which a foreach variable cannot give.
            var pending = token;
            ZTimer.GloabalTimer.Cancel(ref pending);
        }
        releases_.Clear();
        foreach (var curve in curves_.Values)
            curve.Recycle();
        curves_.Clear();
        unreadable_.Clear();
    }

    void Release(string addr)
    {
        releases_.Remove(addr);
        if (curves_.Remove(addr, out var curve))
            curve.Recycle();
    }
}
