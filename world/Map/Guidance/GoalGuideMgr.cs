/*
 * Leads the player to the first goal of the followed quest and watches distances to goals that
 * scripts register. SetQuestGoalGuide stores the goal in followed_ and marks the way as outdated;
 * Update then lets FollowPath ask for a new line, and afterwards tests the registered distances.
 * Both run only between OnEndSwitchScene and OnLeaveScene, while isCheckDist_ is true and a player
 * exists. The effect methods are the thin layer through which GuidePath draws, hides and removes
 * its marks.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Halvor;
using Orvex.ZEffect;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Guides the player to goals that scripts name, and tells them when he is there.</summary>
public sealed partial class GoalGuideMgr(IFunctionOpenService functionOpenService, IPlayerEntityService playerEntityService)
    : ZSingleton<GoalGuideMgr>, ILifecycle, IUpdate, ILoginLogout, ISceneLifecycle
{
    /// <summary>
    /// By the id that the script chose; adding the same id again replaces the earlier check.
    /// </summary>
    readonly Dictionary<int, (GoalPosInfo Goal, float Distance)> checkGoalDict_ = new(8);
    /// <summary>
    /// Ids reached in the present Update. They are gathered here first, so that checkGoalDict_
    /// isn't changed while it is being enumerated.
    /// </summary>
    readonly List<int> removeList_ = new(8);
    /// <summary>
    /// Uids of all goals of the quest, not just of the followed one; MarkNpc looks people up in it.
    /// </summary>
    readonly HashSet<int> questGoals_ = [];
    bool isCheckDist_;

    public void Init() => isCheckDist_ = false;

    public void UnInit()
    {
        ClearAll();
        OnLogout();
    }

    public void OnLogin() { }

    public void OnLogout()
    {
        // Cleared before the way is forgotten, so that nothing asks for a new one. ForgetWay also
        // raises the request number, by which a late reply is dropped.
        followed_ = null;
        ForgetWay();
    }

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene()
    {
        isCheckDist_ = true;
        RecalculateGuidePath();
    }

    public void OnLeaveScene()
    {
        // The followed goal is kept, so the line can be asked for afresh when the next scene is
        // ready.
        isCheckDist_ = false;
        ForgetWay();
    }

    /// <summary>
    /// 0 stands for kinds that are no entity, such as Point; GoalPosInfo.EntUuid relies on that.
    /// The pairs must match those of EntTypeToPosType.
    /// </summary>
    public static int PosTypeToEntType(EGoalPosType posType) => posType switch
    {
        EGoalPosType.Npc => (int)EEntityType.EntNpc,
        EGoalPosType.Monster => (int)EEntityType.EntMonster,
        EGoalPosType.Zone => (int)EEntityType.EntZone,
        EGoalPosType.SceneObject => (int)EEntityType.EntSceneObject,
        EGoalPosType.Char => (int)EEntityType.EntChar,
        EGoalPosType.Collection => (int)EEntityType.EntCollection,
        _ => 0,
    };

    public static int EntTypeToPosType(int entType) => (int)((EEntityType)entType switch
    {
        EEntityType.EntNpc => EGoalPosType.Npc,
        EEntityType.EntMonster => EGoalPosType.Monster,
        EEntityType.EntZone => EGoalPosType.Zone,
        EEntityType.EntSceneObject => EGoalPosType.SceneObject,
        EEntityType.EntChar => EGoalPosType.Char,
        EEntityType.EntCollection => EGoalPosType.Collection,
        _ => EGoalPosType.None,
    });

    /// <summary>The zone in one scene that leads to a neighbouring one; 0 for none.</summary>
    public int GetTpZoneUidBetweenScene(int fromScene, int toScene)
    {
        if (!NeighbouringSceneTableBase.Rows.TryGetValue(fromScene, out var row, false))
            return 0;
        // The two columns belong together by position, and Portal may be the shorter one. With
        // neighbours 5, 8 and the single portal 101, scene 5 gives 101 and scene 8 gives 0. Only
        // direct neighbours are found, no way through several scenes.
        for (var i = 0; i < row.NeighbouringScene.Length; i++)
            if (row.NeighbouringScene[i] == toScene)
                return i < row.Portal.Length ? row.Portal[i] : 0;
        return 0;
    }

    public long ShowGuideEffect(Vector3 pos, string? addr, float time)
    {
        // The returned uid is the handle for hiding and removing the effect, so the caller has to
        // keep it.
        var context = EffectContext.Rent(addr ?? "", EEffectType.Normal, EShowInfoType.EAttack);
        (context.DestroyTime, context.Position, context.IgnoreCullingLimit) = (time, pos, true);
        return ZEffectManager.Instance.AddEffect(context);
    }

    public void ClearGuideEffect(long uid) => ZEffectManager.Instance.RemoveEffect(uid);

    public void SetGuideEffectVisible(long uid, bool visible) => ZEffectManager.Instance.SetEffectVisible(uid, visible);

    /// <summary>Replaces the goals of the followed quest.</summary>
    public void SetQuestGoalGuide(ZList<GoalPosInfo>? goals)
    {
        // The set must be complete before the people are marked below. Null or an empty list
        // leaves it empty and followed_ null, which takes away the line and resets the signs.
        questGoals_.Clear();
        followed_ = goals is { Count: > 0 } ? goals[0] : null;
        for (var i = 0; i < goals?.Count; i++)
            questGoals_.Add(goals[i].Uid);
        RecalculateGuidePath();
        // People who are already there are marked anew, those who have just ceased to be a goal
        // included.
        foreach (var npc in ZEntityMgr.Instance.NpcDict.Values)
            MarkNpc(npc);
    }

    /// <summary>Signs over people are seen from afar only where a goal is.</summary>
    public void MarkNpc(ZEntity npc) => HudUtility.SetHudDisplayValue(npc.Model, EHudDisplaySource.EQuestGoal, !questGoals_.Contains((int)npc.EntId));

    /// <summary>Tells scripts once when the player comes so near.</summary>
    public void AddGoalDistanceCheck(int checkId, GoalPosInfo goal, float distance) => checkGoalDict_[checkId] = (goal, distance);

    public void RemoveGoalDistanceCheck(int checkId) => checkGoalDict_.Remove(checkId);

    /// <summary>
    /// Drops the distance checks only; the followed goal and its line stay.
    /// </summary>
    public void ClearAll()
    {
        checkGoalDict_.Clear();
        removeList_.Clear();
    }

    public void Update(float deltaTime)
    {
        if (!isCheckDist_ || ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        var position = player.GetLocalAttrVirtualPos();
        // Comes before the test for an empty dictionary, because the line must be kept up even
        // when no script waits for a distance.
        FollowPath(position, deltaTime);
        if (checkGoalDict_.Count == 0)
            return;
        // Squares are compared to save the root, and the edge counts as reached: 3 and 4 metres
        // off along two axes gives 25, which meets a distance of 5. Goals in other scenes just
        // wait.
        foreach (var (id, (goal, distance)) in checkGoalDict_)
            if (goal.SceneId == SceneMgr.Instance.SceneId && (goal.Pos - position).SquaredLength <= distance * distance)
                removeList_.Add(id);
        // Scripts may ask for the same again when they hear of it.
        foreach (var id in removeList_)
            checkGoalDict_.Remove(id);
        // Goes by index, since a script may call ClearAll while it is told. The list is then empty
        // and the loop ends, where an enumerator would throw.
        for (var i = 0; i < removeList_.Count; i++)
            CallLuaBridge.SendEvent("GOAL_DISTANCE_REACH", removeList_[i]);
        removeList_.Clear();
    }
}
