extern alias server;

using System.Net;
using System.Net.Sockets;
using DAraz;
using Google.Protobuf;
using Orvex;
using Orvex.Core;
using Orvex.Utility;
using Orvex.WorkFlowFramework;
using Orvex.ZGame;
using Quilmet.ZRpc;
using server::VexorServer;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using Zservice;
using ZRpc;

namespace Client.Tests;

/// <summary>A world entry of its own, with scene changes that only take notes, and dictionaries that come when a test lets them.</summary>
sealed class EntryBench : IAsyncActionNode<SceneSwitchData>, IGameFiles, IDisposable
{
    readonly IGameFiles files = GameFiles.Source;
    readonly LocalWorld world;
    readonly WorldLoginNtfImpl entry;
    TcpListener? door;

    public EntryBench(ServerOptions? options = null)
    {
        ZRpcCtrl.Instance.SetWorldConnectionType(ConnectionType.Tcp);
        world = new(options);
        var entering = new DirectEnterSceneWorkFlow();
        entering.AddNode(this);
        Scene = new(new(), new(), new(), new(), entering);
        entry = new(new WorldNetworkController(), Scene, Events);
        entry.OnCreateStub();
        GameFiles.Source = this;
        GameContext.IsGameEntered = true;
    }

    public LocalServer Server => world.Server;

    public SceneSwitchController Scene { get; }

    public ZWorld Events { get; } = new();

    public ReconnectPanel Panel { get; } = new();

    /// <summary>"enter" for a new scene, then whether the connection to it came about.</summary>
    public List<string> Changes { get; } = [];

    /// <summary>The dictionary of every scene; null for none.</summary>
    public Func<VeltTask<LoadedText?>> Dictionary { get; set; } = () => default;

    public bool IsConnected => ZRpcCtrl.Instance.IsConnected(ChannelType.World);

    public void Enter(string account, int sceneId = 101, string token = "")
    {
        LocalUserDataManager.InitAccountLocalUserData(account);
        var notice = Server.Invite(account);
        notice.Transform.SceneId = sceneId;
        if (token.Length > 0)
            notice.Token = token;
        entry.NotifyEnterWorld(null!, NotifyEnterWorldRequest.Parser.ParseFrom(notice.ToByteArray()));
    }

    public Player Player(string account) => Server.Players.Single(p => p.AccountId == account);

    /// <summary>Whoever wants to get into the world finds somebody who says nothing and closes.</summary>
    public void HangUp()
    {
        door = new(IPAddress.Loopback, 0);
        door.Start();
        Server.AnnouncedWorldPort = ((IPEndPoint)door.LocalEndpoint).Port;
        world.OnFrame = () =>
        {
            while (door.Pending())
                door.AcceptSocket().Close();
        };
    }

    public void Cut()
    {
        foreach (var link in Server.WorldLinks.ToList())
            link.Close();
    }

    public void StepUntil(Func<bool> condition) => world.StepUntil(condition);

    /// <summary>Until the client has lost its connection. In a slow frame the next one may stand already.</summary>
    public void StepUntilLost(Action how)
    {
        var transfer = ZRpcCtrl.Instance.GetRpc(ChannelType.World)!.GetTransfer();
        var lost = transfer.CurrentUuid;
        how();
        StepUntil(() => !IsConnected || transfer.CurrentUuid != lost);
    }

    public void Step(int frames) => StepUntil(() => frames-- <= 0);

    /// <summary>Has all that it needs and stays in the scene until the next change.</summary>
    public async VeltTask ExecuteAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        context.ContextData.NotifyQueue.Ignore(SceneSwitchWaitType.EnterScene);
        Changes.Add(context.ContextData.TransferParam!.ConnectGuid.Length > 0 ? "True" : "enter");
        await ZTaskUtils.WaitUntil(() => false, cancelSource.CreateToken(), 1);
    }

    public VeltTask OnCanceledAsync(WorkFlowContext<SceneSwitchData> context, bool isSelf, Exception? error)
    {
        if (context.ContextData.ExceptionCode == SceneSwitchExceptionCode.ConnectWorldFailed)
            Changes.Add("False");
        return VeltTask.Completed;
    }

    /// <summary>Whatever else the game loads by the way is its own.</summary>
    public VeltTask<LoadedText?> LoadTextAsync(string address, uint token, bool allowFail) =>
        address.StartsWith("bin/zstddict/", StringComparison.Ordinal) ? Dictionary() : files.LoadTextAsync(address, token, allowFail);

    public void ReleaseText(LoadedText text) { }

    public Stream? ReadStream(string fileName) => files.ReadStream(fileName);

    public void Dispose()
    {
        Events.FireWorldEvent(EEventLocalType.Logout);
        Scene.UnInit();
        world.Dispose();
        door?.Dispose();
        Panel.Dispose();
        GameFiles.Source = files;
    }
}
