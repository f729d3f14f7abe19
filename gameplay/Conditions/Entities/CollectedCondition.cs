/*
 * Compares the player's presence in the entity's actor dictionary with the first flag; without a
 * flag, it is met while he is absent.
 */
using DAraz.Pool.Collections;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The player has taken part of it, or has not.</summary>
[RegisterService]
public sealed class CollectedCondition() : ZCondition(EGlobalConditionType.GlobalConditionTypeCollected, 0, EConditionEventType.Entity)
{
    protected override bool IsMet(ConditionParameters parameters, long uuid) =>
        ZEntityMgr.Instance.GetEntity(uuid) is { } entity && HasPart(entity) == parameters.IsSet(0);

    /// <summary>
    /// A missing component or dictionary counts as not having taken part.
    /// </summary>
    static bool HasPart(ZEntity entity) => entity.PureComponents.Has<AttrInteractionActorComponent>()
        && entity.PureComponents.Get<AttrInteractionActorComponent>().AttrInteractionActorDict?.ContainsKey(ZEntityMgr.Instance.PlayerUuid) == true;
}
