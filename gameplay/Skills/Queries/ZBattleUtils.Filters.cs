/*
 * Applies named filter rules to entities that a skill could choose. FilteringEntity tests one
 * entity against each kind of a rule; TryFilterEntity does so for a list and adds those inside the
 * range that the rule may name. KeyOf decides which kinds are checked here, Passes reads their
 * values and Has compares them with the entity. The lists name what is shut out, not what is let
 * in.
 */
using System.Globalization;
using DAraz.Pool.Collections;
using Orvex.Utility;
using ZPhysx.Easy;
using Zproto;

namespace Orvex.ZGame;

// Named rules that say whom a skill may choose.
public static partial class ZBattleUtils
{
    const int MostInRange = 16;

    /// <summary>
    /// Shared by all calls, so its entries count only up to the number returned by the latest
    /// query.
    /// </summary>
    static readonly Collider?[] inRange_ = new Collider?[MostInRange];

    /// <summary>A rule that is not there lets everybody pass, one that cannot be read nobody.</summary>
    public static bool FilteringEntity(ZEntity target, string? dataName)
    {
        if (!ZBattleDataMgr.Instance.TryGetEntityFilterData(dataName, out var filter))
            return true;
        // Compared with false on purpose: a null from Passes, as for the range, does not reject
        // anybody.
        foreach (var (type, values) in filter.Data)
            if (Passes(target, type, values) == false)
                return false;
        return true;
    }

    /// <summary>Those who pass, and those whom a range of the rule takes in besides.</summary>
    /// <returns>null without such a rule; the entities themselves if it says nothing</returns>
    public static ZList<ZEntity>? TryFilterEntity(ZEntity form, ZList<ZEntity> entities, string? dataName)
    {
        if (!ZBattleDataMgr.Instance.TryGetEntityFilterData(dataName, out var filter))
            return null;
        var isFiltered = false;
        foreach (var type in filter.Data.Keys)
            isFiltered |= KeyOf(type) != null;
        var hasRange = filter.Data.TryGetValue(EEntityFilterType.EntityFilterType_Range, out var range);
        // Here the caller gets back its own list, while further down it gets a rented one. Whoever
        // recycles the result must tell the two apart, or the same list goes back twice.
        if (!isFiltered && !hasRange)
            return entities;
        // If the rule has only a range, this stays empty until filterSceneRange fills it.
        var passed = ZList<ZEntity>.Rent();
        if (isFiltered)
            foreach (var entity in entities)
                if (FilteringEntity(entity, dataName))
                    passed.Add(entity);
        // Looks at the full list and not at passed, so an entity that the other kinds have
        // rejected can come back through the range.
        if (hasRange)
            filterSceneRange(form, entities, range!, passed);
        return passed;
    }

    /// <returns>null for kinds that only the server knows</returns>
    static bool? Passes(ZEntity entity, EEntityFilterType type, Dictionary<string, string> values)
    {
        if (KeyOf(type) is not { } key)
            return null;
        // An empty list rejects, and so does a buff rule on an entity without BuffComp, which Has
        // could not read.
        if (!values.TryGetValue(key, out var list) || string.IsNullOrEmpty(list) || type == EEntityFilterType.EntityFilterType_Buff && entity.BuffComp == null)
            return false;
        var rest = list.AsSpan();
        // "{1, 2}" is split into "{1" and " 2}" and trimmed to 1 and 2; an entity of camp 2 fails,
        // one of camp 3 passes. A piece that is no number fails everybody.
        foreach (var piece in rest.Split(','))
            if (!int.TryParse(rest[piece].Trim("{} "), CultureInfo.InvariantCulture, out var value) || Has(entity, type, value))
                return false;
        return true;
    }

    static string? KeyOf(EEntityFilterType type) => type switch
    {
        EEntityFilterType.EntityFilterType_Camp => "camps",
        EEntityFilterType.EntityFilterType_Buff => "buffList",
        EEntityFilterType.EntityFilterType_EntityType => "entityTypes",
        EEntityFilterType.EntityFilterType_State => "stateList",
        EEntityFilterType.EntityFilterType_Profession => "weaponList",
        _ => null,
    };

    /// <summary>
    /// The last arm serves the profession, so a kind newly added to KeyOf needs its own arm here,
    /// or it is compared with AttrProfessionId.
    /// </summary>
    static bool Has(ZEntity entity, EEntityFilterType type, int value) => type switch
    {
        EEntityFilterType.EntityFilterType_Camp => entity.GetCampId() == value,
        EEntityFilterType.EntityFilterType_Buff => entity.BuffComp!.HasBuff(value),
        EEntityFilterType.EntityFilterType_EntityType => (int)entity.EntType == value,
        EEntityFilterType.EntityFilterType_State => (int)entity.StateMachine.CurrentState == value,
        _ => entity.GetAttr<int>(EAttrType.AttrProfessionId) == value,
    };

    static void filterSceneRange(ZEntity form, ZList<ZEntity> entities, Dictionary<string, string> values, ZList<ZEntity> found)
    {
        Span<float> numbers = stackalloc float[7];
        // The order fixes the indices used below: 0 to 2 are the offset, 3 the shape, 4 to 6 its
        // sizes. If one is missing or unreadable, the range adds nobody.
        ReadOnlySpan<string> keys = ["x", "y", "z", "scopeType", "shape1", "shape2", "shape3"];
        for (var i = 0; i < keys.Length; i++)
            if (!values.TryGetValue(keys[i], out var text) || !float.TryParse(text, CultureInfo.InvariantCulture, out numbers[i]))
                return;
        // The offset is added along the axes of the world; it does not turn with the entity.
        var place = form.GetLocalAttrVirtualPos() + new Vector3(numbers[0], numbers[1], numbers[2]);
        var count = ZPhysics.GetIntersectCollider((EDamageAreaType)numbers[3], numbers[4], numbers[5], numbers[6], place, inRange_, Quaternion.Identity, Vector3.Up,
            EntityLayers, form.GetAttrScale());
        // Only entities already in the given list are taken, so the range cannot bring in
        // strangers. At most MostInRange colliders are looked at.
        for (var i = 0; i < count; i++)
            if (ZColliderMgr.Instance.TryGetUuidByCollider(inRange_[i]!, out var uuid) && ZEntityMgr.Instance.GetEntity(uuid) is { } entity && entities.Contains(entity))
                found.Add(entity);
    }

    static int EntityLayers => ZLayerUtils.LAYER_MASK_CHARACTER | ZLayerUtils.LAYER_MASK_PLAYER | ZLayerUtils.LAYER_MASK_MONSTER | ZLayerUtils.LAYER_MASK_BOSS;
}
