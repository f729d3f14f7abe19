/*
 * Reads the interaction ids of an entity, clears its interaction stage data and finds structures
 * in a house by uuid.
 */
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

// What can be done with an entity, and what stands in a house.
public static partial class EntityAttrExtensions
{
    /// <summary>
    /// One dictionary stands in for every house whose component has none, so an entry added to it
    /// would appear in all of those houses.
    /// </summary>
    static readonly ZDictionary<long, Structure> noStructures = ZDictionary<long, Structure>.Rent(1);

    /// <summary>
    /// Null when the entity lacks the component, so callers must allow for it.
    /// </summary>
    public static ZDictionary<int, bool>? GetDynamicInteractionId(this ZEntity entity) =>
        entity.PureComponents.Has<AttrDynamicInteractionIdComponent>() ? entity.PureComponents.Get<AttrDynamicInteractionIdComponent>().GetDict() : null;

    public static void ClearInteractionStageData(this ZEntity entity)
    {
        using var writer = entity.PureComponents.Write<InteractionStageDataComponent>();
        writer.Value.ClearInteractionStageData();
    }

    /// <summary>To look things up in, not to change.</summary>
    public static ZDictionary<long, Structure> GetHouseStructDict(this HouseEnt house) =>
        house.PureComponents.Get<AttrCommunityDataMapComponent>().Structures ?? noStructures;

    public static bool TryGetHouseItemStructure(this HouseEnt house, long uuid, [System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out Structure structure) =>
        house.GetHouseStructDict().TryGetValue(uuid, out structure);
}
