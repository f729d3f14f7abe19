using DAraz.Pool;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The part of a show that plays one kind of record: effects, sounds, moves of the camera.</summary>
public abstract partial class ZShowComp : ILegacyComponent
{
    ZList<ZShowInfo>? infoList_, passiveInfoList_;

    public ZShow Show { get; internal set; } = null!;

    /// <summary>Among the components of the show.</summary>
    internal int Place { get; set; }

    public virtual bool IsValid => true;

    /// <summary>It plays for the local player, and what belongs to him, alone.</summary>
    public virtual bool ForcePlayer => false;

    /// <summary>Hits that are foreseen here play it; it does not wait for the server.</summary>
    public virtual bool IsPlayBeHitAdvance => false;

    /// <summary>One info at a time: whoever shows stops the others.</summary>
    public virtual bool IsIncompatible => false;

    public int InfoCount => infoList_?.Count ?? 0;

    /// <summary>The infos of ordinary plays.</summary>
    protected internal ReadOnlySpan<ZShowInfo> Infos => infoList_ is { } list ? list.RawData.AsSpan(0, list.Count) : default;

    public virtual void OnCreate() { }

    public virtual void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive) { }

    /// <summary>The host struck.</summary>
    public virtual void PlayHit(ZShowDataCore showDataCore, long showId, HitData hitData, RepeatedField<ClientHitInfo> hitInfos, float passedTime) { }

    /// <summary>The host was struck.</summary>
    public virtual void PlayBeHit(ZShowDataCore? showDataCore, long showId, int categoryId, int hitIndex, SyncDamageInfo? damageInfo, List<Vector3> hitPosList, float passedTime) { }

    public virtual void Update(float deltaTime)
    {
        // Whoever shows may start others, which come behind.
        Update(infoList_, deltaTime);
        Update(passiveInfoList_, deltaTime);
    }

    public void TryCleanUpShowInfos()
    {
        CleanUp(ref infoList_);
        CleanUp(ref passiveInfoList_);
        if (infoList_ == null && passiveInfoList_ == null)
            Show.playing &= ~(1ul << Place);
    }

    public virtual void OnPreDestroy() => StopAll();

    public virtual void OnDestroy()
    {
        Show.playing &= ~(1ul << Place);
        ZList<ZShowInfo>.Return(ref infoList_);
        ZList<ZShowInfo>.Return(ref passiveInfoList_);
    }

    /// <summary>The stage that begins was left a moment ago, and goes on.</summary>
    public bool CheckIsReplayStage()
    {
        ref readonly var context = ref Show.ShowContext;
        if ((context.IsPassiveSkill ? passiveInfoList_ : infoList_) is { } list)
            foreach (var info in list)
                if (!info.IsStopped && info.InfoType == EShowInfoType.EAttack && info.ShowUuid == context.ShowUuid && info.ShowId == context.ShowId && info.CategoryId == context.CategoryId)
                    return true;
        return false;
    }

    protected void StopAll()
    {
        Stop(infoList_);
        Stop(passiveInfoList_);
    }

    internal void CheckIncompatible(ZShowInfo shown)
    {
        if (!IsIncompatible)
            return;
        StopOthers(infoList_, shown);
        StopOthers(passiveInfoList_, shown);
    }

    /// <summary>A new info for the record, which the caller fills in, unless it goes round already.</summary>
    protected bool TryAddZShowInfo<T>(ShowDataBase? record, out T info) where T : ZShowInfo
    {
        info = null!;
        if (record is { BaseShare.IsLoop: true } && Show.IsReplayStage && IsGoingRound(record))
            return false;
        info = ZObjectPool<T>.Shared.Rent();
        info.SetShowComp(this, Show.ShowContext);
        ref var list = ref Show.ShowContext.IsPassiveSkill ? ref passiveInfoList_ : ref infoList_;
        (list ??= ZList<ZShowInfo>.Rent(8, true)).Add(info);
        Show.playing |= 1ul << Place;
        return true;
    }

    bool IsGoingRound(ShowDataBase record)
    {
        ref readonly var context = ref Show.ShowContext;
        if ((context.IsPassiveSkill ? passiveInfoList_ : infoList_) is { } list)
            foreach (var info in list)
                if (!info.IsStopped && ReferenceEquals(info.Record, record) && info.ShowUuid == context.ShowUuid && info.ShowId == context.ShowId)
                    return true;
        return false;
    }

    /// <summary>Of the infos that show, apart from one, the one that came last.</summary>
    internal T? FindLast<T>(T except, T? last) where T : ZShowInfo
    {
        Look(infoList_);
        Look(passiveInfoList_);
        return last;

        void Look(ZList<ZShowInfo>? list)
        {
            for (var i = 0; i < list?.Count; i++)
                if (list[i] is T { CurState: EShowInfoState.EPlaying or EShowInfoState.EStopLastFrame } info && info != except && !(last?.Order > info.Order))
                    last = info;
        }
    }

    static void Update(ZList<ZShowInfo>? list, float deltaTime)
    {
        for (int i = 0, count = list?.Count ?? 0; i < count; i++)
            list![i].Update(deltaTime * list[i].ShowComp!.Show.ShowContext.Speed, false);
    }

    static void CleanUp(ref ZList<ZShowInfo>? list)
    {
        if (list == null)
            return;
        for (var i = list.Count - 1; i >= 0; i--)
        {
            if (list[i].IsStopping)
                list[i].Stop();
            if (list[i].IsStopped)
                list.RemoveAtSwapBack(i);
        }
        if (list.Count == 0)
            ZList<ZShowInfo>.Return(ref list);
    }

    static void Stop(ZList<ZShowInfo>? list)
    {
        for (var i = (list?.Count ?? 0) - 1; i >= 0; i--)
            if (!list![i].IsStopped)
                list[i].Stop();
    }

    static void StopOthers(ZList<ZShowInfo>? list, ZShowInfo shown)
    {
        for (var i = (list?.Count ?? 0) - 1; i >= 0; i--)
            if (!ReferenceEquals(list![i], shown) && !list[i].IsStopped)
                list[i].Stop();
    }
}
