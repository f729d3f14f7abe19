/*
 * Owns the player's running cooldowns, at most one for each key. World events bring new records,
 * handlers and requests to stop; AddCDdata stores a record and offers it to the actions. Update
 * runs the actions in the order of their array and then removes what has reached a progress of 1.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz.Interface;

namespace Orvex.ZGame;

/// <summary>All that the player has to wait for, by its key.</summary>
public sealed class CDComp : ZComponent, IUpdate
{
    readonly List<CDData> cdDatas_ = [];
    readonly CDCallbackMgr callbackMgr_ = new();

    /// <summary>The length of a new one is settled before it first counts.</summary>
    readonly CDAction[] cdActions_;
    readonly ZEventHandler<CDData> cdDataCreate_;
    readonly ZEventHandler<string, CDCallbackHandler> cdCallbackRegister_;
    readonly ZEventHandler<string, bool> stopCDNow_;

    public CDComp()
    {
        // The three that settle the length stand before the two that count. A rented record has a
        // CdRealLen of 0, which the styles take for finished, so with the order turned round a new
        // cooldown would end at once.
        cdActions_ =
        [
            new WeaponSkillBackEndCdReset(callbackMgr_), new WeaponSkillUsingCdReset(callbackMgr_), new NoAttrPackCDReset(callbackMgr_),
            new CDStyleNormal(callbackMgr_), new CDStyleCharged(callbackMgr_),
        ];
        (cdDataCreate_, cdCallbackRegister_, stopCDNow_) = (new(AddCDdata), new(callbackMgr_.Register), new(StopCDNow));
    }

    public override void OnCreate()
    {
        foreach (var action in cdActions_)
            action.Active = true;
        ZWorld.Instance.RegWorldEvent(EEventLocalType.CreateCD, cdDataCreate_);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.RegisterCDCallbackHandler, cdCallbackRegister_);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.StopCDNow, stopCDNow_);
    }

    public override void OnDestroy()
    {
        // No event can bring in a new record while the lists are being emptied.
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.CreateCD, cdDataCreate_);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.RegisterCDCallbackHandler, cdCallbackRegister_);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.StopCDNow, stopCDNow_);
        foreach (var action in cdActions_)
        {
            action.Active = false;
            action.ClearList();
        }
        foreach (var data in cdDatas_)
            data.Recycle();
        cdDatas_.Clear();
        callbackMgr_.Clear();
    }

    public bool TryGetCdData(string key, [NotNullWhen(true)] out CDData? data)
    {
        foreach (var known in cdDatas_)
            if (known.Key == key)
            {
                data = known;
                return true;
            }
        data = null;
        return false;
    }

    /// <summary>Takes the place of one with the same key.</summary>
    public void AddCDdata(CDData data)
    {
        // The old record leaves without a callback, as it has not ended but been replaced.
        StopCDNow(data.Key, false);
        cdDatas_.Add(data);
        foreach (var action in cdActions_)
            action.TryAddFollowed(data);
    }

    /// <param name="isFireCDEnd">as if it had ended</param>
    public void StopCDNow(string key, bool isFireCDEnd)
    {
        if (!TryGetCdData(key, out var data))
            return;
        // Handlers are called before the removal, because recycling wipes the fields they read.
        if (isFireCDEnd)
            callbackMgr_.Dispatch(key, data);
        // Who heard of it may have begun the next.
        if (cdDatas_.Contains(data))
            Remove(data);
    }

    public void Update(float deltaTime)
    {
        // Finished records stay until all the actions are through, so that each style can still
        // report the end.
        foreach (var action in cdActions_)
            if (action.Active)
                action.DoAction();
        // Goes backwards, so a removal does not shift records that are still to be looked at.
        for (var i = cdDatas_.Count - 1; i >= 0; i--)
            if (i < cdDatas_.Count && cdDatas_[i].Progress >= 1)
                Remove(cdDatas_[i]);
    }

    void Remove(CDData data)
    {
        // All actions let go before the record is recycled. The pool may hand it out again, and an
        // action that still held it would work on somebody else's cooldown.
        foreach (var action in cdActions_)
            action.RemoveFollowed(data);
        cdDatas_.Remove(data);
        data.Recycle();
    }
}
