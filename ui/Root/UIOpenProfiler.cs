/*
 * Measures how many milliseconds and frames pass between StartOpenRecord and StopOpenRecord for a
 * view name, and logs the result. The map holds one running record for a name: start adds it, stop
 * logs and removes it. In official versions start returns before it makes the map, so stop finds
 * nothing to do.
 */
using System.Diagnostics;
using Orvex.Core;

namespace Orvex.ZGame;

/// <summary>Tells developers how long views take to open.</summary>
public sealed class UIOpenProfiler : ZSingleton<UIOpenProfiler>, ILifecycle, IUIOpenProfilerService
{
    public readonly Stopwatch Stopwatch = new();

    ZDictionary<string, UIOpenInfo>? infoMap_;

    public void Init()
    {
        // StartOpenRecord calls this each time, so a repeated call must keep the map and its
        // running records.
        if (infoMap_ != null)
            return;
        infoMap_ = ZDictionary<string, UIOpenInfo>.Rent(recyclePooledObj: true);
        Stopwatch.Start();
    }

    public void UnInit() => ZDictionary<string, UIOpenInfo>.Return(ref infoMap_);

    public void StartOpenRecord(string viewName)
    {
        if (GameContext.IsOfficalVersion)
            return;
        Init();
        // A second start while the view is still opening keeps the first start time.
        if (infoMap_!.ContainsKey(viewName))
            return;
        var info = ZObjectPool<UIOpenInfo>.Shared.Rent();
        info.StartOpen(viewName);
        infoMap_!.Add(viewName, info);
    }

    public void StopOpenRecord(string viewName)
    {
        if (infoMap_ == null || !infoMap_.TryGetValue(viewName, out var info))
            return;
        info.EndOpen();
        ZDebug.LogProduct(info.ToString());
        infoMap_.Remove(viewName);
    }

    public sealed class UIOpenInfo : IObjPooled
    {
        readonly Stopwatch sw_ = new();
        string viewName_ = "";
        long openStartFrame_, openEndFrame_;

        /// <summary>
        /// Holds after EndOpen: a start in frame 100 and an end in frame 103 give 3, and both in
        /// one frame give 0.
        /// </summary>
        public long OpenCostFrame => openEndFrame_ - openStartFrame_;

        public void StartOpen(string viewName)
        {
            (viewName_, openStartFrame_) = (viewName, Time.FrameCount);
            // Restart counts from zero, so a pooled record brings no time along from an earlier
            // use.
            sw_.Restart();
        }

        public void EndOpen()
        {
            sw_.Stop();
            openEndFrame_ = Time.FrameCount;
        }

        public override string ToString() => $"[ViewProfiler] ViewName:<color=#ff0000>{viewName_}</color> CostTime:{sw_.ElapsedMilliseconds}ms CostFrame:{OpenCostFrame} ";

        public void OnRent() { }

        public void OnRecycle() => sw_.Reset();

        public void Recycle() => ZObjectPool<UIOpenInfo>.Shared.Recycle(this);
    }
}
