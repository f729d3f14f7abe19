using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Quilmet.ZRpc;
using Zproto;

namespace Zservice;

/// <summary>
/// Hands what the world server tells to those who own it. Handlers with an empty body leave the notification to its
/// subscribers and to the scripts. What a part of the game that is not there would get is dropped.
/// </summary>
public sealed partial class WorldNtfImpl(
    ZWorld world, SceneSwitchController sceneSwitch,
    ServerStateEntityMgr? objects = null, ICfgTimerService? timers = null, ITimeEventSchedulerService? schedule = null,
    IFunctionOpenService? functions = null, IInteractions? interactions = null) : IWorldNtfStub
{
    static PlayerEnt? Player => ZEntityMgr.Instance.PlayerEnt;

    public void EnterGame(IStubCall call) => LuaClient.Instance?.CallTableFunc(null, "Z.Game.OnEnterGame");

    public void SyncServerTime(IStubCall call, long clientMilliseconds, long serverMilliseconds)
    {
        ZServerTime.Instance.UpdateServerTime(clientMilliseconds, serverMilliseconds);
        schedule?.StartScheduler();
    }

    public void NotifyTimerList(IStubCall call, NotifyTimerListParam? timerInfo)
    {
        timers?.AddNewConfigData(timerInfo);
        schedule?.StartScheduler();
    }

    public void NotifyTimerUpdate(IStubCall call, TimerInfo? timerInfo)
    {
        timers?.UpdateNewConfigData(timerInfo);
        schedule?.StartScheduler();
    }

    public void NotifyUserCloseFunction(IStubCall call, NotifyFunctionParams? vParam) => functions?.NotifyUserCloseFunction(vParam);

    public void NotifyServerCloseFunction(IStubCall call, NotifyFunctionParams? vParam) => functions?.NotifyServerCloseFunction(vParam);

    /// <summary>Asks the player to press a key in time.</summary>
    public void QteBegin(IStubCall call, uint qteId)
    {
        world.FireWorldEvent(EEventLocalType.QTECreate, (int)qteId);
        CallLuaBridge.DispatchEvent("CreateQteUIUnit", (int)qteId);
    }

    /// <summary>No connection is made any more.</summary>
    public void NotifyClientKickOff(IStubCall call, EErrorCode errCode)
    {
        world.FireWorldEvent(EEventLocalType.KickOff, (int)errCode);
        CallLuaBridge.SendEvent("KICK_OFF_SERVER", (int)errCode);
    }

    /// <summary>Whom the skill is meant for is the client's own choice.</summary>
    public void SyncClientUseSkill(IStubCall call, long skillTargetUuid, int skillLevelId)
    {
        var skill = ZBattleUtils.GetSkillId(skillLevelId);
        if (Player is { PlayerCtrlComp: { } control } player && control.CanSwitchToSkillState(skill))
            ZBattleUtils.InputSkillNoSlot(player, skill, false);
    }

    public void SyncEntityBehaviorTree(IStubCall call, long entityId, string json) { }

    public void SyncPlayCameraAnimation(IStubCall call, int id) { }

    public void SyncFieldOfView(IStubCall call, string json) { }

    public void SyncLog(IStubCall call, string log) { }

    public void SyncPathNode(IStubCall call, PathNodeList? lists) { }

    public void SyncServerData(IStubCall call, ServerData serverData) { }

    public void LineDrawing(IStubCall call, DrawingLines? lines) { }

    public void SyncContainerData(IStubCall call, CharSerialize? vData) { }

    public void SyncContainerDirtyData(IStubCall call, BufferStream? vData) { }

    public void SyncDungeonData(IStubCall call, DungeonSyncData? vData) { }

    public void SyncDungeonDirtyData(IStubCall call, BufferStream? vData) { }

    public void NotifyBuffChange(IStubCall call, int oldBuffId, int newBuffId) { }
}
