/*
 * Keeps three static lists of callbacks, for the begin, the finish and the failure of calls, and
 * runs them in order of registration. Init rents the lists and UnInit returns them, so callbacks
 * have to be registered after Init and again after each new one. The Register methods go through
 * Add, which ignores a callback while its list is null.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;

namespace Quilmet.ZRpc;

/// <summary>Callbacks of scripts around the calls that scripts make. Both sides are theirs.</summary>
public sealed class ZRpcCallRegister : ZSingleton<ZRpcCallRegister>, ILifecycle
{
    static ZList<Action<long, uint, uint>>? rpcErrorHandlerList_;
    static ZList<Action<long, uint>>? rpcBeginCallBackList_;
    static ZList<Action<long, uint>>? rpcFinishCallBackList_;

    public void Init()
    {
        rpcErrorHandlerList_ = ZList<Action<long, uint, uint>>.Rent();
        rpcBeginCallBackList_ = ZList<Action<long, uint>>.Rent();
        rpcFinishCallBackList_ = ZList<Action<long, uint>>.Rent();
    }

    public void UnInit()
    {
        ZList<Action<long, uint, uint>>.Return(ref rpcErrorHandlerList_);
        ZList<Action<long, uint>>.Return(ref rpcBeginCallBackList_);
        ZList<Action<long, uint>>.Return(ref rpcFinishCallBackList_);
    }

    public static void RegisterRpcErrorHandler(Action<long, uint, uint>? callback) => Add(rpcErrorHandlerList_, callback);

    public static void RegisterRpcBeginCall(Action<long, uint>? callback) => Add(rpcBeginCallBackList_, callback);

    public static void RegisterRpcFinishCall(Action<long, uint>? callback) => Add(rpcFinishCallBackList_, callback);

    public static void RpcBeginCall(ulong serviceId, uint methodId) => Tell(rpcBeginCallBackList_, serviceId, methodId);

    public static void RpcFinishCall(ulong serviceId, uint methodId) => Tell(rpcFinishCallBackList_, serviceId, methodId);

    public static void RpcHandleError(ulong serviceId, uint methodId, uint errorId)
    {
        // A null list makes the comparison false, so the loop does not run. Count is read each
        // round, so a handler added by a handler still runs in this pass.
        for (var i = 0; i < rpcErrorHandlerList_?.Count; i++)
            rpcErrorHandlerList_[i]((long)serviceId, methodId, errorId);
    }

    static void Add<T>(ZList<T>? list, T? callback) where T : Delegate
    {
        // Registering the same callback twice has no effect, so it runs once per event.
        if (list != null && callback != null && !list.Contains(callback))
            list.Add(callback);
    }

    /// <summary>
    /// The cast to long keeps the 64 bits, so an id of 2^63 or more arrives as a negative number.
    /// An exception from one callback keeps the later ones from running.
    /// </summary>
    static void Tell(ZList<Action<long, uint>>? list, ulong serviceId, uint methodId)
    {
        for (var i = 0; i < list?.Count; i++)
            list[i]((long)serviceId, methodId);
    }
}
