/*
 * Keeps where and as whom the player enters the world, and starts or stops connecting when that
 * changes. NotifyEnterWorld stores address and account, then goes through WorldReconnect if the
 * scene is the same, or else hands the scene switch its request and calls ConnectAndEnterScene.
 * The events registered in OnCreateStub set the flags that WorldReconnect reads, and Forget clears
 * everything at logout. One operation at a time holds prevCancelSource_, because BeginOperation
 * returns the old source before it rents the next.
 */
using DAraz;
using Orvex;
using Orvex.Core;
using Orvex.Utility;
using Orvex.ZGame;
using Quilmet.ZRpc;
using ZRpc;
using Zproto;

namespace Zservice;

/// <summary>Brings the player into the world that the server names, and back after the connection was lost.</summary>
public sealed partial class WorldLoginNtfImpl(
    WorldNetworkController worldNetworkController, SceneSwitchController sceneSwitch, ZWorld world) : IWorldLoginNtfStub
{
    string _worldHost = "";
    int _worldPort;
    string _token = "";
    /// <summary>
    /// Comes from the server in Settle and is sent back by ConnectWorld to resume the session.
    /// </summary>
    string _sessionToken = "";
    string _accountId = "";

    // Belongs to the running operation; null while there is none.
    ZCancelSource? prevCancelSource_;

    // The server wants this client no longer.
    bool reconnectDisbled_;
    bool reconnectPaused_;

    // The channel broke in the pause, at whose end it is mended.
    bool reconnectWanted_;
    /// <summary>
    /// Tries in the running series or, while reconnecting is disabled, the requests turned down.
    /// </summary>
    int reconnectTime_;

    static ZRpcCtrl Ctrl => ZRpcCtrl.Instance;

    static IRpc WorldRpc => Ctrl.GetRpc(ChannelType.World)!;

    public void OnCreateStub()
    {
        world.RegWorldEvent(EEventLocalType.KickOff, new ZEventHandler<int>(_ => reconnectDisbled_ = true));
        world.RegWorldEvent(EEventLocalType.PauseWorldEcho, new ZEventHandler<bool>(PauseReconnect));
        // The |= only sets the flag, so a later code of 0 does not lift it; NotifyEnterWorld and
        // Forget do.
        WorldRpc.OnTerminated(code => reconnectDisbled_ |= code != 0);
        world.RegWorldEvent(EEventLocalType.Logout, new ZEventHandler(Forget));
    }

    public void NotifyKickOutOff(IStubCall call, NotifyKickOutOffRequest? vRequest) =>
        CallLuaBridge.SendEvent("KICK_OFF_SERVER", (int)vRequest!.ErrCode);

    public void NotifyEnterWorld(IStubCall call, NotifyEnterWorldRequest? vRequest)
    {
        var request = vRequest!;
        ZDebug.LogProduct("[Ntf][NotifyEnterWorld]NotifyEnterWorldRequest=" + MessageInspectBridge.GetMessageJsonString(request));
        if (!GameContext.IsGameEntered)
        {
            ZDebug.LogError("[SceneSwitch][StartRequestTransferWorkFlow]Error, GameContext.IsGameEntered is false");
            return;
        }

        reconnectDisbled_ = reconnectPaused_ = reconnectWanted_ = false;
        // The connection to the scene before may drop at any time from now on.
        Ctrl.SetDisconnectCallback(ChannelType.World, null);
        // Stops a running operation before the address changes, since Connect reads host and port
        // anew on each try.
        BeginOperation();
        reconnectTime_ = 0;
        // Forget leaves 0 here, so the options are fetched again for the first scene after a
        // logout. Nothing waits for them.
        if (sceneSwitch.ServerSceneId == 0)
            worldNetworkController.FetchAndUseOptions().Forget();
        worldNetworkController.UpdateRemoteEndPoint(request.SceneIp, request.ScenePort);
        (_worldHost, _worldPort, _token, _accountId) = (request.SceneIp, request.ScenePort, request.Token, request.AccountId);

        var transform = request.Transform!;
        // Has to be compared before the next line overwrites the old scene. The same SceneId with
        // another SceneGuid counts as a different scene.
        var isSameScene = sceneSwitch.ServerSceneId == transform.SceneId && sceneSwitch.ServerSceneGuid == transform.SceneGuid;
        (sceneSwitch.ServerSceneId, sceneSwitch.ServerSceneGuid) = (transform.SceneId, transform.SceneGuid);
        CallLuaBridge.SendEvent(LuaEventDefine.OnNotifyEnterWorld, sceneSwitch.ServerSceneId);
        if (request.SceneLineData is { } line)
            CallLuaBridge.SendEvent(LuaEventDefine.SetPlayerSceneLineData, line.LineId, line.SceneGuid);
        else
            ZDebug.LogError("NotifyEnterWorld SceneLineData is null");

        if (isSameScene)
        {
            // No scene switch is asked for, and the old session may be resumed.
            WorldReconnect();
            return;
        }
        sceneSwitch.HandleNotifyEnterWorld(request);
        // Another scene means a new session, hence false. The source is the one that
        // BeginOperation made above.
        ConnectAndEnterScene(false, prevCancelSource_!).Forget();
    }

    ZCancelSource BeginOperation()
    {
        ZCancelSource.Return(ref prevCancelSource_);
        return prevCancelSource_ = ZCancelSource.Rent();
    }

    void PauseReconnect(bool pause)
    {
        reconnectPaused_ = pause;
        ZServerTime.Instance.PauseWorldEcho(pause);
        // There is nothing to mend without a world, after a kick-off or while the channel is up.
        if (pause || _worldHost.Length == 0 || reconnectDisbled_ || Ctrl.IsConnected(ChannelType.World))
            return;
        // The channel asks by itself, once it has passed on what the server said last.
        if (reconnectWanted_ || prevCancelSource_ == null)
            Ctrl.SetDisconnectCallback(ChannelType.World, WorldReconnect);
    }

    /// <summary>The player has signed out.</summary>
    void Forget()
    {
        (_worldHost, _worldPort, _token, _sessionToken, _accountId) = ("", 0, "", "", "");
        (sceneSwitch.ServerSceneId, sceneSwitch.ServerSceneGuid) = (0, "");
        // Returned before the disconnect, so that a running operation finds itself cancelled and
        // does not connect again.
        ZCancelSource.Return(ref prevCancelSource_);
        Ctrl.SetConnectionFlag(ChannelType.World, false);
        Ctrl.Disconnect(ChannelType.World, true);
        WorldRpc.FrameClear();
        reconnectDisbled_ = reconnectPaused_ = reconnectWanted_ = false;
        reconnectTime_ = 0;
        DnsCacheHelper.ClearCacheData();
    }
}
