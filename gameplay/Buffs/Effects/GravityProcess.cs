/*
 * Keeps a list of gravity wells on a host that is not the player, and on the player the ids of the
 * hosts that have such wells. Process replaces the well of its own buff and enters the host's id;
 * Stop takes the well out, and the id with it once the host has no well left.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The one who has the buff draws the player, or pushes him away.</summary>
public sealed class GravityProcess : BuffEffectProcess
{
    ZList<BuffGravityData>? Wells => Host.GetAttr<ZList<BuffGravityData>?>(EAttrLocalType.EGravityData);

    /// <summary>Light players feel more.</summary>
    public static float WeightOf(PlayerEnt player, bool isUsed) =>
        isUsed && ModelTableBase.Rows.TryGetValue(player.ModelId, out var row, false) && row.WeightFactor != 0 ? row.WeightFactor : 1;

    public override void Recycle() => ZObjectPool<GravityProcess>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        if (Host.IsPlayer || Player is not { } player)
            return;
        var gravity = new BuffEffectLogicGravity();
        gravity.MergeFrom(data);
        // A host is entered once, however many wells it has, as Stop removes its id with a single
        // call.
        if (!player.GravityUuidList.Contains(Host.Uuid))
            player.GravityUuidList.Add(Host.Uuid);
        // Both strengths are divided by this, so a factor of 0.5 turns a strength of 10 into 20.
        // WeightOf gives 1 when the flag is off, the model has no row or its factor is 0, so there
        // is no division by zero.
        var weight = WeightOf(player, gravity.IsUseWeightFactor);
        var well = BuffGravityData.Rent();
        (well.BuffUuid, well.GravitationalType, well.Strength, well.StrengthLow) = (buffUuid_, gravity.Type, gravity.Strength / weight, gravity.StrengthLow / weight);
        (well.InternalRadius, well.ExternalRadius, well.EntityType, well.CampTargetType) = (gravity.InternalRadius, gravity.ExternalRadius, gravity.EntityType, gravity.CampTargetType);
        (well.IsImpactHover, well.IsUseWeightFactor) = (gravity.IsImpactHover, gravity.IsUseWeightFactor);
        // Takes out the well of an earlier Process of the same buff, so that its pull does not
        // count twice.
        Remove();
        if (Wells == null)
            Host.SetAttr<ZList<BuffGravityData>?>(EAttrLocalType.EGravityData, null);
        Wells!.Add(well);
    }

    protected override void Stop()
    {
        if (Host.IsPlayer)
            return;
        Remove();
        // Another gravity buff of the host may still have its well here, and then the player must
        // keep the id.
        if (Wells is not { Count: > 0 })
            Player?.GravityUuidList.Remove(Host.Uuid);
    }

    void Remove()
    {
        if (Wells is not { } wells)
            return;
        // Goes from the end, so that RemoveAt does not shift entries that are still to be looked
        // at.
        for (var i = wells.Count - 1; i >= 0; i--)
            if (wells[i].BuffUuid == buffUuid_)
                wells.RemoveAt(i);
    }
}
