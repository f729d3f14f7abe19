/*
 * Holds what the server told of one buff, in a pooled object. Rent fills it for a new buff, and
 * Update takes over only what a later message may change: layer, times and kind of change.
 */
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A buff that the server gave.</summary>
public sealed class BuffItem : PooledValue<BuffItem>
{
    public int BuffUuid, BuffBaseId, Level, Layer, PartId;

    /// <summary>0 for buffs that are not shown.</summary>
    public int Priority;

    /// <summary>Who cast it.</summary>
    public long FireUuid;

    /// <summary>In milliseconds of the server.</summary>
    public long CreateTime, Duration;

    public EBuffChangeType ChangeType;
    public EFightSource FightSource;

    public static BuffItem Rent(BuffInfo data)
    {
        // A pooled object may still hold the values of its last use, so each field has to be set
        // here; a new field belongs here and in CopyTo.
        var buff = Take();
        (buff.BuffUuid, buff.BuffBaseId, buff.Level, buff.PartId, buff.FireUuid) = (data.BuffUuid, data.BaseId, data.Level, data.PartId, data.FireUuid);
        // Must come before the next line, since Update sets the change type to Change.
        buff.Update(data);
        buff.ChangeType = EBuffChangeType.Add;
        // A buff without a table row gets 0.
        buff.Priority = BuffTableBase.Rows.TryGetValue(data.BaseId, out var row) ? row.BuffPriority : 0;
        buff.FightSource = data.FightSourceInfo is { } source ? (EFightSource)source.FightSourceType : EFightSource.EFightSourceBuff;
        return buff;
    }

    /// <summary>The server tells of the buff again.</summary>
    public void Update(BuffInfo data) => (Layer, CreateTime, Duration, ChangeType) = (data.Layer, data.CreateTime, data.Duration, EBuffChangeType.Change);

    public override void OnRecycle() { }

    protected override void CopyTo(BuffItem clone)
    {
        (clone.BuffUuid, clone.BuffBaseId, clone.Level, clone.Layer, clone.PartId) = (BuffUuid, BuffBaseId, Level, Layer, PartId);
        (clone.Priority, clone.FireUuid, clone.CreateTime, clone.Duration) = (Priority, FireUuid, CreateTime, Duration);
        (clone.ChangeType, clone.FightSource) = (ChangeType, FightSource);
    }
}
