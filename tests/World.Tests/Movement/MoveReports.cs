/*
 * Catches the moves that the client would send to the server, so that tests can look at them.
 * Listen installs an instance as manager of both proxies and stubs, which answers every name and
 * id with the one world service, and gives its proxy a Sent in place of a connection. Calls then
 * end in Sent.Invoke, which notes the moves in static state. Tests therefore call Listen first to
 * clear what earlier ones left.
 */
using System.Reflection;
using Quilmet.ZRpc;
using Zproto;
using Zproxy;

namespace World.Tests.Movement;

/// <summary>What the server is told of moves.</summary>
sealed class MoveReports : IStubFactoryManager, IProxyFactoryManager
{
    readonly WorldProxyFactory world = new();

    public static List<EUserControlType> Types { get; } = [];

    public static Action<UserControlInfo>? Heard { get; set; }

    public static void Listen()
    {
        Types.Clear();
        Heard = null;
        // The controller outlives a test, so it is installed once and later calls only clear the
        // state.
        if (ZRpcCtrl.IsCreated)
            return;
        var reports = new MoveReports();
        ZRpcCtrl.Install(new(reports, reports));
        ZRpcCtrl.Instance.Init();
        var proxy = (ZProxy)ZRpcCtrl.Instance.GetRpcByProxyId(reports.world.Uuid())!.GetProxy(reports.world.Uuid())!;
        proxy.InitProxy(DispatchProxy.Create<IRpc, Sent>());
    }

    public string GetServiceName(ulong uuid) => world.Name();
    public ulong GetServiceUuid(string name) => world.Uuid();
    public bool RegisterProxyFactory(ulong uuid, IProxyFactory fact) => false;
    public IProxyFactory GetProxyFactory(ulong uuid) => world;
    public void EachProxyFactory(Action<ulong, IProxyFactory> callback) => callback(world.Uuid(), world);
    public bool RegisterStubFactory(ulong uuid, IStubFactory fact) => false;
    public IStubFactory? GetStubFactory(ulong uuid) => null;
    public void EachStubFactory(Action<ulong, IStubFactory> callback) { }

    /// <summary>
    /// It can't be sealed, because DispatchProxy derives the class that implements IRpc from it.
    /// </summary>
    internal class Sent : DispatchProxy
    {
        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            foreach (var argument in arguments!)
                if (argument is Zproto.World.Types.NewMove { Info: { } info })
                {
                    Types.Add((EUserControlType)info.Type);
                    Heard?.Invoke(info);
                }
            // The caller unboxes the result, so a value type needs its default and not null. Void
            // counts as a value type too, but no instance of it can be made.
            return method!.ReturnType is { IsValueType: true } type && type != typeof(void) ? Activator.CreateInstance(type) : null;
        }
    }
}
