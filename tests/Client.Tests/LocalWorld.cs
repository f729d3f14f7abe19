extern alias server;

using DAraz;
using DAraz.Pool;
using Google.Protobuf;
using Orvex;
using Orvex.Core;
using Orvex.Utility;
using Quilmet.ZRpc;
using server::VexorServer;
using server::VexorServer.World;
using server::Zlogin;
using VeltEngine;

namespace Client.Tests;

/// <summary>A server of its own for the running game, and a player who signs in as scripts do.</summary>
sealed class LocalWorld : IDisposable
{
    const ulong WorldLogin = 78136600;
    const uint SignInMethod = 1, EnterWorldMethod = 2;
    const string FirstScreen = "sign_in";

    readonly SteppedClock? clock;

    /// <param name="options">With a stepped clock the world goes on as fast as the client.</param>
    public LocalWorld(ServerOptions? options = null)
    {
        clock = options?.Clock as SteppedClock;
        Server = new(options ?? new());
    }

    public LocalServer Server { get; }

    /// <summary>Seconds from one frame to the next.</summary>
    public float Frame { get; set; } = 0.01f;

    /// <summary>Called in every frame.</summary>
    public Action? OnFrame { get; set; }

    /// <summary>Client and server take turns until the condition holds.</summary>
    public void StepUntil(Func<bool> condition, int seconds = 60)
    {
        for (var end = Environment.TickCount64 + seconds * 1000; !condition(); Thread.Yield())
        {
            StepServer();
            EngineHost.Step(Frame);
            OnFrame?.Invoke();
            Assert.True(Environment.TickCount64 < end, $"not within {seconds} s");
        }
    }

    public void StepServer()
    {
        clock?.Advance(Frame);
        Server.Step();
    }

    public T Await<T>(VeltTask<T> task)
    {
        var result = task.AsTask();
        StepUntil(() => result.IsCompleted);
        return result.Result;
    }

    /// <summary>The server's notification takes the player into the world.</summary>
    public Player SignIn(string account)
    {
        LocalUserDataManager.InitAccountLocalUserData(account);
        Game.Instance.OnLogin();
        Assert.True(Await(ZRpcCtrl.ConnectAsync(ChannelType.Gateway, "127.0.0.1", Server.GatewayPort, 3000, null)));
        Call(SignInMethod, new SignInRequest { Account = account });
        Call(EnterWorldMethod, new EnterWorldRequest());
        // Screens take the mouse and the keys.
        CallLuaBridge.CloseUI(FirstScreen);
        return Server.Players.Single(p => p.AccountId == account);
    }

    public void SignOut()
    {
        LuaAsyncBridge.Logout();
        foreach (var channel in Enum.GetValues<ChannelType>())
            ZRpcCtrl.Instance.Disconnect(channel, true);
        StepUntil(() => !ZRpcCtrl.Instance.IsConnected(ChannelType.World) && !ZRpcCtrl.Instance.IsConnected(ChannelType.Gateway) && SceneMgr.Instance.SceneId == 1 && !SceneSwitchController.Instance.IsRunning);
    }

    public void Dispose()
    {
        OnFrame = null;
        SignOut();
        Server.Dispose();
        CallLuaBridge.OpenUI(FirstScreen);
    }

    void Call(uint method, IMessage request)
    {
        // The scripts' own.
        var login = ZRpcCtrl.GetLuaProxy(WorldLogin)!;
        var bytes = request.ToByteArray();
        var data = ZArrayPool<byte>.Shared.Rent(bytes.Length);
        bytes.CopyTo(data, 0);
        var result = Await(login.GetRpc().ProxyCall(login, method, data, (uint)bytes.Length, false, false, ZCancelSource.NeverCancelToken));
        Assert.Equal(0u, result.GetErrorId());
        result.Recycle();
    }
}
