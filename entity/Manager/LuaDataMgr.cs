/*
 * Keeps three sets of characters that ZEntityMgr consults when it decides which other players are
 * drawn. Callers hand in char ids, and every path ends in the single-id Change, which turns them
 * into entity uuids. Replacing empties a set first, while updating only adds or removes what is
 * named.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>Whom the player knows, as the scripts tell it. The entity manager shows these characters when others are hidden.</summary>
public sealed class LuaDataMgr : ZSingleton<LuaDataMgr>, ILifecycle
{
    /// <summary>
    /// Holds entity uuids, not char ids, because the visibility check looks up the Uuid of an
    /// entity.
    /// </summary>
    public HashSet<long> FriendUuidSet { get; } = new(32);

    /// <summary>Members of the player's guild.</summary>
    public HashSet<long> UnionUuidSet { get; } = new(64);

    /// <summary>Those who are on the photo that is being taken.</summary>
    public HashSet<long> CameraMemberUuidSet { get; } = new(32);

    public void Init() { }

    public void UnInit() { }

    public void InitFriendIdCache(ZList<long> friendList) => Replace(FriendUuidSet, friendList);

    public void UpdateFriendIdCache(ZList<long> updateFriendList, bool isAdd) => Change(FriendUuidSet, updateFriendList, isAdd);

    public void SyncAllUnionMemberCharId(ZList<long> unionIdList) => Replace(UnionUuidSet, unionIdList);

    public void SyncUnionMemberCharId(ZList<long> unionIdList, bool isAdd) => Change(UnionUuidSet, unionIdList, isAdd);

    public void InitCameraMemberCharIdCache(ZList<long> cameraMemberList) => Replace(CameraMemberUuidSet, cameraMemberList);

    public void UpdateCameraMemberCharIdCache(long charId, bool isAdd)
    {
        Change(CameraMemberUuidSet, charId, isAdd);
        // The set must change first, since the refresh reads it. The other methods here ask for no
        // refresh, so their changes show when visibility is next decided.
        ZEntityMgr.Instance.ForceRefreshCharVisible(EVisibleSource.ETakePhotos);
    }

    public void ClearCameraMemberCharIdCache() => CameraMemberUuidSet.Clear();

    static void Replace(HashSet<long> set, ZList<long> charIds)
    {
        set.Clear();
        Change(set, charIds, true);
    }

    static void Change(HashSet<long> set, ZList<long> charIds, bool isAdd)
    {
        foreach (var charId in charIds)
            Change(set, charId, isAdd);
    }

    /// <summary>
    /// Adding an id twice or removing an absent one changes nothing.
    /// </summary>
    static void Change(HashSet<long> set, long charId, bool isAdd)
    {
        if (isAdd)
            set.Add(ZEntity.CharIdToUuid(charId));
        else
            set.Remove(ZEntity.CharIdToUuid(charId));
    }
}
