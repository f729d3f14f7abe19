/*
 * Draws a line effect from the host to a list of ends, with an effect at the start and one at each
 * end. Ends come from OnShow, for a locked target or the attacker, or from SetLineTarget, for the
 * targets of a buff. Both ways lead to AddEnd, which starts the line with the first end, while
 * RemoveEnd clears it with the last. The ends live in the line's own context, which is looked up
 * by number at each use and may be gone.
 */
using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Orvex.ZEffect;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A line from the host to others, with effects at its ends.</summary>
public sealed class ZLineRendererShowInfo : ZShowInfo<ZLineRendererShowInfo, LineRendererData>
{
    /// <summary>
    /// Tells that a start was tried, not that it worked: if no line came of it, AddEnd doesn't try
    /// again until clearLine has run.
    /// </summary>
    bool haveLine_;
    long lineEffectUid_, startEffectUid_;

    internal int StateId => Data.BaseShare.stateId;

    /// <summary>
    /// Asked anew each time instead of being kept, so callers must handle null.
    /// </summary>
    EffectContext? Line => lineEffectUid_ == 0 ? null : ZEffectManager.Instance.GetEffectContext(lineEffectUid_);

    /// <summary>A buff's targets have come or gone.</summary>
    public void SetLineTarget(bool isDelete, RepeatedField<ActorUuidStru> targetUuidList)
    {
        // Only this source may have its ends changed from outside. The others get their single end
        // in OnShow.
        if (Data.Share.dataFrom != ELineRendererDataFromType.EBuffTargetList)
        {
            ZDebug.LogError("该来源类型{0}的LineRenderer不支持多终点，source={1}, showId={2}", Data.Share.dataFrom, ShowComp!.Show.Source, ShowId);
            return;
        }
        foreach (var target in targetUuidList)
        {
            var uuid = ZEntity.EntIdToUuid(target.ActorType, target.InstanceId, target.IsSummon);
            if (isDelete)
                RemoveEnd(uuid);
            else
                AddEnd(uuid);
        }
    }

    protected override void OnShow()
    {
        // A buff's target list gives 0 here, so no line starts until SetLineTarget brings an end.
        var target = Data.Share.dataFrom switch
        {
            ELineRendererDataFromType.ELockTarget => ShowEffects.TargetOf(Host!),
            ELineRendererDataFromType.EBuffFirer => ShowContext.AttackerUuid,
            _ => 0,
        };
        if (target > 0)
            AddEnd(target);
    }

    protected override void OnUpdate(float deltaTime)
    {
        var left = ClipDurationTime - ClipTime;
        // With fadeOutTime 0.5 and 0.2 seconds left the alpha is 0.4. A loop, or a clip that isn't
        // near its end yet, keeps 1.
        if (Line is { } line)
            line.LineRendererData.LineAlpha = !Data.BaseShare.IsLoop && Data.Share.fadeOutTime > left ? MathF.Max(0, left / Data.Share.fadeOutTime) : 1;
    }

    protected override void OnStop() => clearLine();

    public override void OnRecycle()
    {
        clearLine();
        base.OnRecycle();
    }

    void AddEnd(long uuid)
    {
        if (!haveLine_)
            playerLineRender();
        // Leaves before the end's effect is started, so none can run without an entry that holds
        // its number.
        if (Line?.LineRendererData is not { } line)
            return;
        var end = ZObjectPool<EffectContext.EndPointInfo>.Shared.Rent();
        (end.TargetUUid, end.BindTrans, end.Offset) = (uuid, Data.Share.endAttach, Data.Share.endOffset);
        // The number is kept in the entry, where RemoveEnd and clearLine find it.
        end.EndEffectUid = fireEffectEvent(Data.Share.endOffset, Data.Share.endFxpath, Data.Share.endAttach, EEffectType.Normal, uuid);
        line.EndPointInfoList!.Add(end);
        line.Rebind = true;
    }

    void RemoveEnd(long uuid)
    {
        if (Line?.LineRendererData is not { EndPointInfoList: { } ends } line)
            return;
        // Runs backwards because RemoveAt moves the later entries down. A target entered twice
        // loses both ends.
        for (var i = ends.Count - 1; i >= 0; i--)
            if (ends[i].TargetUUid == uuid)
            {
                ShowEffects.Remove(ref ends[i].EndEffectUid);
                ends.RemoveAt(i);
            }
        line.Rebind = true;
        // The next target begins a new line.
        if (ends.Count == 0)
            clearLine();
    }

    void playerLineRender()
    {
        haveLine_ = true;
        lineEffectUid_ = fireEffectEvent(Data.Share.startOffset, Data.Share.lineFxpath, Data.Share.startAttach, EEffectType.Line, 0);
        startEffectUid_ = fireEffectEvent(Data.Share.startOffset, Data.Share.startFxpath, Data.Share.startAttach, EEffectType.Normal, 0);
    }

    long fireEffectEvent(Vector3 offset, string? path, string? bindTrans, EEffectType type, long targetUuid)
    {
        // An end's effect plays on the target's model, while the line and its start effect play on
        // the host's.
        var owner = targetUuid > 0 ? ZEntityMgr.Instance.GetEntity(targetUuid) : Host;
        // Returns 0, which Line reads as no line.
        if (string.IsNullOrEmpty(path) || owner?.Model is not { } model)
            return 0;
        var context = EffectContext.Rent(path, type, InfoType);
        (context.Source, context.FromUuid, context.BindTrans) = (ShowComp!.Show.Source, ShowContext.AttackerUuid, bindTrans);
        if (!string.IsNullOrEmpty(bindTrans))
            (context.ScaleModel, context.RotModel, context.OffsetModel) = (EScaleModel.None, EffectContext.ERotModel.None, EOffsetModel.None);
        if (type == EEffectType.Line)
            Describe(context.LineRendererData, path);
        else if (targetUuid > 0)
            context.BelongUuid = targetUuid;
        context.Offset = offset;
        context.IgnoreCullingLimit = context.IsImportant = Data.Share.ignoreCullingLimit;
        var uid = context.Uid;
        ZEffectManager.Instance.AddEffect(model, context);
        return uid;
    }

    void Describe(EffectContext.LineRendererDataComp line, string path)
    {
        var share = Data.Share;
        (line.DefaultAddr, line.Rebind, line.LineTime, line.Count, line.LineRadius, line.ControlOffset) = (path, true, share.lineTime, share.count, share.width, share.ControlOffset);
        // Ranges and looks are paired by index up to the shorter list: 3 ranges and 2 looks give 2
        // pairs. TryAdd keeps the first look where a range comes twice.
        if (share.rangeList is { } ranges && share.rangeConfigs is { } looks)
            for (var i = 0; i < Math.Min(ranges.Count, looks.Count); i++)
                line.GetOrCreateLineLengthConfigDict.TryAdd((ranges[i].X, ranges[i].Y), looks[i]);
    }

    void clearLine()
    {
        // The ends go first, because their numbers are found only through the line's context,
        // which the next step removes.
        if (Line?.LineRendererData.EndPointInfoList is { } ends)
            foreach (var end in ends)
                ShowEffects.Remove(ref end.EndEffectUid);
        ShowEffects.Remove(ref lineEffectUid_);
        ShowEffects.Remove(ref startEffectUid_);
        haveLine_ = false;
    }
}
