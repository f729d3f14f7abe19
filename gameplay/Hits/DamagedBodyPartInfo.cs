using Halvor;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>One part of a monster's body.</summary>
public sealed class DamagedBodyPartInfo
{
    const int NoShader = -1;

    public int PartId { get; private set; }
    public ulong Hp { get; private set; }
    public ulong MaxHp { get; private set; }
    public BodyPartState State { get; private set; }

    /// <summary>The part's place among those that the body draws in their own ways; -1 for none.</summary>
    public int ShaderIndex { get; private set; } = NoShader;

    /// <summary>Shows that it was struck.</summary>
    public bool IsBeingHit { get; internal set; }

    /// <summary>Server time; 0 for none.</summary>
    public long BeHitTime { get; internal set; }
    public int BodyFleshyType { get; private set; }

    public void Parse(ActorBodyPartInfo pbPartInfo)
    {
        (PartId, Hp, MaxHp, State) = (pbPartInfo.PartId, pbPartInfo.Hp, pbPartInfo.MaxHp, pbPartInfo.State);
        if (BodyPartsTableBase.Rows.TryGetValue(PartId, out var row))
            (ShaderIndex, BodyFleshyType) = (row.Type != 0 ? row.ShaderIndex : NoShader, row.BasicFleshyType);
        if (pbPartInfo.FleshyId > 0)
            BodyFleshyType = pbPartInfo.FleshyId;
        if (State != BodyPartState.BodyPartStateInjury)
            (IsBeingHit, BeHitTime) = (false, 0);
    }

    public void OnBeHit() => BeHitTime = ZServerTime.Instance.GetServerTime();
}
