/*
 * Answers what scripts ask about the player, the other characters and the actors on screen.
 * Everything is read live from the entity manager, and nothing is kept between calls. Attribute
 * ids go through a configuration row to an enum value and then to text, characters become records
 * with their distance from the player, and configured actors are matched by kind and id before
 * their position is tested against a UI rectangle. Results follow the order of the ids or pairs
 * they answer.
 */
using System.Globalization;
using DAraz;
using Halvor;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Orvex;

partial class LuaAsyncBridge
{
    /// <summary>The player's fight attributes as texts; null in the place of one that is unknown.</summary>
    public static string?[] GetAllAttrValueByName(int[] attrIds) => Array.ConvertAll(attrIds, GetAttrText);

    static string? GetAttrText(int id)
    {
        // The row gives both the attribute's name and its type, so nothing can be read without it.
        // The slot then stays null, and the result still has one element for each id.
        if (Player is not { } player || !FightAttrTableBase.Rows.TryGetValue(id, out var row))
            return null;
        if (!Enum.TryParse<EAttrType>(row.EnumName, ignoreCase: true, out var type))
        {
            ZDebug.LogError("Failed to parse the EAttrType.name = " + row.EnumName);
            return null;
        }
        // The row's type text picks the type argument for the read. The invariant culture writes a
        // float as 1.5 in whatever language the machine runs, and an unlisted type text gives
        // null.
        return row.Type switch
        {
            "int32" => player.GetAttr<int>(type).ToString(CultureInfo.InvariantCulture),
            "int64" => player.GetAttr<long>(type).ToString(CultureInfo.InvariantCulture),
            "float" => player.GetAttr<float>(type).ToString(CultureInfo.InvariantCulture),
            _ => null,
        };
    }

    /// <summary>Everybody else in the scene. One who is not to be seen yet has an empty record.</summary>
    public static int GetNearPlayerInfoList(out NearbyPlayerInfo[] playerInfos)
    {
        // The list holds character ids, but the player is compared by uuid, so each id is
        // converted before the test that leaves the player out.
        playerInfos = Player is { } player
            ? [.. ZEntityMgr.Instance.CharIdList.Where(id => ZEntity.CharIdToUuid(id) != player.Uuid).Select(id => Describe(id, player.GetLocalAttrVirtualPos()))] : [];
        return playerInfos.Length;

        static NearbyPlayerInfo Describe(long charId, Vector3 from) => ZEntityMgr.Instance.GetEntity(ZEntity.CharIdToUuid(charId)) is not { } actor ? new() : new()
        {
            CharId = charId,
            Name = actor.GetAttr<string>(EAttrType.AttrName),
            Level = actor.GetAttr<int>(EAttrType.AttrRoleLevel),
            Distance = Vector3.Distance(actor.GetLocalAttrVirtualPos(), from),
        };
    }

    /// <summary>For each pair of a kind and a configuration, whether such an actor is seen inside the rectangle.</summary>
    public static bool[]? CheckEntityShowInCameraByConfigId(int[]? entType, int[]? configId, RectTransform rect)
    {
        // Zip would silently stop at the shorter array, so unequal lengths are refused before the
        // pairs are formed.
        if (entType == null || configId == null || entType.Length != configId.Length)
        {
            ZDebug.LogError("传入的实体类别和实体id数量不一致");
            return null;
        }
        // Grouping once by kind spares a walk over all entities for each pair. A kind that is
        // absent gives an empty group, so its pairs yield false and no exception.
        var actors = ZEntityMgr.Instance.EntityDict.Values.ToLookup(actor => (int)actor.EntType);
        return [.. entType.Zip(configId, (type, id) => actors[type].Any(actor => actor.GetAttr<int>(EAttrType.AttrId) == id && IsSeen(actor)))];

        bool IsSeen(ZEntity actor) => ZTransformUtility.ScenceCamera && ZTransformUtility.WorldToLocalPointInRectangle(actor.GetLocalAttrVirtualPos(), rect, false, out _, null, null);
    }
}
