/*
 * Sends a route request to the server as serialized bytes and turns the answer, or any failure on
 * the way, into a reply with an error code. At most one request is current: GetPath cancels the
 * one before it, and CancelRequest raises request_ so that older calls can tell they have been
 * replaced.
 */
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
public sealed class ZRpcBasedPathFindingService(IFunctionOpenService functionOpenService, IPlayerEntityService playerEntityService) : IPathFindingService
{
    const int PathFindingFunction = 102900;

    ZCancelSource? cancelSource_;

    // Sources come from a pool: that of a new request may be that of the last.
    int request_;

    public async VeltTask<PathReply> GetPath(Scripts.PathFinding.GetPathRequest route)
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
        // Read after CancelRequest has raised it, so it stays equal until the next cancel or
        // request.
        var request = request_;
        cancelSource_ = ZCancelSource.Rent();
        try
        {
            var message = Zproto.GetPathRequest.Rent();
            message.RequestBytes = ByteString.CopyFrom(MemoryPackSerializer.Serialize(route));
            var reply = await server.GetPath(message, cancelSource_.CreateToken());
            return Read(reply!);
        }
        // Whoever has left, and then closed the connection, asks for nothing any more.
        catch (Exception e) when (e is ZCancelException || request != request_)
        {
            // With a changed number any exception counts as cancelled, and isn't logged.
            return Failed(EErrorCode.ErrCancelled);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e);
            return Failed(EErrorCode.ErrInternal);
        }
        finally
        {
            // If the number differs, cancelSource_ may already belong to a newer request and must
            // be left alone.
            if (request == request_)
                CancelRequest();
        }
    }

    public void CancelRequest()
    {
        // Raised before the source is returned, so code that resumes because of it already sees
        // the new number.
        request_++;
        ZCancelSource.Return(ref cancelSource_);
    }

    static PathReply Read(Zproto.GetPathReply message)
    {
        // The message goes back to its pool in finally, after the bytes have been read.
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

    /// <summary>
    /// PathPoints is set to an empty segment, so a reader finds no points rather than an unset
    /// value.
    /// </summary>
    static PathReply Failed(EErrorCode code) => new() { ErrCode = code, PathPoints = ArraySegment<PathPoint>.Empty };
}
