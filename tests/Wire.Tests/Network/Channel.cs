using System.Runtime.CompilerServices;
using DAraz;
using Quilmet.ZNet;
using Quilmet.ZRpc;
using VeltEngine;

namespace Wire.Tests;

/// <summary>An endpoint with its game frame, driven by the test.</summary>
sealed class Channel : IDisposable
{
    public readonly ZRpcImpl Rpc = new();
    public readonly ZLuaProxy Proxy = new();

    public Channel(bool packs = false)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        ZNetCtrl.Instance.Init();
        Proxy.Init(Frames.Service, "Test");
        Rpc.AddLuaProxy(Proxy);
        Rpc.UseFrameUp = packs;
        Rpc.Start();
    }

    public void Dispose()
    {
        Rpc.Stop();
        ZNetCtrl.Instance.UnInit();
        EngineHost.Stop();
    }

    public Orvex.ZRpcUpdateResult Step()
    {
        var result = Rpc.Update();
        EngineHost.Step(0.01f);
        Rpc.FrameUpdate();
        return result;
    }

    public void StepUntil(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => Wait.Until(condition, () => Step(), what);

    public T Await<T>(VeltTask<T> task) => Await(task.AsTask());

    public T Await<T>(Task<T> result)
    {
        StepUntil(() => result.IsCompleted, "the task's end");
        return result.GetAwaiter().GetResult();
    }

    public VeltTask<IProxyReturn> Call(uint method, byte[]? body = null, bool pack = false, bool isWaitBack = false, uint? token = null) =>
        Rpc.ProxyCall(Proxy, method, body, (uint)(body?.Length ?? 0), pack, isWaitBack, token ?? ZCancelSource.NeverCancelToken);

    /// <summary>Hands over the notifications of the test's service.</summary>
    public void OnNotify(Action<IStubCall> handler)
    {
        var stub = new ZLuaStub();
        stub.Init(Frames.Service, "Test", null, handler);
        Rpc.AddLuaStub(stub);
    }

    public long Connect(FrameServer server, ConnectionType type = ConnectionType.Tcp)
    {
        var before = server.Last;
        var uuid = Await(Rpc.GetTransfer().ConnectAsync("127.0.0.1", server.Port, 3000, type));
        if (uuid != 0)
            StepUntil(() => Rpc.IsConnected() && server.Last != before, "connected");
        return uuid;
    }
}
