using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>An info of one kind of records.</summary>
/// <typeparam name="TInfo">the info class itself</typeparam>
public abstract class ZShowInfo<TInfo, TData> : ZShowInfo where TInfo : ZShowInfo<TInfo, TData> where TData : ShowDataBase
{
    protected TData Data { get; private set; } = null!;
    internal sealed override ShowDataBase? Record => Data;

    public virtual void Init(TData record, long showId, int categoryId)
    {
        Data = record;
        InitBase(record, showId, categoryId);
    }

    /// <summary>For classes that must know more before they show.</summary>
    protected void InitBase(TData record, long showId, int categoryId, bool isRealTime)
    {
        Data = record;
        base.InitBase(record, showId, categoryId, isRealTime);
    }

    /// <summary>
    /// Another one of its kind that shows on the host, whoever plays it; the one that came last. Where several want to have a say it has
    /// the last one.
    /// </summary>
    protected TInfo? FindOther()
    {
        TInfo? last = null;
        foreach (var show in Host!.Shows)
            if (show is { IsPlaying: true })
                last = show.FindLast((TInfo)this, last);
        return last;
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        Data = null!;
    }

    public sealed override void Recycle() => ZObjectPool<TInfo>.Shared.Recycle((TInfo)this);
}
