/*
 * Keeps side tables of the living entities, so that callers find them by kind, place, boss or
 * summoner without a scan. AddEntity calls AddRelation once the entity is created, and
 * RemoveEntityCtrl calls RemoveRelation after taking it out of entityDict_. ClearEntities empties
 * the tables through ClearRelation, and a player that it keeps is not entered again. The tables
 * must change together with entityDict_, or lookups would return entities that have ended.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

// The same entities by what they are, by their place in the scene and by who summoned them.
partial class ZEntityMgr
{
    readonly Dictionary<long, ZEntity> levelEntityDict_ = new(128);
    readonly ZDictionary<long, SimpleHashSet<long>> summonDict_ = ZDictionary<long, SimpleHashSet<long>>.Rent(8, true);

    public Dictionary<long, ZEntity> BossDict { get; } = [];

    public Dictionary<long, ZEntity> MonsterDict { get; } = new(64);

    public Dictionary<long, ZEntity> NpcDict { get; } = new(64);

    public Dictionary<long, ZEntity> ToyDict { get; } = new(64);

    public Dictionary<long, ZEntity> CollectionDict { get; } = new(64);

    public Dictionary<long, ZEntity> ZoneDict { get; } = new(64);

    /// <summary>
    /// AddRelation does not fill this one, but RemoveRelation and ClearRelation empty it, so an
    /// entity that leaves needs no call of RemoveCanHitSceneObject.
    /// </summary>
    public Dictionary<long, ZEntity> CanHitSceneObjDict { get; } = [];

    /// <summary>Characters of players. After the first change of scene the local one is missing.</summary>
    public List<long> CharIdList { get; } = new(64);

    public void AddCanHitSceneObject(ZEntity sceneObject) => CanHitSceneObjDict.TryAdd(sceneObject.Uuid, sceneObject);

    public void RemoveCanHitSceneObject(ZEntity sceneObject) => CanHitSceneObjDict.Remove(sceneObject.Uuid);

    /// <summary>Whom an entity summoned, directly or through others.</summary>
    public bool TryGetSummonerSet(long uuid, [NotNullWhen(true)] out SimpleHashSet<long>? summoned) => summonDict_.TryGetValue(uuid, out summoned);

    Dictionary<long, ZEntity>? TableOf(EEntityType type) => type switch
    {
        EEntityType.EntMonster => MonsterDict,
        EEntityType.EntNpc => NpcDict,
        EEntityType.EntZone => ZoneDict,
        EEntityType.EntCollection => CollectionDict,
        EEntityType.EntToy => ToyDict,
        _ => null,
    };

    void AddRelation(ZEntity e)
    {
        TableOf(e.EntType)?.TryAdd(e.Uuid, e);
        if (e.IsBoss)
            BossDict.TryAdd(e.Uuid, e);
        if (e.EntType == EEntityType.EntChar)
        {
            if (!CharIdList.Contains(e.CharId))
                CharIdList.Add(e.CharId);
        }
        else if (e.EntId > 0)
        {
            var levelUuid = GetLevelEntityLevelUuId(e.EntType, e.EntId);
            if (levelEntityDict_.ContainsKey(levelUuid))
                ZDebug.LogError("duplicate add level entity:entType={0}, entId={1}", e.EntType, e.EntId);
            // The latest arrival takes the place; RemoveFromLevel gives it back to an earlier one
            // that is still there.
            levelEntityDict_[levelUuid] = e;
        }
        if (e.SummonUuid <= 0)
            return;
        AddSummoned(e.SummonUuid, e.Uuid);
        if (e.TopSummonUuid > 0)
            AddSummoned(e.TopSummonUuid, e.Uuid);
    }

    /// <summary>
    /// Also runs for an entity whose creation failed before AddRelation, so each step must bear
    /// entries that are not there.
    /// </summary>
    void RemoveRelation(ZEntity e)
    {
        TableOf(e.EntType)?.Remove(e.Uuid);
        BossDict.Remove(e.Uuid);
        CanHitSceneObjDict.Remove(e.Uuid);
        if (e.EntType == EEntityType.EntChar)
            CharIdList.Remove(e.CharId);
        else if (e.EntId > 0)
            RemoveFromLevel(e);
        // Drops the set of those that e itself summoned; when they leave later, RemoveSummoned may
        // find no set and then does nothing.
        summonDict_.Remove(e.Uuid);
        RemoveSummoned(e.SummonUuid, e.Uuid);
        RemoveSummoned(e.TopSummonUuid, e.Uuid);
    }

    void RemoveFromLevel(ZEntity e)
    {
        var levelUuid = GetLevelEntityLevelUuId(e.EntType, e.EntId);
        // With A and then B at one place the table holds B: removing A stops here, and removing B
        // puts A back.
        if (levelEntityDict_.GetValueOrDefault(levelUuid) != e)
            return;
        levelEntityDict_.Remove(levelUuid);
        // Another one may stand at the same place.
        foreach (var other in entityDict_.Values)
            if (other != e && other.EntId == e.EntId && other.EntType == e.EntType)
                levelEntityDict_[levelUuid] = other;
    }

    void ClearRelation()
    {
        foreach (var table in (ReadOnlySpan<Dictionary<long, ZEntity>>)
            [BossDict, MonsterDict, NpcDict, ToyDict, CollectionDict, ZoneDict, CanHitSceneObjDict, levelEntityDict_])
            table.Clear();
        CharIdList.Clear();
        summonDict_.Clear();
    }

    void AddSummoned(long summoner, long uuid)
    {
        if (!summonDict_.TryGetValue(summoner, out var summoned))
            summonDict_.Add(summoner, summoned = SimpleHashSet<long>.Rent());
        summoned.Add(uuid);
    }

    /// <summary>
    /// A set that becomes empty stays until its summoner leaves or the tables are cleared, so
    /// TryGetSummonerSet can return true with an empty set.
    /// </summary>
    void RemoveSummoned(long summoner, long uuid)
    {
        if (summonDict_.TryGetValue(summoner, out var summoned))
            summoned.Remove(uuid);
    }
}
