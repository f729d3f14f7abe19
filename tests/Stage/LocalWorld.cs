extern alias server;

using System.Diagnostics;
using System.Runtime.CompilerServices;
using DAraz;
using DAraz.Pool;
using Google.Protobuf;
using Orvex;
using Orvex.Core;
using Orvex.Utility;
using Orvex.ZGame;
using Quilmet.ZRpc;
using server::VexorServer;
using server::VexorServer.World;
using server::Zlogin;
using VeltEngine;

namespace Stages;

/// <summary>A server of its own for the running game, and a player who signs in as scripts do.</summary>
sealed class LocalWorld : IDisposable
{
    const ulong WorldLogin = 78136600;
    const uint SignInMethod = 1, EnterWorldMethod = 2;
    const string FirstScreen = "sign_in";
    const float Ample = 30, Morning = 9;

    /// <summary>The world goes on as fast as the client, from the same hour on, unless the options bring another clock. Chance is the same each time, here as there.</summary>
    public LocalWorld(ServerOptions? options = null)
    {
        options = (options ?? new()) with { Chance = new(1) };
        EngineRandom.InitState(1);
        LuaClient.GetMainState().Run("math.randomseed(1)", "@tests");
        Server = new(options.Clock == TimeProvider.System ? options with { Clock = new SteppedClock(DateTimeOffset.UtcNow), FirstHour = Morning } : options);
    }

    public LocalServer Server { get; }

    /// <summary>Seconds from one frame to the next.</summary>
    public float Frame { get; set; } = 0.01f;

    /// <summary>Leaves the last picture standing, for the way to the next one. What gathers over frames needs some drawn ones before that.</summary>
    public bool IsBlind
    {
        get;
        set => (field, RenderQuality.LeastPictureTime) = (value, 0);
    }

    public Action? BeforeFrame { get; set; }

    /// <summary>Called after each frame, before the server's turn.</summary>
    public Action? OnFrame { get; set; }

    /// <summary>Client and server take turns until the condition holds.</summary>
    public void StepUntil(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => Wait.Until(condition, () =>
    {
        // A frame may take longer than the client waits for an echo, and the server answers between frames only.
        ZServerTime.Instance.PauseWorldEcho(true);
        BeforeFrame?.Invoke();
        // Arriving somewhere uncovers the picture.
        if (IsBlind)
            RenderQuality.LeastPictureTime = float.PositiveInfinity;
        EngineHost.Step(Frame);
        OnFrame?.Invoke();
        Line.Settle();
        Server.Step();
        Line.Settle();
    }, what);

    /// <summary>The same, but it has to come within so many seconds of the game's time; if none are given, there is time to load what it needs.</summary>
    public void Until(Func<bool> condition, float seconds = Ample, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        var (latest, begin) = (Time.NowDouble + seconds, Stopwatch.GetTimestamp());
        StepUntil(() =>
        {
            if (condition())
                return true;
            Assert.True(Time.NowDouble < latest || seconds == Ample && Stopwatch.GetElapsedTime(begin).TotalSeconds < 2 * Ample, $"not within {seconds} s: {what}, at {Walker.Place} in {Walker.State}");
            return false;
        }, what);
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

    /// <summary>He has been at these way stones before; for the map and the way each is one more place.</summary>
    public void Show(Player player, params ReadOnlySpan<int> wayStones)
    {
        foreach (var stone in wayStones)
            player.Data.Pivot.Pivots[stone] = new() { Id = stone };
        var last = wayStones[^1];
        StepUntil(() => ZEntityMgr.Instance.PlayerEnt!.PureComponents.Get<CharDataComponent>().Data?.Pivot?.Pivots.ContainsKey(last) == true);
    }

    public void SignOut()
    {
        // Scripts who know nothing of it would sign in again.
        LuaClient.GetMainState().Run("require('login.session').SignOut()", "@tests");
        StepUntil(() => !ZRpcCtrl.Instance.IsConnected(ChannelType.World) && !ZRpcCtrl.Instance.IsConnected(ChannelType.Gateway) && SceneMgr.Instance.SceneId == 1 && !SceneSwitchController.Instance.IsRunning);
    }

    public void Dispose()
    {
        BeforeFrame = OnFrame = null;
        IsBlind = false;
        // A test that failed may hold some.
        foreach (var key in Enum.GetValues<KeyCode>().Where(key => key < KeyCode.Pad0 && Input.GetKey(key)))
            Input.Push(key >= KeyCode.Mouse0 ? new(InputKind.MouseUp, 0, key - KeyCode.Mouse0, 0, 0) : new(InputKind.KeyUp, 0, (int)key, 0, 0));
        SignOut();
        Server.Dispose();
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
