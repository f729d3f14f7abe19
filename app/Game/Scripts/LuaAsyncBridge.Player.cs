/*
 * Lets scripts move, turn and question the player, and other entities where one is passed in. Most
 * calls look up a component and hand the work to it. When the player or the component is missing,
 * commands do nothing and questions get an answer that means no, such as false, -1 or EFailed.
 */
using DAraz;
using Orvex.ZGame;
using Zproto;

namespace Orvex;

partial class LuaAsyncBridge
{
    public static void SetEntityRotation(ZEntity? ent, Quaternion rot)
    {
        if (ent?.GetComponent<MoveComp>() is not { } body)
            return;
        // Turning takes two calls, SimpleRot with the rotation and then SimpleRotGo; SetEntityMove
        // has the same pair for the position.
        body.SimpleRot(rot);
        body.SimpleRotGo(0);
    }

    public static void SetEntityMove(ZEntity? ent, Vector3 newPos, bool isStickGround = false)
    {
        if (ent?.GetComponent<MoveComp>() is not { } body)
            return;
        body.SimpleMove(newPos, isStickGround, false, 0);
        body.SimpleMoveGo(false);
    }

    /// <summary>-1 for one that the player has not.</summary>
    public static int GetBattleResource(int key) => Player?.GetComponent<BattleResComp>()?.GetBattleResByKey(key) ?? -1;

    public static void ChangePlayerWeaponVisible(bool isShow, EModelAlphaSourceType sourceType) =>
        Player?.GetComponent<WeaponComp>()?.ChangeWeaponVisible(isShow, sourceType);

    /// <summary>
    /// The number is cast without a range check, so one that EActorState does not name still
    /// reaches CanEnterState.
    /// </summary>
    public static ECheckEnterResult CanPlayerEnterState(int stateID) =>
        Player?.PlayerCtrlComp?.CanEnterState((EActorState)stateID) ?? ECheckEnterResult.EFailed;

    /// <param name="checkSplit">Sliding down a slope is not standing on it.</param>
    public static bool IsPlayerOnGround(bool checkSplit = true) =>
        Player?.PlayerCtrlComp?.CharCtrl is { IsGrounded: true } body && !(checkSplit && body.IsSlipped);

    /// <summary>
    /// True in the default state only; the pattern also fails when there is no player or no state
    /// machine.
    /// </summary>
    public static bool IsCanHoldWeapon() => Player is { StateMachine.CurrentState: EActorState.ActorStateDefault };

    public static bool LockTargetOrCancel() => Player?.TargetComp?.LockTargetOrCancel() ?? false;

    public static void CancelLockTarget() => Player?.TargetComp?.CancelLock();

    /// <summary>
    /// Without an ISceneZones the answer is false, which a script cannot tell from being outside
    /// the zone.
    /// </summary>
    public static bool IsPlayerInZone(int zoneUid) => Find<ISceneZones>()?.IsPlayerInZone(zoneUid) ?? false;

    public static void SkillSlotChange(int slotId, int skillId) => SkillControlDataMgr.Instance.OnSkillSlotChange(slotId, skillId);

    /// <summary>Sends the player along a path that is stored under this name.</summary>
    public static void SetPlayerWayPoint(string path)
    {
        // Tested before loading, so that no path is read that would then have to be recycled.
        if (Player is not { } player)
            return;
        var way = ClientPathWayJSONSerialize.PathWayBinaryDeSerialize(path);
        // A path that is missing and one without points are treated alike: both are logged, and
        // the player's animation state stays as it was.
        if (way is { Points.Count: > 0 })
        {
            ZEntityHelper.ApplyWayPoint(way, player);
            player.SetAttr(EAttrModelType.EModelDefaultAnimState, 1);
        }
        else
            ZDebug.LogError("[ClientWayPoint]路点数据加载失败，请检查AI配置：Path=" + path);
        // Comes last, because ApplyWayPoint still needs the points, and outside the branches, so
        // that an empty path is given back too.
        way?.Recycle();
    }

    public static void DiscardPlayerWayPoint()
    {
        if (Player is { } player)
            ZEntityHelper.DiscardWayPoint(player);
    }

    /// <summary>
    /// The event carries its type and no data, so listeners have to read the containers themselves.
    /// </summary>
    public static void ContainerDataChanged() => ZWorld.Instance.FireWorldEvent(EEventLocalType.ContainerDataChanged);
}
