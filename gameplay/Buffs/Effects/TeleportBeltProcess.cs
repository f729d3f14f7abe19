/*
 * Adds a belt, with its direction and strength, to a list on the player who has the buff, and
 * takes it out again in Stop. Belts of several buffs can be in the list together, told apart by
 * BuffUuid.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Carries the player along like a belt.</summary>
public sealed class TeleportBeltProcess : BuffEffectProcess
{
    ZList<BuffTeleportBeltData>? Belts => Host.GetAttr<ZList<BuffTeleportBeltData>?>(EAttrLocalType.ETeleportBeltData);

    public override void Recycle() => ZObjectPool<TeleportBeltProcess>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        if (Host is not PlayerEnt player)
            return;
        var belt = new BuffEffectTeleportBelt();
        belt.MergeFrom(data);
        if (Belts == null)
            Host.SetAttr<ZList<BuffTeleportBeltData>?>(EAttrLocalType.ETeleportBeltData, null);
        // The strength is divided as for gravity: 6 with a weight factor of 2 becomes 3.
        Belts!.Add(new(buffUuid_, belt.Dir, belt.Strength / GravityProcess.WeightOf(player, belt.IsUseWeightFactor), belt.IsImpactHover, belt.IsUseWeightFactor));
    }

    protected override void Stop()
    {
        if (!Host.IsPlayer || Belts is not { } belts)
            return;
        // Removes all entries of this buff, from the end, so that no entry is skipped when the
        // list closes up.
        for (var i = belts.Count - 1; i >= 0; i--)
            if (belts[i].BuffUuid == buffUuid_)
                belts.RemoveAt(i);
    }
}
