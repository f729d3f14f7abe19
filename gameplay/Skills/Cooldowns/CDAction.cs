/*
 * Holds the records that one step of the cooldown work looks after. CDComp offers each new record
 * to its actions, checkType decides who takes it, and DoAction does the work. The records belong
 * to CDComp, which must call RemoveFollowed before it recycles one.
 */
using DAraz;

namespace Orvex.ZGame;

/// <summary>Works once a frame on the cooldowns of one kind.</summary>
public abstract class CDAction(CDCallbackMgr? callbackMgr)
{
    protected readonly List<CDData> datas_ = [];

    /// <summary>Others only take records in.</summary>
    public bool Active { get; set; }

    public bool TryAddFollowed(CDData data)
    {
        if (!checkType(data))
            return false;
        datas_.Add(data);
        return true;
    }

    public void RemoveFollowed(CDData data) => datas_.Remove(data);

    public void ClearList() => datas_.Clear();

    public abstract void DoAction();

    protected abstract bool checkType(CDData data);

    protected void DispatchCDCallback(string key, CDData data)
    {
        if (callbackMgr == null)
            ZDebug.LogError("CDCallbackMgr is null ！请检查代码流程，这个字段不该为空");
        else
            callbackMgr.Dispatch(key, data);
    }
}
