/*
 * Gathers changed and deleted buffs as the base class reports them, and in Update writes each list
 * that is not empty to an attribute of the host and empties it for the next frame.
 */
using DAraz.Interface;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>Also tells the screens, once a frame, which of the player's buffs have changed and which have gone.</summary>
public sealed class PlayerBuffComp : BuffComp, IUpdate
{
    readonly ZList<BuffItem> changedBuffList_ = ZList<BuffItem>.Rent();
    readonly ZList<BuffDeleteData> deleteBuffList_ = ZList<BuffDeleteData>.Rent();

    public void Update(float deltaTime)
    {
        Tell(EAttrLocalType.EChangedBuffList, changedBuffList_);
        Tell(EAttrLocalType.EDelBuffList, deleteBuffList_);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        changedBuffList_.Clear();
        deleteBuffList_.Clear();
    }

    public override void Clear()
    {
        base.Clear();
        // News that was not told yet is dropped, and the attributes are emptied too, so that
        // nobody reads buffs that are gone.
        changedBuffList_.Clear();
        deleteBuffList_.Clear();
        Host.SetAttr<ZList<BuffItem>?>(EAttrLocalType.EChangedBuffList, null);
        Host.SetAttr<ZList<BuffDeleteData>?>(EAttrLocalType.EDelBuffList, null);
    }

    public override void OnDelete()
    {
        // The lists are rented once for the component's whole life and are not rented anew, so
        // OnDestroy may only empty them; they go back to their pool here.
        changedBuffList_.Recycle();
        deleteBuffList_.Recycle();
    }

    /// <summary>
    /// A buff that changes twice in a frame is in the list twice; OnBuffDeleted takes out both.
    /// </summary>
    protected override void OnBuffChanged(BuffItem buffData) => changedBuffList_.Add(buffData);

    protected override void OnBuffDeleted(BuffItem buffData)
    {
        // The record goes back to its pool.
        while (changedBuffList_.Remove(buffData)) { }
        deleteBuffList_.Add(new(buffData.BuffUuid, buffData.BuffBaseId));
    }

    void Tell<T>(EAttrLocalType type, ZList<T> news)
    {
        // Without news the attribute is not written at all.
        if (news.Count == 0)
            return;
        Host.SetAttr(type, news);
        news.Clear();
    }
}
