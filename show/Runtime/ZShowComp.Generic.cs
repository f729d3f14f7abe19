using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>A component that starts an info for each record of its kind.</summary>
public abstract class ZShowComp<TInfo, TData> : ZShowComp where TInfo : ZShowInfo<TInfo, TData> where TData : ShowDataBase
{
    protected const int Any = -1;

    protected abstract EShowDataAssetType Kind { get; }

    /// <summary>Stages of passive skills have it too.</summary>
    protected virtual bool PlaysPassive => true;

    public override void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive)
    {
        if (!isPassive || PlaysPassive)
            Start(showDataCore, Show.Host.Uuid, showId, categoryId, true, categoryId, Any);
    }

    /// <summary>Starts those that count for an entity, of a stage and of a hit.</summary>
    /// <param name="isAttack">false for what plays on whoever is struck</param>
    protected void Start(ZShowDataCore core, long uuid, long showId, int categoryId, bool isAttack, int stage, int hit)
    {
        if (!core.Has(Kind))
            return;
        // Shows that start may ask the same core again.
        var records = ZList<ShowDataBase>.Rent();
        if (core.TryGetShowDataList(uuid, Kind, records))
            foreach (var record in records)
                if (record is TData own && own.BaseShare is { } share && share.isAttack == isAttack && (stage == Any || share.stateId == stage) && (hit == Any || share.groupId == hit))
                    Start(own, showId, categoryId);
        ZList<ShowDataBase>.Return(ref records!);
    }

    protected virtual void Start(TData record, long showId, int categoryId)
    {
        if (!TryAddZShowInfo<TInfo>(record, out var info))
            return;
        try
        {
            Init(info, record, showId, categoryId);
        }
        catch (Exception e)
        {
            info.Fail(e);
        }
    }

    /// <summary>Starts an info of another class than the usual one.</summary>
    protected void Start<T>(TData record, long showId, int categoryId) where T : ZShowInfo<T, TData>
    {
        if (!TryAddZShowInfo<T>(record, out var info))
            return;
        try
        {
            info.Init(record, showId, categoryId);
        }
        catch (Exception e)
        {
            info.Fail(e);
        }
    }

    protected virtual void Init(TInfo info, TData record, long showId, int categoryId) => info.Init(record, showId, categoryId);
}
