using Zproto;

namespace Orvex.ZGame.Home;

/// <summary>The player's home, which is unknown until a scene with it is entered. What is given replaces what was held.</summary>
public static partial class EntityAttrExtensions
{
    public static void SetHomelandBaseInfo(this PlayerEnt player, HomelandBaseInfo? info)
    {
        using var home = player.PureComponents.Write<PlayerHomeComponent>();
        HomelandBaseInfo.Return(ref home.Value.HomelandBaseInfo);
        home.Value.HomelandBaseInfo = info;
    }

    /// <summary>Materials of structures that the home does not have are left out.</summary>
    public static void UpdateDecorationInfo(this PlayerEnt player, HomelandDecorationInfo? info, bool isOuter)
    {
        if (info == null || player.GetHomelandBaseInfo() is not { } home || (isOuter ? home.OuterDecorationInfo : home.InnerDecorationInfo) is not { } held)
            return;
        if (info.LamplightInfo != null)
        {
            HomelandLamplightInfo.Return(ref held.LamplightInfo);
            (held.LamplightInfo, info.LamplightInfo) = (info.LamplightInfo, null);
        }
        foreach (var (structure, material) in info.MaterialInfos)
            if (held.MaterialInfos.ContainsKey(structure))
                held.MaterialInfos[structure] = material.Clone();
    }

    public static void UpdateHousingType(this PlayerEnt player, int housingType) => player.GetHomelandBaseInfo()?.HousingType = housingType;

    public static void UpdateUnlockedAreas(this PlayerEnt player, RepeatedField<int> areas)
    {
        if (player.GetHomelandBaseInfo() is not { } home)
            return;
        RepeatedField<int>.Return(ref home.UnlockedAreas!);
        home.UnlockedAreas = areas;
    }
}
