using DAraz;
using MemoryPack;
using Orvex.Scripts.PathFinding;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zservice;
using PathReply = Orvex.Scripts.PathFinding.GetPathReply;

namespace Orvex.ZGame;

/// <summary>Asks the server, which knows where one can walk.</summary>
public sealed class ZRpcBasedPathFindingService(FunctionOpenService functionOpenService, IPlayerEntityService playerEntityService) : IPathFindingService
{
    const int PathFindingFunction = 102900;

    ZCancelSource? cancelSource_;

    public async VeltTask<PathReply> GetPath(Scripts.PathFinding.GetPathRequest request)
    {
        CancelRequest();
        if (!functionOpenService.CheckFunctionOpen(PathFindingFunction))
            return Failed(EErrorCode.ErrFunctionUnlock);
        if (playerEntityService.PlayerEntity is { } player && !player.IsCanPathFinding())
            return Failed(EErrorCode.ErrPathFindingCant);
        if (ServiceRegister.GetPathFindingProxy(ZRpcCtrl.Instance, true) is not { } server)
        {
            ZDebug.LogError("find path error: not connected");
            return Failed(EErrorCode.ErrInternal);
        }
        var source = cancelSource_ = ZCancelSource.Rent();
        try
        {
            var message = Zproto.GetPathRequest.Rent();
            message.RequestBytes = ByteString.CopyFrom(MemoryPackSerializer.Serialize(request));
            var reply = await server.GetPath(message, source.CreateToken());
            return Read(reply!);
        }
        catch (ZCancelException)
        {
            return Failed(EErrorCode.ErrCancelled);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e);
            return Failed(EErrorCode.ErrInternal);
        }
        finally
        {
            // After a cancellation it may be that of the next request.
            if (cancelSource_ == source)
                CancelRequest();
        }
    }

    public void CancelRequest() => ZCancelSource.Return(ref cancelSource_);

    static PathReply Read(Zproto.GetPathReply message)
    {
        try
        {
            if (message.ErrCode == EErrorCode.ErrSuccess)
                return MemoryPackSerializer.Deserialize<PathReply>(message.ReplyBytes.Span);
            ZDebug.LogError("find path error: {0}", message.ErrCode.ToString());
            return Failed(message.ErrCode);
        }
        finally
        {
            message.Recycle();
        }
    }

    static PathReply Failed(EErrorCode code) => new() { ErrCode = code, PathPoints = ArraySegment<PathPoint>.Empty };
}
