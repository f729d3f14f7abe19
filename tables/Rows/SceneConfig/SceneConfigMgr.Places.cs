/*
 * Finds placed rows and positions in two ways. Lookups for the current scene use the loaded
 * tables, first the scene's own and then its parent's, with the plain id. GetGlobalTablePos
 * instead reads global tables that cover other scenes as well, under an id that combines scene and
 * entity. Positions that cannot be found come back as the zero vector, which callers cannot tell
 * from a real position there.
 */
using System.Diagnostics.CodeAnalysis;
using Halvor;
using Halvor.Table;
using Orvex.ZGame;
using Zproto;

namespace Orvex;

// What is placed in the current scene or its parent, and where.
partial class SceneConfigMgr
{
    /// <summary>
    /// Spacing between the id ranges of two scenes in the global tables. An entity id must stay
    /// below it, or it would run into the next scene's range.
    /// </summary>
    const int IdsPerScene = 10_000_000;

    public bool TryGetScenePointEntity(int entId, [MaybeNullWhen(false)] out ScenePointInfoTableBase row, bool errorWhenNotFound) =>
        TryGet(SceneEntity.ScenePoint, ParentSceneEntity.ScenePoint, entId, out row, errorWhenNotFound);

    public bool TryGetNpcEntity(int entId, [MaybeNullWhen(false)] out NpcEntityTableBase row, bool errorWhenNotFound) =>
        TryGet(SceneEntity.Npc, ParentSceneEntity.Npc, entId, out row, errorWhenNotFound);

    public bool TryGetMonsterEntity(int entId, [MaybeNullWhen(false)] out MonsterEntityTableBase row, bool errorWhenNotFound) =>
        TryGet(SceneEntity.Monster, ParentSceneEntity.Monster, entId, out row, errorWhenNotFound);

    public bool TryGetZoneEntity(int entId, [MaybeNullWhen(false)] out ZoneEntityTableBase row, bool errorWhenNotFound) =>
        TryGet(SceneEntity.Zone, ParentSceneEntity.Zone, entId, out row, errorWhenNotFound);

    public bool TryGetSceneObjectEntity(int entId, [MaybeNullWhen(false)] out SceneObjectEntityTableBase row, bool errorWhenNotFound) =>
        TryGet(SceneEntity.SceneObject, ParentSceneEntity.SceneObject, entId, out row, errorWhenNotFound);

    public bool TryGetCollectionEntity(int entId, [MaybeNullWhen(false)] out CollectionEntityTableBase row, bool errorWhenNotFound) =>
        TryGet(SceneEntity.Collection, ParentSceneEntity.Collection, entId, out row, errorWhenNotFound);

    /// <summary>
    /// The scene's own row wins when both tables have the id, because the parent is asked only
    /// after a miss. The error flag is passed to each lookup that is made.
    /// </summary>
    static bool TryGet<TRow>(ZTable<int, TRow> scene, ZTable<int, TRow> parent, int entId, [MaybeNullWhen(false)] out TRow row, bool errorWhenNotFound)
        where TRow : TableRow, ZTableRow<int>, new() =>
        scene.TryGetValue(entId, out row, errorWhenNotFound) || parent.TryGetValue(entId, out row, errorWhenNotFound);

    /// <summary>Whoever makes it, and in whatever layer.</summary>
    public IPlacedRow? FindPlaced(EEntityType type, int entId, bool errorWhenNotFound) => type switch
    {
        EEntityType.EntMonster => TryGetMonsterEntity(entId, out var monster, errorWhenNotFound) ? monster : null,
        EEntityType.EntNpc => TryGetNpcEntity(entId, out var npc, errorWhenNotFound) ? npc : null,
        EEntityType.EntSceneObject => TryGetSceneObjectEntity(entId, out var sceneObject, errorWhenNotFound) ? sceneObject : null,
        EEntityType.EntZone => TryGetZoneEntity(entId, out var zone, errorWhenNotFound) ? zone : null,
        EEntityType.EntCollection => TryGetCollectionEntity(entId, out var collection, errorWhenNotFound) ? collection : null,
        _ => null,
    };

    /// <summary>
    /// Tells who makes an entity. Kinds that FindPlaced does not handle, such as traps, give false
    /// and source type 0.
    /// </summary>
    public bool TryGetEntitySourceType(int entType, int entId, out EEntitySourceType sourceType)
    {
        // Monsters are not looked up: the result is true with source type 0, whatever the id.
        var isMonster = (EEntityType)entType == EEntityType.EntMonster;
        var row = isMonster ? null : FindPlaced((EEntityType)entType, entId, true);
        sourceType = (EEntitySourceType)(row?.SourceType ?? 0);
        return isMonster || row != null;
    }

    /// <summary>Where a path to something in any scene ends.</summary>
    public Vector3 GetGlobalTablePos(int sceneId, int uid, EGoalPosType posType)
    {
        // Entity 123 of scene 8 has the global id 80000123.
        var id = sceneId * IdsPerScene + uid;
        var goal = posType switch
        {
            EGoalPosType.Point => Goal<ScenePointInfoGlobalTableBase>(id),
            EGoalPosType.Npc => Goal<NpcEntityGlobalTableBase>(id),
            EGoalPosType.Monster => Goal<MonsterEntityGlobalTableBase>(id),
            EGoalPosType.Zone => Goal<ZoneEntityGlobalTableBase>(id),
            EGoalPosType.SceneObject => Goal<SceneObjectEntityGlobalTableBase>(id),
            _ => null,
        };
        // A goal can name a point of the same scene where the path should end instead. With scene
        // 8 and PathFindingPoint 45 the point 80000045 replaces the goal. The step is taken once,
        // and if that point is missing the result is the zero vector, not the first goal's
        // position.
        if (goal is { PathFindingPoint: not 0 })
            goal = Goal<ScenePointInfoGlobalTableBase>(sceneId * IdsPerScene + goal.PathFindingPoint);
        return goal?.Position.ToVector3() ?? default;
    }

    /// <summary>
    /// Gives null for a missing row, which lets the caller treat it like an unknown goal type.
    /// </summary>
    static IGoalRow? Goal<TRow>(int id) where TRow : TableRow, IGoalRow, ZTableRow<int>, new() =>
        ZAllTable.GetTableInt<TRow>(false)!.TryGetValue(id, out var row) ? row : null;

    /// <summary>
    /// The uid is the key as it stands, without a scene part.
    /// </summary>
    public Vector3 GetCollectionTablePos(long uid) =>
        CollectionEnrichmentTableBase.Rows.TryGetValue(uid, out var row) ? row.CenterPosition.ToVector3() : default;

    /// <summary>
    /// Uses the plain uid in the loaded tables and, unlike GetGlobalTablePos, does not follow a
    /// PathFindingPoint.
    /// </summary>
    public Vector3 GetCurrentSceneTablePos(EGoalPosType posType, int uid)
    {
        var position = posType switch
        {
            EGoalPosType.Point => TryGetScenePointEntity(uid, out var point, true) ? point.Position : null,
            EGoalPosType.Npc => TryGetNpcEntity(uid, out var npc, true) ? npc.Position : null,
            EGoalPosType.Monster => TryGetMonsterEntity(uid, out var monster, true) ? monster.Position : null,
            EGoalPosType.Zone => TryGetZoneEntity(uid, out var zone, true) ? zone.Position : null,
            EGoalPosType.SceneObject => TryGetSceneObjectEntity(uid, out var sceneObject, true) ? sceneObject.Position : null,
            _ => null,
        };
        // The pattern covers a missing row and an unknown goal type, which are null, as well as an
        // array that does not hold exactly three numbers.
        return position is { Length: 3 } ? position.ToVector3() : default;
    }
}
