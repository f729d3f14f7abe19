using DAraz;

namespace Orvex.ZGame.Pure;

/// <summary>Counts the announcements of one component of one entity.</summary>
public struct ZPureNotifyComponentWrapperCore
{
    public const int MaxRecursiveCount = 80;

    /// <summary>Announcements begun and not ended, a queued one included.</summary>
    public int PendingCounter;

    /// <summary>Announcements begun since none was pending.</summary>
    public int TotalCounter;

    public void AddPendingCounter(Type type)
    {
        PendingCounter++;
        if (++TotalCounter > MaxRecursiveCount)
            ZDebug.LogError("{0} recursive notify count exceeds max! {1}", type.FullName, TotalCounter);
    }

    public void SubPendingCounter()
    {
        if (--PendingCounter <= 0)
            TotalCounter = 0;
    }
}
