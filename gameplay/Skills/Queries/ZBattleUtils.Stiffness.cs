/*
 * Works out how strongly bodies react to blows and starts the additive flinch. Weight and strength
 * come from tables and attributes for monsters, with fixed values for other entities.
 * PlayBeHitAnimAddi stands apart from these: it finds who is behind the blow, picks a weight by
 * the host's state and sets the animation on the body or on the parts hit.
 */
using Halvor;
using Halvor.Table;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// How much a body gives way to a blow.
partial class ZBattleUtils
{
    const float UsualStrength = 0.5f, AdditiveFade = 0.2f;

    /// <summary>Heavy monsters hardly move.</summary>
    public static float GetStiffWeight(ZEntity? entity)
    {
        if (entity == null)
            return 0;
        // Other entities, and monsters without a row, look for model 0 and get 1 unless the table
        // has such a row.
        var modelId = entity.EntType == EEntityType.EntMonster && MonsterTableBase.Rows.TryGetValue(entity.GetAttr<int>(EAttrType.AttrId), out var monster, false) ? monster.ModelID : 0;
        // A factor of about 0 counts as not set and gives 1; only a missing entity weighs 0.
        return ModelTableBase.Rows.TryGetValue(modelId, out var model, false) && !Mathf.Approximately(model.StiffFactor, 0) ? model.StiffFactor : 1;
    }

    /// <summary>
    /// For a monster, a factor of 1.2 and a strength of 0.5 give 0.6. For others damageStrength has
    /// no effect.
    /// </summary>
    public static float GetStiffForce(ZEntity target, float damageStrength) => target.EntType == EEntityType.EntMonster ? GetStiffWeight(target) * damageStrength : 1;

    /// <summary>
    /// A strength of about 0 on a monster counts as not set and becomes UsualStrength.
    /// </summary>
    public static float GetStiffDamageStrength(ZEntity host) => host.EntType != EEntityType.EntMonster ? 1
        : host.GetAttr<float>(EAttrType.AttrStiffDamageStrength) is var strength && !Mathf.Approximately(strength, 0) ? strength : UsualStrength;

    /// <summary>To which side the body gives way, as it stands.</summary>
    public static Vector2 GetStiffAnimParam(ZEntity host, Vector3 stiffDir)
    {
        var weight = host.GetAttr<Vector2>(EAttrType.AttrStiffDamageWeight);
        return ZHitMgr.GetStiffAnimParam(host, Utility.ZMathExtension.GetVectorByWeightXz(stiffDir, weight.X, weight.Y, 0), GetStiffDamageStrength(host));
    }

    /// <summary>Lets a body flinch, besides what it does, under blows of the player's side.</summary>
    public static void PlayBeHitAnimAddi(ZEntity? host, SyncDamageInfo? damage)
    {
        // The source is resolved first, so that a bullet or dummy is judged by its top summoner.
        if (host?.Model == null || damage == null || !TryGetDamageSourceUuid(damage, out var source) || ZEntityMgr.Instance.GetEntity(source) is not { } attacker
            || !attacker.IsPlayer && !attacker.IsBelongPlayer)
            return;
        var weights = ZGlobalMgr<Global>.Instance.HitWeight;
        // Both arrays are paired by index, so different lengths would match states with wrong
        // weights or reach past the end.
        if (weights.Length == 0 || !ModelTableBase.Rows.TryGetValue(host.ModelId, out var row, false)
            || row.StateAdditiveHitWeight.Length != weights.Length || row.BeHitAddiAnimName.Length == 0)
            return;
        var weight = 0f;
        // The first group that holds the state and has a weight other than 0 wins: with weights
        // 0.8 and 0.3 and the state in both, it is 0.8.
        for (var i = 0; i < weights.Length && weight == 0; i++)
            foreach (var state in row.StateAdditiveHitWeight[i])
                if (state == host.GetAttrState())
                    weight = weights[i];
        if (weight <= 0)
            return;
        // A whole body gets one animation. A body part gets one for each part hit that has a row,
        // each with that row's mask and a newly rented record.
        if (!host.IsBodyPart)
            host.SetAttrAnimAdditive(AnimAdditiveData.Rent(row.BeHitAddiAnimName, -1, 0, -1, weight));
        else if (damage.PartInfos != null)
            foreach (var part in damage.PartInfos)
                if (BodyPartsTableBase.Rows.TryGetValue(part.PartId, out var partRow, false))
                    host.SetAttrAnimAdditive(AnimAdditiveData.Rent(row.BeHitAddiAnimName, AdditiveFade, 0, partRow.BeHitAnimMaskIndex, weight));
    }
}
