/*
 * Gives one model its level by counting it against limits. calcDisplayType culls what has no
 * weight, holds characters, vehicles and NPCs to a crowd limit through tryCheckCullingLimit, and
 * then lets Take find the finest level with a free place. The counters and group sets live on
 * between calls, so the order of calls decides who gets a place. ClearCounts must run before a new
 * sharing starts, or the old places would still count as taken.
 */
using Orvex.Utility.Quality;
using Zproto;

namespace Orvex.ZGame;

// How many models have room in each level, and how far it reaches. The quality grade sets the numbers.
partial class ZModelLodManager
{
    public const float LOD_THRESHOLD = 0.0001f;

    const int Levels = 3;

    readonly HashSet<long> npcGroupSet_ = new(127), charGroupSet_ = new(67);
    readonly int[] lodCounts = new int[Levels], homeLodCounts = new int[Levels];
    int charCount_, npcCount_;

    public float ModelLod0Distance = 12, ModelLod1Distance = 25, ModelLod2Distance = 50, ModelCullDistance = 120, NpcCullDistance = 80;
    public float HomeLod0Distance = 15, HomeLod1Distance = 30, HomeLod2Distance = 60, HomeCullDistance = 120;
    public int ModelLod0Limit = 5, ModelLod1Limit = 15, ModelLod2Limit = 30;
    public int HomeLod0Limit = 20, HomeLod1Limit = 60, HomeLod2Limit = 120;
    public int CharLimit = 60, NpcLimit = 40;

    /// <summary>Squares of the size on the screen, relative to its height, from which on a head or body shows a level.</summary>
    public float HeadLod0SqrRH = 0.0025f, HeadLod1SqrRH = 0.0005f, HeadLod2SqrRH = 0.0001f;
    public float BodyLod0SqrRH = 0.02f, BodyLod1SqrRH = 0.004f, BodyLod2SqrRH = 0.0008f;

    /// <summary>From this level on nothing swings.</summary>
    public float DynamicboneLodLimit = (float)EModelLod.ELod1;

    internal (float, float, float) SizeLimits(EModelLodCheckType type) => type == EModelLodCheckType.EHead
        ? (HeadLod0SqrRH, HeadLod1SqrRH, HeadLod2SqrRH) : (BodyLod0SqrRH, BodyLod1SqrRH, BodyLod2SqrRH);

    void ClearCounts()
    {
        Array.Clear(lodCounts);
        Array.Clear(homeLodCounts);
        (charCount_, npcCount_) = (0, 0);
        npcGroupSet_.Clear();
        charGroupSet_.Clear();
    }

    void calcDisplayType(ModelDisplayItem item)
    {
        if (item.Weight <= 0)
        {
            item.Lod = EModelLod.ECulling;
            return;
        }
        var isPlayers = item.Weight is PLAYER_WEIGHT or PLAYER_VEHICLE_WEIGHT;
        switch (item.EntType)
        {
            // These take no place in lodCounts, so they cannot push a character down a level.
            case EEntityType.EntZone or EEntityType.EntBullet or EEntityType.EntClientBullet or EEntityType.EntDummy:
                item.Lod = EModelLod.ELod0;
                return;
            case EEntityType.EntHouseItem:
                item.Lod = Take(item, homeLodCounts, (HomeLod0Limit, HomeLod1Limit, HomeLod2Limit), (HomeLod0Distance, HomeLod1Distance, HomeLod2Distance));
                return;
            case EEntityType.EntNpc:
                if (!tryCheckCullingLimit(item, npcGroupSet_, npcCount_, NpcLimit, out var npcs))
                    return;
                npcCount_ += npcs;
                break;
            case EEntityType.EntChar:
                // The check stands first because it also sets the charge: with 60 of 60 taken, a
                // lone player still gets in and charCount_ becomes 61. The ECulling it leaves in
                // the item is then overwritten by Take.
                if (!tryCheckCullingLimit(item, charGroupSet_, charCount_, CharLimit, out var characters) && !isPlayers)
                    return;
                charCount_ += characters;
                break;
            case EEntityType.EntVehicle:
                // Here isPlayers stands first, so the player's vehicle skips the check and leaves
                // the group set alone.
                if (!isPlayers && !tryCheckCullingLimit(item, charGroupSet_, charCount_, CharLimit, out _))
                    return;
                break;
        }
        item.Lod = Take(item, lodCounts, (ModelLod0Limit, ModelLod1Limit, ModelLod2Limit), (ModelLod0Distance, ModelLod1Distance, ModelLod2Distance));
    }

    /// <summary>A group has room as a whole or not at all.</summary>
    static bool tryCheckCullingLimit(ModelDisplayItem item, HashSet<long> groupSet, int nowCount, int limit, out int charged)
    {
        // The member that enters the group in the set pays for all; later ones pay 0 and pass even
        // at the limit. With 58 of 60 taken, a group of 3 would make 61 and is culled without
        // being entered.
        charged = item.GroupCount > 1 && groupSet.Contains(item.GroupId) ? 0 : item.GroupCount;
        if (charged > 0 && nowCount + charged > limit)
        {
            item.Lod = EModelLod.ECulling;
            return false;
        }
        if (item.GroupCount > 1)
            groupSet.Add(item.GroupId);
        return true;
    }

    static EModelLod Take(ModelDisplayItem item, int[] counts, (int, int, int) limits, (float, float, float) distances)
    {
        for (var lod = EModelLod.ELod0; lod <= EModelLod.ELod2; lod++)
        {
            var (i, limit, distance) = lod switch
            {
                EModelLod.ELod0 => (0, limits.Item1, distances.Item1),
                EModelLod.ELod1 => (1, limits.Item2, distances.Item2),
                _ => (2, limits.Item3, distances.Item3),
            };
            // A full level is skipped for everybody, a distant one unless MinLod promises it. With
            // the defaults, a model with MinLod ELod1 at distance 40 misses ELod0, as 40 >= 12,
            // but takes ELod1 although 40 is beyond 25, if fewer than 15 are there.
            if (counts[i] >= limit || item.MinLod > lod && item.Dis >= distance)
                continue;
            counts[i]++;
            return lod;
        }
        // Has neither limit nor distance, so whoever got this far is not culled for want of a
        // place.
        return EModelLod.ELod3;
    }
}
