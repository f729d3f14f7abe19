/*
 * Keeps the interaction templates of an entity: fixed and dynamic ones by config id, and those for
 * being hit in a list. These collections are rented when their first template arrives and given
 * back by Dispose. The Add methods may assign fields, so call them on the stored component; on a
 * copy, a freshly rented collection would be lost.
 */
using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

public partial struct InteractionComponent : IDisposable
{
    /// <summary>How far the player may be from what he interacts with; squared.</summary>
    public static float SqrMaxDis => ZGlobalMgr<Global>.Instance.InteractMaxRange is var range ? range * range : 0;

    public readonly ZDictionary<int, IObjPooled>? InteractionDict => interactionDict_;

    public readonly ZDictionary<int, IObjPooled>? DynamicInteractionDict => dynamicInteractionDict_;

    public void AddInteractionTemplate(int interactionCfgId, IObjPooled interactionTemplate) =>
        (interactionDict_ ??= ZDictionary<int, IObjPooled>.Rent(1, true)).Add(interactionCfgId, interactionTemplate);

    public void AddDynamicInteractionTemplate(int interactionCfgId, IObjPooled interactionTemplate)
    {
        dynamicInteractionDict_ ??= ZDictionary<int, IObjPooled>.Rent(recyclePooledObj: true);
        // A duplicate id keeps the first template and logs an error.
        if (!dynamicInteractionDict_.TryAdd(interactionCfgId, interactionTemplate))
            ZDebug.LogError("Dynamic interaction template already exists! id:{0}", interactionCfgId);
    }

    public void AddBeHitTemplate(IObjPooled beHitTemplate) => (BeHitList ??= ZList<IObjPooled>.Rent(1, true)).Add(beHitTemplate);

    /// <summary>
    /// Empties the dictionary but keeps it for later templates.
    /// </summary>
    public readonly void ClearInteractionTemplate() => interactionDict_?.Clear();

    public readonly void ClearDynamicInteractionTemplate() => dynamicInteractionDict_?.Clear();

    public void Dispose()
    {
        ZList<IObjPooled>.Return(ref BeHitList);
        ZDictionary<int, int>.Return(ref InteractionCount);
        ZDictionary<int, IObjPooled>.Return(ref interactionDict_);
        ZDictionary<int, IObjPooled>.Return(ref dynamicInteractionDict_);
    }
}
