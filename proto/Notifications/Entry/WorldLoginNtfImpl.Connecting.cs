/*
 * Connects the World channel and enters the scene, for a new session as well as after a loss.
 * WorldReconnect, the channel's disconnect callback, refuses, postpones or calls Reconnect, which
 * starts ConnectAndEnterScene. That closes the channel, connects, presents the player and lets
 * Settle read the answer; a timeout or an unexpected new session sends its loop round again. The
 * shared state is prevCancelSource_, set while an operation runs, and reconnectTime_, the tries of
 * the series so far. After an await the token is checked before shared state is touched, as a
 * newer operation may have taken over.
 */
using DAraz;
using Orvex.Core;
using Orvex.SDK;
using Orvex.Utility;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;

namespace Zservice;

public sealed partial class WorldLoginNtfImpl
{
    /// <summary>
    /// When three tries are refused at once, Connect still waits 3 × 500 = 1500 ms, since the pause
    /// follows the last try as well.
    /// </summary>
    const int MaxReconnectTime = 3, ConnectTimeoutMs = 3000, PauseMs = 500;

    void WorldReconnect()
    {
        if (reconnectDisbled_)
        {
            // Here the counter counts requests, not tries: from 0, the first two only set the
            // callback again, and the third ends in the panel.
            if (++reconnectTime_ >= MaxReconnectTime)
            {
                ZDebug.LogError("[ConnectWorld] reconnect disabled, but still request reconnect");
                AbortConnect(noConfirm: true);
            }
            // Nobody else asks again, and the player has to hear of it.
            else
                Ctrl.SetDisconnectCallback(ChannelType.World, WorldReconnect);
        }
        else if (reconnectPaused_)
            reconnectWanted_ = true;
        else
            Reconnect();
    }

    void Reconnect()
    {
        reconnectWanted_ = false;
        // No source means that no operation is running, so a new series begins at 0. A drop in the
        // middle of one keeps the count; otherwise a server that accepts and then breaks off would
        // be tried without end.
        if (prevCancelSource_ == null)
            reconnectTime_ = 0;
        // With 0 no server packet was acknowledged, so there is no point to resume from and a new
        // session is asked for.
        var isReconnect = WorldRpc.GetLastAckServerSequnce() != 0 && Ctrl.EnableFastReconnect;
        ConnectAndEnterScene(isReconnect, BeginOperation()).Forget();
    }

    /// <param name="noConfirm">Whether trying again is pointless.</param>
    void AbortConnect(bool noConfirm)
    {
        reconnectTime_ = 0;
        Ctrl.ConnectGuid = "";
        Ctrl.SetConnectionFlag(ChannelType.World, false);
        // Leaves the source null, so a Reconnect from the panel starts again at 0 tries.
        ZCancelSource.Return(ref prevCancelSource_);
        if (noConfirm)
        {
            sceneSwitch.NotifyConnectSceneFinished(false);
            Ctrl.Disconnect(ChannelType.World, true);
            WorldRpc.FrameClear();
            Ctrl.OpenReconnectFailPanel(null);
        }
        else
        {
            // The callback goes first, so that this disconnect does not set off WorldReconnect;
            // starting over is left to the panel.
            Ctrl.SetDisconnectCallback(ChannelType.World, null);
            Ctrl.Disconnect(ChannelType.World, false);
            Ctrl.OpenReconnectFailPanel(Reconnect);
        }
    }

    /// <summary>Ends connected, or in the panel that tells of the failure. Cancelled by a newer operation, it touches nothing any more.</summary>
    /// <param name="isReconnect">Whether the server may still hold the session.</param>
    async VeltTask ConnectAndEnterScene(bool isReconnect, ZCancelSource cancelSource)
    {
        var token = cancelSource.CreateToken();
        try
        {
            while (true)
            {
                // A session goes on with the one that it began with.
                if (!isReconnect)
                    await SetDecompressDict(sceneSwitch.ServerSceneId, cancelSource, token);
                await Close(isReconnect, token);
                if (!await Connect(token))
                {
                    ZDebug.LogError($"[ConnectWorld] Connect to scene failed, host:{_worldHost}, port:{_worldPort}");
                    AbortConnect(noConfirm: false);
                    return;
                }
                // After a timeout the next round keeps isReconnect as it is. The counter is not
                // reset, so lost answers use up the same three tries as refused connects.
                if (await ConnectWorld(isReconnect, cancelSource, token) is not { } result)
                    continue;
                var isOver = Settle(result, ref isReconnect);
                // Settle has taken over what outlives the answer, which must not be read after
                // this.
                result.Recycle();
                if (isOver)
                    return;
            }
        }
        catch (OperationCanceledException) { }
        catch (ZRpcException e) when ((ZRpcError)e.ErrorId == ZRpcError.TransportClosed || ZCancelSource.IsCanceled(token))
        {
            // A channel that broke asks for its reconnect itself, unless somebody closed it for good.
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"[ConnectWorld] EnterWorld failed, errorId:{(e as ZRpcException)?.ErrorId}, accountId:{_accountId}");
            // Otherwise it was over already, and somebody who heard of it failed.
            if (!ZCancelSource.IsCanceled(token))
                AbortConnect(noConfirm: false);
        }
    }

    /// <summary>The server compresses each scene's traffic with a dictionary of its own. A scene without one needs none.</summary>
    static async VeltTask SetDecompressDict(int sceneId, ZCancelSource cancelSource, uint token)
    {
        var transfer = WorldRpc.GetTransfer();
        if (transfer.GetCompressionDictId() == sceneId)
            return;
        var dictionary = await GameFiles.Source.LoadTextAsync($"bin/zstddict/{sceneId}.zstd", cancelSource.CreateToken(), allowFail: true);
        // The load may have outlasted its operation, and then the transfer is no longer this one's
        // to change. The text is released either way, which is why the check that throws comes
        // last.
        if (!ZCancelSource.IsCanceled(token))
            transfer.UseDecompressDict(dictionary == null ? 0 : sceneId, dictionary?.Bytes);
        if (dictionary != null)
            GameFiles.Source.ReleaseText(dictionary);
        ZCancelSource.EnsureNotCanceled(token);
    }

    /// <summary>
    /// Returns only once the channel is down, looking once a frame. Frames are kept for a session
    /// that goes on, because Settle has them sent again.
    /// </summary>
    static async VeltTask Close(bool isReconnect, uint token)
    {
        if (!isReconnect)
        {
            WorldRpc.FrameClear();
            WorldRpc.SetFrameDownPacketEnabled(false);
        }
        // Closing for a reconnect does not ignore the disconnect, so a callback left in place
        // would start a newer operation and cancel this one.
        Ctrl.SetDisconnectCallback(ChannelType.World, null);
        Ctrl.Disconnect(ChannelType.World, ignoreOnDisconnect: !isReconnect);
        while (Ctrl.IsConnected(ChannelType.World))
        {
            await VeltTask.NextFrame();
            ZCancelSource.EnsureNotCanceled(token);
        }
    }

    /// <summary>False when all tries of the series are used up.</summary>
    async VeltTask<bool> Connect(uint token)
    {
        while (reconnectTime_ < MaxReconnectTime)
        {
            // Counted before the attempt, so that one that throws counts too.
            reconnectTime_++;
            Ctrl.SetConnectionFlag(ChannelType.World, true);
            var address = await DnsCacheHelper.TryResolveAndCacheDnsAsync(_worldHost);
            ZCancelSource.EnsureNotCanceled(token);
            // Without a resolved address the host name itself is used.
            var connected = await ZRpcCtrl.ConnectAsync(
                ChannelType.World, string.IsNullOrEmpty(address) ? _worldHost : address, _worldPort, ConnectTimeoutMs, null);
            // Has to come before the flag: a cancelled try would otherwise clear it for the
            // operation that replaced it.
            ZCancelSource.EnsureNotCanceled(token);
            Ctrl.SetConnectionFlag(ChannelType.World, false);
            if (!connected)
            {
                // A server that starts anew refuses for a moment.
                await VeltTask.Delay(PauseMs, unscaled: true);
                ZCancelSource.EnsureNotCanceled(token);
                continue;
            }
            Ctrl.SetDisconnectCallback(ChannelType.World, WorldReconnect);
            ZDebug.LogProduct($"[ConnectWorld] Connect to scene success, host:{_worldHost}, port:{_worldPort}");
            return true;
        }
        return false;
    }

    /// <summary>Presents the player to the world server. Null when no answer comes.</summary>
    async VeltTask<ConnectWorldResult?> ConnectWorld(bool isReconnect, ZCancelSource cancelSource, uint token)
    {
        var request = RequestConnectWorld.Rent();
        (request.Token, request.AccountId) = (_token, _accountId);
        (request.ClientVersion, request.ClientResourceVersion, request.Os) = (GameContext.Version, GameContext.ResVersion ?? "", ZDevices.RuntimeOS);
        // These two let the server pick up where the old connection ended, so a new session leaves
        // them out.
        if (isReconnect)
            (request.SessionToken, request.AckServerSequence) = (_sessionToken, WorldRpc.GetLastAckServerSequnce());
        // Stays off until Settle has accepted the session.
        WorldRpc.SetFrameDownPacketEnabled(false);
        try
        {
            var result = await ServiceRegister.GetWorldProxy(Ctrl, true)!.ConnectWorld(request, cancelSource.CreateToken());
            ZCancelSource.EnsureNotCanceled(token);
            // An empty answer is not tried again by the loop: it ends in the general catch of
            // ConnectAndEnterScene, and so in the panel.
            return result ?? throw new InvalidDataException("the answer is empty");
        }
        catch (Exception) when (ZCancelSource.IsCanceled(token))
        {
            ZDebug.LogProduct("[ConnectWorld]token is canceled");
            throw;
        }
        catch (ZRpcException e) when ((ZRpcError)e.ErrorId == ZRpcError.Timeout)
        {
            // Reached only with a live token, as the filter above takes cancelled calls first.
            ZDebug.LogError($"[ConnectWorld] EnterWorld timeout, try again, accountId:{_accountId}");
            return null;
        }
    }

    /// <summary>False when the server began a new session: nothing of the old one may go into it, so the channel is connected afresh.</summary>
    bool Settle(ConnectWorldResult result, ref bool isReconnect)
    {
        if (result.ErrCode != 0)
        {
            ZDebug.LogError($"[ConnectWorld] EnterWorld failed, errorCode:{result.ErrCode}");
            AbortConnect(noConfirm: true);
            return true;
        }
        var isNewSession = result.Result != WorldReconnectStatus.FastReconnect;
        if (isNewSession)
        {
            ZDebug.LogProduct("[ConnectWorld] big reconnect to world, ConnectGuid=" + result.ConnectGuid);
            (_sessionToken, Ctrl.ConnectGuid) = (result.SessionToken, result.ConnectGuid);
            // Sets the caller's variable and returns false in one step. The next round runs with
            // false, clears the old frames in Close, and then passes this line to finish below.
            if (isReconnect)
                return isReconnect = false;
        }
        else
        {
            ZDebug.LogProduct($"[ConnectWorld] fast reconnect, ackClientSequence:{result.AckClientSequence}, ackServerSequence: {WorldRpc.GetLastAckServerSequnce()}");
            WorldRpc.ResendFrameUp(result.AckClientSequence);
            if (result.ConnectGuid.Length > 0)
                Ctrl.ConnectGuid = result.ConnectGuid;
        }
        reconnectTime_ = 0;
        Ctrl.EnableFastReconnect = true;
        WorldRpc.SetFrameDownPacketEnabled(true);
        // From here on no operation is running, so the next drop begins a new series.
        ZCancelSource.Return(ref prevCancelSource_);
        if (isNewSession)
            sceneSwitch.NotifyConnectSceneFinished(true);
        return true;
    }
}
