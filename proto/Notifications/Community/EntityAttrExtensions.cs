/*
 * Applies changes to the PlayerHomeComponent of a player. Each method opens the component for
 * writing until it returns, and changes nothing while HomelandBaseInfo is null. Lamplight info and
 * area lists move into the home data, whereas materials are copied.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame.Home;

/// <summary>Changes the player's home data, once it is there. What is given replaces what was held.</summary>
public static class EntityAttrExtensions
{
    /// <summary>Materials of structures that the home does not have are left out.</summary>
    public static void UpdateDecorationInfo(this ZPureComponentStorage player, HomelandDecorationInfo? info, bool isOuter)
    {
        using var home = player.Write<PlayerHomeComponent>();
        if (info == null || home.Value.HomelandBaseInfo is not { } data || (isOuter ? data.OuterDecorationInfo : data.InnerDecorationInfo) is not { } held)
            return;
        if (info.LamplightInfo != null)
        {
            // The old lamplight is given back before the new one takes its place. Clearing it in
            // info leaves a single owner, so the caller can return info without taking the home's
            // object along.
            HomelandLamplightInfo.Return(ref held.LamplightInfo);
            (held.LamplightInfo, info.LamplightInfo) = (info.LamplightInfo, null);
        }
        // Cloned because info, with its materials, still belongs to the caller.
        foreach (var (structure, material) in info.MaterialInfos)
            if (held.MaterialInfos.ContainsKey(structure))
                held.MaterialInfos[structure] = material.Clone();
    }

    public static void UpdateHousingType(this ZPureComponentStorage player, int housingType)
    {
        using var home = player.Write<PlayerHomeComponent>();
        if (home.Value.HomelandBaseInfo is { } data)
            data.HousingType = housingType;
    }

    public static void UpdateUnlockedAreas(this ZPureComponentStorage player, RepeatedField<int> areas)
    {
        using var home = player.Write<PlayerHomeComponent>();
        if (home.Value.HomelandBaseInfo is not { } data)
            return;
        // The old list must be returned before the field is overwritten; from then on the home
        // owns areas, and the caller has to let go of it.
        RepeatedField<int>.Return(ref data.UnlockedAreas!);
        data.UnlockedAreas = areas;
    }
}
