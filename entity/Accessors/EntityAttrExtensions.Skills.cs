/*
 * Changes the components that hold an entity's skill values, the pulls on it and the entities it
 * has summoned. The skill and tension setters look for their component first and quietly do
 * nothing without it, while the summon methods open theirs unasked. Silence, tension and summon
 * changes go through a writer that is disposed as the method returns, so edits belong inside its
 * scope; the local skill value is overwritten in place.
 */
using DAraz.Pool.Collections;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

// Skills, and what pulls at or was called by an entity.
public static partial class EntityAttrExtensions
{
    public static void ResetSkillValue(this ZPureEntity entity)
    {
        // Get returns a reference, so assigning default clears the stored component itself and no
        // writer is involved.
        if (entity.PureComponents.Has<LocalSkillComponent>())
            entity.PureComponents.Get<LocalSkillComponent>() = default;
    }

    public static void SerSkillIsSilent(this ZPureEntity entity, bool isSilent)
    {
        if (!entity.PureComponents.Has<SilentSkillComponent>())
            return;
        using var writer = entity.PureComponents.Write<SilentSkillComponent>();
        writer.Value.Value = isSilent ? 1 : 0;
    }

    /// <summary>The first pull of a source stays until it ends.</summary>
    public static void AddTensionData(this ZEntity entity, long sourceEntUuid, int buffUuid, BuffEffectLogicTension tension)
    {
        if (!entity.PureComponents.Has<TensionDataComponent>())
            return;
        using var writer = entity.PureComponents.Write<TensionDataComponent>();
        // No record comes back when there is nothing new to fill, so the target and lengths of an
        // earlier pull are left alone.
        if (writer.Value.AddTensionData(sourceEntUuid, buffUuid) is not { } data)
            return;
        (data.TargetUuid, data.StrengthSegmentLength, data.MaxLength) = (tension.TargetUuid, tension.StrengthLength, tension.MaxLength);
        // The strengths are copied one by one into a rented list, so the record does not share the
        // list of the config it came from.
        data.StrengthConfig = ZList<int>.Rent();
        foreach (var strength in tension.Strength)
            data.StrengthConfig.Add(strength);
    }

    public static void RemoveTensionData(this ZEntity entity, long sourceEntUuid)
    {
        if (!entity.PureComponents.Has<TensionDataComponent>())
            return;
        using var writer = entity.PureComponents.Write<TensionDataComponent>();
        writer.Value.RemoveTensionData(sourceEntUuid);
    }

    /// <summary>
    /// Comparing with true turns the null of a missing collection into false.
    /// </summary>
    public static bool ContainTensionData(this ZEntity entity, long sourceEntUuid) => entity.GetTensionDatas()?.ContainsKey(sourceEntUuid) == true;

    /// <param name="removeWithSummoner">the other entity goes when this one does</param>
    public static void AddSummonedUuid(this ZEntity entity, long uuid, bool removeWithSummoner)
    {
        // The dictionary is rented with the first summon only; later ones reuse it.
        using var writer = entity.PureComponents.Write<SummonComponent>();
        (writer.Value.SummonedUuids ??= ZDictionary<long, bool>.Rent()).Add(uuid, removeWithSummoner);
    }

    public static void RemoveSummonedUuid(this ZEntity entity, long uuid)
    {
        using var writer = entity.PureComponents.Write<SummonComponent>();
        writer.Value.SummonedUuids?.Remove(uuid);
    }
}
