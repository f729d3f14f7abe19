/*
 * Keeps track of which buffs stop an entity from acting, in its AbnormalComponent. Kinds A to C
 * have one slot each, where 0 means none, while D and E have lists that are rented when first
 * needed. The kind and subkind of a buff are looked up in the buff table by its base id, and the
 * uuid of the single buff is then added, deleted or searched for in the component. Entities
 * without the component are passed over. The switch for a boss's UI works on a component of its
 * own.
 */
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

// The buffs that keep an entity from acting. Of the first three kinds there is only one at a time.
public static partial class EntityAttrExtensions
{
    /// <summary>
    /// Gives None for 0, for an id that is not in the table, and for a row whose ability type is
    /// not among the global abnormal types.
    /// </summary>
    public static EBuffAbnormalType GetAbnormalType(int buffBaseId) =>
        buffBaseId != 0 && AbnormalRow(buffBaseId) is { } row ? (EBuffAbnormalType)row.BuffAbilityType : EBuffAbnormalType.EAbnormalNone;

    public static EBuffAbnormalSubType GetAbnormalSubType(int buffBaseId) =>
        AbnormalRow(buffBaseId) is { } row ? (EBuffAbnormalSubType)row.BuffAbilitySubType : EBuffAbnormalSubType.EAbnormalSubNone;

    /// <summary>
    /// For kinds A to C a new buff overwrites the one in the slot; for D and E it joins the others.
    /// Nothing here checks whether the uuid is in the list already.
    /// </summary>
    public static void AddAbnormalBuffUuid(this ZEntity entity, EBuffAbnormalType abnormalType, int buffUuid)
    {
        if (abnormalType == EBuffAbnormalType.EAbnormalNone || !entity.PureComponents.Has<AbnormalComponent>())
            return;
        using var writer = entity.PureComponents.Write<AbnormalComponent>();
        ref var buffs = ref writer.Value;
        switch (abnormalType)
        {
            case EBuffAbnormalType.EAbnormalA: buffs.AbnormalABuffUuid = buffUuid; break;
            case EBuffAbnormalType.EAbnormalB: buffs.AbnormalBBuffUuid = buffUuid; break;
            case EBuffAbnormalType.EAbnormalC: buffs.AbnormalCBuffUuid = buffUuid; break;
            // The list is null until the first buff of this kind, so that entities which never get
            // one rent nothing.
            case EBuffAbnormalType.EAbnormalD: (buffs.AbnormalDBuffUuid ??= ZList<int>.Rent()).Add(buffUuid); break;
            case EBuffAbnormalType.EAbnormalE: (buffs.AbnormalEBuffUuid ??= ZList<int>.Rent()).Add(buffUuid); break;
        }
    }

    /// <summary>
    /// Kinds A to C hold one buff at a time, so their slot is emptied without comparing the uuid. D
    /// and E lose just the given one, and a list that was never rented is left null.
    /// </summary>
    public static void DeleteAbnormalBuffUuid(this ZEntity entity, EBuffAbnormalType abnormalType, int buffUuid)
    {
        if (abnormalType == EBuffAbnormalType.EAbnormalNone || !entity.PureComponents.Has<AbnormalComponent>())
            return;
        using var writer = entity.PureComponents.Write<AbnormalComponent>();
        ref var buffs = ref writer.Value;
        switch (abnormalType)
        {
            case EBuffAbnormalType.EAbnormalA: buffs.AbnormalABuffUuid = 0; break;
            case EBuffAbnormalType.EAbnormalB: buffs.AbnormalBBuffUuid = 0; break;
            case EBuffAbnormalType.EAbnormalC: buffs.AbnormalCBuffUuid = 0; break;
            case EBuffAbnormalType.EAbnormalD: buffs.AbnormalDBuffUuid?.Remove(buffUuid); break;
            case EBuffAbnormalType.EAbnormalE: buffs.AbnormalEBuffUuid?.Remove(buffUuid); break;
        }
    }

    public static bool HasAbnormalBuff(this ZEntity entity, EBuffAbnormalType abnormalType)
    {
        if (!entity.PureComponents.Has<AbnormalComponent>())
            return false;
        // Reads by readonly reference, so asking neither copies the component nor opens a writer.
        ref readonly var buffs = ref entity.PureComponents.Get<AbnormalComponent>();
        // Delete leaves an emptied list in place, so the lists are judged by their count and not
        // by being null.
        return abnormalType switch
        {
            EBuffAbnormalType.EAbnormalA => buffs.AbnormalABuffUuid != 0,
            EBuffAbnormalType.EAbnormalB => buffs.AbnormalBBuffUuid != 0,
            EBuffAbnormalType.EAbnormalC => buffs.AbnormalCBuffUuid != 0,
            EBuffAbnormalType.EAbnormalD => buffs.AbnormalDBuffUuid is { Count: > 0 },
            EBuffAbnormalType.EAbnormalE => buffs.AbnormalEBuffUuid is { Count: > 0 },
            _ => false,
        };
    }

    /// <summary>Which kind of state this buff causes now.</summary>
    public static bool GetAbnormalTypeByBuff(
        this ZEntity entity, int buffUuid, int buffBaseId, out EBuffAbnormalType abnormalType, out EBuffAbnormalSubType abnormalSubType)
    {
        // Both results are set first, so that a return of false comes with None in each.
        abnormalType = EBuffAbnormalType.EAbnormalNone;
        abnormalSubType = EBuffAbnormalSubType.EAbnormalSubNone;
        if (!entity.PureComponents.Has<AbnormalComponent>())
            return false;
        ref readonly var buffs = ref entity.PureComponents.Get<AbnormalComponent>();
        // The kind is found from where the uuid is held, not from the table, and the first match
        // from A to E wins. With 7 in the D list and 4 in slot A, asking for 7 gives D. The uuid
        // must not be 0, because empty slots hold 0 as well.
        abnormalType = buffs.AbnormalABuffUuid == buffUuid ? EBuffAbnormalType.EAbnormalA
            : buffs.AbnormalBBuffUuid == buffUuid ? EBuffAbnormalType.EAbnormalB
            : buffs.AbnormalCBuffUuid == buffUuid ? EBuffAbnormalType.EAbnormalC
            : buffs.AbnormalDBuffUuid?.Contains(buffUuid) == true ? EBuffAbnormalType.EAbnormalD
            : buffs.AbnormalEBuffUuid?.Contains(buffUuid) == true ? EBuffAbnormalType.EAbnormalE
            : EBuffAbnormalType.EAbnormalNone;
        if (abnormalType == EBuffAbnormalType.EAbnormalNone)
            return false;
        // Only the subkind needs the base id. It can be None although the method returns true, if
        // the table has no abnormal row for that id.
        abnormalSubType = GetAbnormalSubType(buffBaseId);
        return true;
    }

    public static void SetBossUIEnabled(this ZEntity? entity, bool enabled)
    {
        // Accepts null and entities that are no boss, and opens no writer when the flag already
        // has the wanted value.
        if (entity is not { IsBoss: true } || !entity.PureComponents.Has<BossUIComponent>() || entity.PureComponents.Get<BossUIComponent>().Enabled == enabled)
            return;
        using var writer = entity.PureComponents.Write<BossUIComponent>();
        writer.Value.Enabled = enabled;
    }

    /// <summary>Null for buffs that leave an entity free to act.</summary>
    static BuffTableBase? AbnormalRow(int buffBaseId) =>
        BuffTableBase.Rows.TryGetValue(buffBaseId, out var row) && ZGlobalMgr<Global>.Instance.BuffAbnormalAbilityType.Contains(row.BuffAbilityType) ? row : null;
}
