using DAraz;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Orvex;

partial class LuaAsyncBridge
{
    static readonly ZCancelSource switchSceneSource_ = ZCancelSource.Rent();

    /// <summary>The buff whose end the player waits for, behind the waiting screen.</summary>
    static long? transferBuff_;

    /// <param name="clientBuffId">The transfer comes when this buff of the player has ended.</param>
    public static void ClientReqSwitchSceneByTransfer(int sceneId, int transferId, int clientBuffId = 0, int transferType = 3)
    {
        InterruptReqSwitchScene();
        if (clientBuffId <= 0)
            SceneSwitchController.Instance.ClientReqSwitchSceneByTransfer(sceneId, transferId, 1L << (int)ETransferType.TransferTypeEffect, transferType);
        else if (AddEndingBuff(Player, clientBuffId, -1, "ReqSwitchScene") is { } buff)
            delayReqSwitchSceneByTransfer(sceneId, transferId, buff.BuffUuid, buff.BuffMaxLife, transferType, switchSceneSource_).Forget();
    }

    public static void InterruptReqSwitchScene()
    {
        switchSceneSource_.CancelAll();
        EndWaiting();
    }

    static async VeltTask delayReqSwitchSceneByTransfer(int sceneId, int transferId, long buffUuid, float seconds, int transferType, ZCancelSource source)
    {
        transferBuff_ = buffUuid;
        try
        {
            CallLuaBridge.SendEvent("OPEN_WAITING");
            await ZTaskUtils.Delay(seconds, source.CreateToken());
            // The change of the scene closes the waiting screen.
            transferBuff_ = null;
            SceneSwitchController.Instance.ClientReqSwitchSceneByTransfer(sceneId, transferId, 0, transferType);
        }
        catch (ZCancelException)
        {
            // Whoever cancelled has cleaned up: the screen may belong to the next transfer by now.
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "[ReqSwitchScene]transfer failed");
            transferBuff_ = buffUuid;
            EndWaiting();
        }
    }

    static void EndWaiting()
    {
        if (transferBuff_ is not { } buffUuid)
            return;
        transferBuff_ = null;
        if (Player is { } player)
            ZEntityHelper.DeleteClientBuff(player, buffUuid);
        CallLuaBridge.SendEvent("CLOSE_WAITING");
    }
}
