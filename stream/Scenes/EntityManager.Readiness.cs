using DAraz;
using Orvex.Streaming.Quarn;
using VeltEngine;

namespace Orvex.Streaming;

// When a new scene may be shown.
partial class EntityManager
{
    const int MIN_WAIT_FRAME_COUNT = 5, MAX_WAIT_FRAME_COUNT = 60;

    /// <summary>Frames may be so short that many pass while one file is read.</summary>
    const double MostSecondsWithoutProgress = 5;

    static int staySyncFrameCount_, minStayFrame_ = MIN_WAIT_FRAME_COUNT;
    static double lastProgress;

    /// <summary>Levels that waited for assets at the last test.</summary>
    public static int LastNeedSyncCount { get; private set; }

    /// <summary>Objects with a template of their own that are still on their way.</summary>
    public static int RawSyncExternalWaitingCount
    {
        get
        {
            var waiting = 0;
            foreach (var entity in entities_.Values)
                if ((entity.Mask & (EEntityStatus.ELoading | EEntityStatus.EError)) == EEntityStatus.ELoading)
                    waiting++;
            return waiting;
        }
    }

    /// <summary>Told both numbers at every test.</summary>
    public static Action<int, int>? LoadingPreloadStatusHandle;

    /// <summary>Each reading is one test: nothing waits any more, or nothing has moved for long.</summary>
    public static bool PrepareFinish
    {
        get
        {
            if (empty_)
                return true;
            minStayFrame_--;
            var waiting = StreamingQuarnSetup.NeedSyncEntityCount;
            staySyncFrameCount_ = waiting == LastNeedSyncCount ? staySyncFrameCount_ + 1 : 0;
            if (staySyncFrameCount_ == 0)
                lastProgress = Time.RealtimeSinceStartupDouble;
            LastNeedSyncCount = waiting;
            var raw = RawSyncExternalWaitingCount;
            LoadingPreloadStatusHandle?.Invoke(waiting, raw);
            if (waiting == 0 && raw == 0)
                return minStayFrame_ < 1;
            if (staySyncFrameCount_ < MAX_WAIT_FRAME_COUNT || Time.RealtimeSinceStartupDouble - lastProgress < MostSecondsWithoutProgress)
                return false;
            ZDebug.LogError("[EntityManager] 可能有物件加载失败或管理异常了,也可能是在机械盘，加载太慢导致超时");
            staySyncFrameCount_ = 0;
            return true;
        }
    }
}
