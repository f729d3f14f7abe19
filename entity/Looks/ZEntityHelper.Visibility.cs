/*
 * Hides and shows models, their effects and the drawing of both. Each of these four has a pair of
 * attributes: an int with one bit per source, and a bool that is true while any bit is set. The
 * setters change one source's bit through SetVisible, while CopyModelRenderVisible takes over both
 * values from another entity. The render methods can also go on to the entity's summons, but only
 * one level deep.
 */
using Zproto;

namespace Orvex.ZGame;

// Several may want to hide the same thing. Each of them has a bit, and what has a bit set is hidden.
partial class ZEntityHelper
{
    public static void SetModelVisible(ZEntity entity, bool isVisible, EVisibleSource source)
    {
        // The flags must be set before the check below, so that a culled model finds the new
        // value.
        SetVisible(entity, EAttrModelType.EModelVisibleFlags, EAttrModelType.EModelInvisible, isVisible, source);
        // Out of view it looks at itself only now and then.
        if (isVisible && entity.Model is { IsCulled: true } hidden)
            hidden.CheckAttrChanged();
    }

    /// <summary>
    /// Changes only the pair for effects; the body keeps its own state.
    /// </summary>
    public static void SetEffectVisible(ZEntity entity, bool isVisible, EVisibleSource source) =>
        SetVisible(entity, EAttrModelType.EModelEffectVisibleFlags, EAttrModelType.EModelEffectInvisible, isVisible, source);

    /// <summary>Leaves the body where it is and stops drawing it.</summary>
    public static void SetModelRenderVisible(
        ZEntity entity, bool isVisible, EVisibleSource source, bool withSummon = true, bool withEffect = true, bool triggerNow = false)
    {
        SetVisible(entity, EAttrModelType.EModelRenderVisibleFlags, EAttrModelType.EModelRenderInvisible, isVisible, source, triggerNow);
        // Passes false for the summons because the next step reaches them together with their
        // effects. With withSummon false, neither their bodies nor their effects change.
        if (withEffect)
            SetEffectRenderVisible(entity, isVisible, source, false);
        if (withSummon)
            SetSummonModelRenderVisible(entity, isVisible, source, withEffect, triggerNow);
    }

    /// <summary>
    /// Calls SetModelRenderVisible for each summon with withSummon false. This ends the mutual
    /// calls after one level, so summons of summons are not reached. Ids without a living entity
    /// are passed over.
    /// </summary>
    public static void SetSummonModelRenderVisible(ZEntity entity, bool isVisible, EVisibleSource source, bool withEffect = true, bool triggerNow = false)
    {
        if (ZEntityMgr.Instance.TryGetSummonerSet(entity.Uuid, out var summons))
            foreach (var uuid in summons)
                if (ZEntityMgr.Instance.TryGetEntity(uuid, out var summoned))
                    SetModelRenderVisible(summoned, isVisible, source, false, withEffect, triggerNow);
    }

    public static void SetEffectRenderVisible(ZEntity entity, bool isVisible, EVisibleSource source, bool withSummon = true)
    {
        SetVisible(entity, EAttrModelType.EModelEffectRenderVisibleFlags, EAttrModelType.EModelEffectRenderInvisible, isVisible, source);
        if (withSummon && ZEntityMgr.Instance.TryGetSummonerSet(entity.Uuid, out var summons))
            foreach (var uuid in summons)
                if (ZEntityMgr.Instance.TryGetEntity(uuid, out var summoned))
                    SetEffectRenderVisible(summoned, isVisible, source, false);
    }

    /// <summary>Draws an entity exactly when another one is drawn.</summary>
    public static void CopyModelRenderVisible(ZEntity entity, ZEntity copyEnt, bool withSummon = true, bool withEffect = true)
    {
        // Replaces the entity's own bits instead of adding to them: own flags 4 and copied flags 1
        // give 1, not 5.
        Copy(entity, copyEnt, EAttrModelType.EModelRenderVisibleFlags, EAttrModelType.EModelRenderInvisible);
        if (withEffect)
            Copy(entity, copyEnt, EAttrModelType.EModelEffectRenderVisibleFlags, EAttrModelType.EModelEffectRenderInvisible);
        // The summons copy from copyEnt as well, not from their summoner.
        if (withSummon && ZEntityMgr.Instance.TryGetSummonerSet(entity.Uuid, out var summons))
            foreach (var uuid in summons)
                if (ZEntityMgr.Instance.TryGetEntity(uuid, out var summoned))
                    CopyModelRenderVisible(summoned, copyEnt, false, withEffect);
    }

    static void SetVisible(
        ZEntity entity, EAttrModelType flagsType, EAttrModelType invisibleType, bool isVisible, EVisibleSource source, bool triggerNow = false)
    {
        var flags = entity.GetAttr<int>(flagsType);
        // With flags 5, showing for source 2 leaves 1 and the thing stays hidden; showing for
        // source 0 then gives 0 and it is seen. Bits do not count: hiding twice for one source is
        // undone by showing once. A source must lie between 0 and 31, since a shift by 32 would
        // hit bit 0 again.
        var bit = 1 << (int)source;
        flags = isVisible ? flags & ~bit : flags | bit;
        // A vehicle may carry others, too.
        var bodies = entity.PureComponents.Has<RideTypeComponent>() && entity.GetRideType() == ERideType.RideTypeRider
            ? EAttrSyncType.ESelf | EAttrSyncType.ERideModel : EAttrSyncType.ESelf;
        entity.SetAttr(flagsType, flags, attrSyncFlags: bodies);
        // Only this second write passes on triggerNow, and by then the new flags are already
        // stored.
        entity.SetAttr(invisibleType, flags != 0, triggerNow: triggerNow, attrSyncFlags: bodies);
        // It lies with the model; the entity's own watchers hear of it, too.
        entity.Attrs.MarkAttrChanged(ZAttrCreator.ToIndex(invisibleType));
    }

    static void Copy(ZEntity entity, ZEntity copyEnt, EAttrModelType flagsType, EAttrModelType invisibleType)
    {
        entity.SetAttr(flagsType, copyEnt.GetAttr<int>(flagsType));
        entity.SetAttr(invisibleType, copyEnt.GetAttr<bool>(invisibleType));
    }
}
