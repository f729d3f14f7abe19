/*
 * Blocks input during a transfer and puts client buffs on the player: Leaving before the later
 * steps, Arriving after them. The global configuration gives each buff as a key and a time.
 * AfterNextAsync and OnCanceledAsync both take the Leaving buff off and give input back, and
 * isIgnoreInput_ remembers whether the block is on.
 */
using DAraz;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.WorkFlowFramework;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Orvex;

/// <summary>The player disappears, comes back somewhere else, and cannot do anything meanwhile.</summary>
public sealed class ProcessTransferEffect : IAsyncMiddleware<SceneSwitchData>
{
    const ulong AllInput = uint.MaxValue;

    // Shared by all flows, of which one runs at a time.
    bool isIgnoreInput_;

    static IntNumber Leaving => ZGlobalMgr<Global>.Instance.ModelTransferLeaveCfg;

    static IntNumber Arriving => ZGlobalMgr<Global>.Instance.ModelTransferInCfg;

    public async VeltTask<bool> BeforeNextAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        if (!isIgnoreInput_)
            IgnoreInput(true, 1);
        var data = context.ContextData;
        // A player who has the Leaving buff already gets no second one and no second wait.
        if (!data.HasTransferEffect || ZEntityMgr.Instance.PlayerEnt is not { } player || ZEntityHelper.HasClientBuff(player, Leaving.Key))
            return true;
        if (data.ChangeFlag.Has(ETransferType.TransferTypeEffect))
            ZEntityHelper.AddClientBuff(player, Leaving.Key);
        // The wait hangs on HasTransferEffect and not on the flag that adds the buff. The token
        // lets a cancel end it early.
        await ZTaskUtils.Delay(Leaving.Value, cancelSource.CreateToken());
        return true;
    }

    public async VeltTask AfterNextAsync(WorkFlowContext<SceneSwitchData> context)
    {
        // Input has to come back even when a buff or the wait throws, or the player would stay
        // locked.
        try
        {
            EndLeaving();
            if (context.ContextData.HasTransferEffect && context.ContextData.ChangeFlag.Has(ETransferType.TransferTypeEffect) && ZEntityMgr.Instance.PlayerEnt is { } player)
            {
                ZEntityHelper.AddClientBuff(player, Arriving.Key);
                // The value is in seconds and Delay takes milliseconds, so 2 becomes 2000.
                await VeltTask.Delay((int)(Arriving.Value * 1000));
            }
            SceneSwitchController.Instance.TransferLoadingEnd();
        }
        finally
        {
            IgnoreInput(false, 2);
        }
    }

    public VeltTask OnCanceledAsync(WorkFlowContext<SceneSwitchData> context, bool isSelf, Exception? error)
    {
        EndLeaving();
        IgnoreInput(false, 3);
        return VeltTask.Completed;
    }

    /// <summary>
    /// Looks the player up anew, because he may be gone or another entity by the time the steps
    /// have ended.
    /// </summary>
    static void EndLeaving()
    {
        if (ZEntityMgr.Instance.PlayerEnt is { } player)
            ZEntityHelper.DeleteClientBuff(player, Leaving.Key);
    }

    /// <summary>
    /// Acts only when the state changes, so a second release does nothing. The two managers are
    /// switched together and with opposite meaning: ignoring is true where enabling is false. The
    /// operation number tells the callers apart: 1 for the start, 2 for the end, 3 for a cancel.
    /// </summary>
    void IgnoreInput(bool ignore, long operation)
    {
        if (isIgnoreInput_ == ignore)
            return;
        isIgnoreInput_ = ignore;
        ZIgnoreMgr.Instance.SetInputIgnore(AllInput, ignore, EIgnoreMaskSource.EStageTransfer, operation);
        ZInputManager.Instance.EnableInput(!ignore, EInputMgrEableSource.ProcessTransfer);
    }
}
