/*
 * Loads the relations between camps from a table and answers how two entities stand to each other.
 * The answer is sought in steps: first what an entity says of the player, then the relation for
 * the current scene, then the one for map 0, and friendly if none is found. IsHostile, IsNeutral,
 * IsFriendly, IsTeam and IsHitable all go through the same entity lookup with the player's step
 * switched on. InitAsync must have filled relations_ before that, or camps count as friendly.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Halvor;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How entities stand to each other.</summary>
public sealed class ZCampMgr : ZSingleton<ZCampMgr>, ILifecycle, IInitAsync
{
    /// <summary>The map whose relations hold wherever a scene has none of its own.</summary>
    const int Everywhere = 0;

    readonly Dictionary<(int Map, CampKey Camps), ECampRelation> relations_ = [];

    public void Init() { }

    public VeltTask InitAsync()
    {
        // An entry holds two camps and their relation. One with fewer than three numbers is logged
        // and skipped, and a later entry for the same map and camps replaces the earlier one.
        foreach (var (_, row) in CampRelationshipTableBase.Rows)
            for (var i = 0; i < row.RelationshipID.Length; i++)
                if (row.RelationshipID[i] is { Length: >= 3 } pair)
                    relations_[(row.MapId, new(pair[0], pair[1]))] = (ECampRelation)pair[2];
                else
                    ZDebug.LogError("阵营关系配置错误 元素个数不匹配 应至少有三个元素");
        if (!relations_.Keys.Any(static key => key.Map == Everywhere))
            ZDebug.LogError("[ZCampMgr] no camps are hostile anywhere but in scenes of their own");
        return VeltTask.Completed;
    }

    public void UnInit() => relations_.Clear();

    /// <returns>friendly for camps that nobody has said anything about</returns>
    public ECampRelation GetCampRelation(int camp1, int camp2)
    {
        var camps = new CampKey(camp1, camp2);
        // The fallback works per pair of camps: a scene that sets one pair still takes its other
        // pairs from map 0.
        return relations_.TryGetValue((SceneMgr.Instance.SceneId, camps), out var relation) || relations_.TryGetValue((Everywhere, camps), out relation)
            ? relation : ECampRelation.Friendly;
    }

    /// <param name="isReadCampPlayer">what the server says of the player comes before the camps</param>
    public ECampRelation GetCampRelation(ZEntity? entity1, ZEntity? entity2, bool isReadCampPlayer)
    {
        // A missing entity counts as friendly, so IsHostile is false and IsFriendly true for null.
        if (entity1 == null || entity2 == null)
            return ECampRelation.Friendly;
        if (isReadCampPlayer && campWithPlayer(entity1, entity2, out var relation))
            return relation;
        relation = GetCampRelation(entity1.GetCampId(), entity2.GetCampId());
        // Team replaces nothing but friendly, so hostile camps stay hostile within a team, and
        // team id 0 means no team. Team mates found here therefore fail IsFriendly and pass
        // IsTeam. An answer from campWithPlayer has already returned and does not get this far.
        return relation == ECampRelation.Friendly && entity1.GetTeamId() is not 0 and var team && team == entity2.GetTeamId() ? ECampRelation.Team : relation;
    }

    public bool IsHostile(ZEntity? entity1, ZEntity? entity2) => GetCampRelation(entity1, entity2, true) == ECampRelation.Hostile;

    public bool IsNeutral(ZEntity? entity1, ZEntity? entity2) => GetCampRelation(entity1, entity2, true) == ECampRelation.Neutral;

    public bool IsFriendly(ZEntity? entity1, ZEntity? entity2) => GetCampRelation(entity1, entity2, true) == ECampRelation.Friendly;

    public bool IsTeam(ZEntity? entity1, ZEntity? entity2) => GetCampRelation(entity1, entity2, true) == ECampRelation.Team;

    /// <summary>
    /// A null or empty list allows no hit at all.
    /// </summary>
    public bool IsHitable(ZEntity? entity1, ZEntity? entity2, ZList<int>? hitableRelations) =>
        hitableRelations is { Count: > 0 } && hitableRelations.Contains((int)GetCampRelation(entity1, entity2, true));

    /// <summary>
    /// The relation is read from the entity opposite the player's. If both are the player's,
    /// entity2 is read. None means nothing was said, and the caller goes on to the camps.
    /// </summary>
    static bool campWithPlayer(ZEntity entity1, ZEntity entity2, out ECampRelation relation)
    {
        relation = IsOfPlayer(entity1) ? entity2.GetCampWithPlayer() : IsOfPlayer(entity2) ? entity1.GetCampWithPlayer() : ECampRelation.None;
        return relation != ECampRelation.None;
    }

    static bool IsOfPlayer(ZEntity entity) => entity.IsPlayer || entity.IsBelongPlayer;
}
