/*
 * Describes one goal as a value: who guides there, the scene, the table id, the kind and the
 * position. The shorter constructor fills the other fields first and then lets Find look up the
 * position, by a route that depends on the kind and on whether the scene is the present one.
 * Equality and hash code agree on which fields count, so goals can serve as keys.
 */
using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

/// <summary>A place that somebody guides the player to. The mark on it and the entity that it may be make no difference between two.</summary>
public struct GoalPosInfo : IEquatable<GoalPosInfo>
{
    /// <summary>
    /// Room for the uids of one scene within a global id. A Uid has to stay below it, or it would
    /// run into the ids of the next scene.
    /// </summary>
    const int IdsPerScene = 10_000_000;
    /// <summary>
    /// Compared with a squared distance, so it allows about 0.00001 metres between two positions.
    /// </summary>
    const float Same = 9.99999944e-11f;

    /// <summary>Who guides there.</summary>
    public int Source;
    public int SceneId;

    /// <summary>In the tables of the scene.</summary>
    public int Uid;
    public EGoalPosType PosType;
    /// <summary>
    /// Stays at zero when the tables don't know the place, so zero alone doesn't prove that it was
    /// found.
    /// </summary>
    public Vector3 Pos;
    public bool IsShowTrackFlagUI;

    /// <summary>Of one entity, or the row of something that is collected.</summary>
    public long ExtraUuid;

    public GoalPosInfo(int source, int sceneId, int uid, EGoalPosType posType, Vector3 pos, bool isShowTrackFlagUI, long extraUuid) =>
        (Source, SceneId, Uid, PosType, Pos, IsShowTrackFlagUI, ExtraUuid) = (source, sceneId, uid, posType, pos, isShowTrackFlagUI, extraUuid);

    /// <summary>Finds the place in the tables.</summary>
    public GoalPosInfo(int source, int sceneId, int uid, EGoalPosType posType, long extraUuid)
        : this(source, sceneId, uid, posType, default, true, extraUuid)
    {
        // Only an array of exactly three numbers makes a position; null and other lengths leave
        // Pos as it is.
        if (Find() is { Length: 3 } place)
            Pos = place.ToVector3();
    }

    /// <summary>
    /// A default value has the Uid 0 and so counts as no goal.
    /// </summary>
    public readonly bool IsExist => Uid != 0;

    /// <summary>
    /// An explicit id wins. Otherwise one is built from kind and Uid, and kinds without an entity,
    /// such as Point, give 0.
    /// </summary>
    public readonly long EntUuid => ExtraUuid != 0 ? ExtraUuid
        : GoalGuideMgr.PosTypeToEntType(PosType) is not 0 and var type ? EntityUuid.OfEntity((Zproto.EEntityType)type, Uid) : 0;

    readonly NumberArray? Find()
    {
        // Collected things are found by ExtraUuid and not by Uid, whatever the scene, so this
        // comes before the scenes are told apart.
        if (PosType == EGoalPosType.Collection)
            return CollectionEnrichmentTableBase.Rows.TryGetValue(ExtraUuid, out var collection, true) ? collection.CenterPosition : null;
        var scenes = SceneConfigMgr.Instance;
        // In the present scene the plain Uid is enough. Kinds not listed, such as Char, have no
        // fixed place here and give null.
        if (SceneId == SceneMgr.Instance.SceneId)
            return PosType switch
            {
                EGoalPosType.Point => scenes.TryGetScenePointEntity(Uid, out var point, true) ? point.Position : null,
                EGoalPosType.Npc => scenes.TryGetNpcEntity(Uid, out var npc, true) ? npc.Position : null,
                EGoalPosType.Monster => scenes.TryGetMonsterEntity(Uid, out var monster, true) ? monster.Position : null,
                EGoalPosType.Zone => scenes.TryGetZoneEntity(Uid, out var zone, true) ? zone.Position : null,
                EGoalPosType.SceneObject => scenes.TryGetSceneObjectEntity(Uid, out var sceneObject, true) ? sceneObject.Position : null,
                _ => null,
            };
        // Other scenes are looked up in global tables, whose ids join scene and Uid: scene 7 with
        // Uid 123 gives 70,000,123. As an int this holds each Uid below the limit for scenes up to
        // 213.
        var id = SceneId * IdsPerScene + Uid;
        return PosType switch
        {
            EGoalPosType.Point => ScenePointInfoGlobalTableBase.Rows.TryGetValue(id, out var point, true) ? point.Position : null,
            EGoalPosType.Npc => NpcEntityGlobalTableBase.Rows.TryGetValue(id, out var npc, true) ? npc.Position : null,
            EGoalPosType.Monster => MonsterEntityGlobalTableBase.Rows.TryGetValue(id, out var monster, true) ? monster.Position : null,
            EGoalPosType.Zone => ZoneEntityGlobalTableBase.Rows.TryGetValue(id, out var zone, true) ? zone.Position : null,
            EGoalPosType.SceneObject => SceneObjectEntityGlobalTableBase.Rows.TryGetValue(id, out var sceneObject, true) ? sceneObject.Position : null,
            _ => null,
        };
    }

    /// <summary>
    /// The position is compared with a tolerance, since it may have been computed or read by
    /// different ways.
    /// </summary>
    public readonly bool Equals(GoalPosInfo other) =>
        (Source, SceneId, Uid, PosType) == (other.Source, other.SceneId, other.Uid, other.PosType) && (Pos - other.Pos).SquaredLength < Same;

    public override readonly bool Equals(object? obj) => obj is GoalPosInfo other && Equals(other);

    /// <summary>
    /// Pos is left out on purpose: two goals a hair apart are equal and must have the same hash. A
    /// field that Equals ignores must not be added here either.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(Source, SceneId, Uid, PosType);
}
