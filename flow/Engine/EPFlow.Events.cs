namespace Weftwright.Logic;

partial class EPFlow
{
    /// <summary>Offers the event to the listeners until one of them takes it.</summary>
    /// <param name="tickNow">A listener that takes over the flow goes on at once.</param>
    public virtual void OnEvent(EPFlowBaseEvent? e, bool tickNow)
    {
        if (!active || isPaused || isDeaf || isWalking || e == null || e.IsUsed())
            return;
        using var work = Work();
        for (var i = 0; i < listenerNodes.Count && !e.IsUsed(); i++)
            try
            {
                listenerNodes[i].OnEvent(e, tickNow);
            }
            catch (Exception failure)
            {
                Fail(failure, listenerNodes[i]);
                return;
            }
    }

    /// <returns>Whether the whole flow is to be skipped; otherwise it has gone on to where a skip leads.</returns>
    public virtual bool SkipFlow()
    {
        if (!Send(EPFlowEventType.Skip1))
            return true;
        ClearPicture();
        ClearScreeEffect();
        return false;
    }

    /// <returns>whether a listener took it</returns>
    bool Send(EPFlowEventType type)
    {
        var e = EPFlowCacheMgr.Instance.Alloc<EPFlowEvent>();
        e.eventType = type;
        OnEvent(e, true);
        var isUsed = e.IsUsed();
        EPFlowCacheMgr.Instance.Free(e);
        return isUsed;
    }
}
