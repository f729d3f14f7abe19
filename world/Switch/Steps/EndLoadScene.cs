using DAraz;
using Halvor.Rendering;
using Orvex.WorkFlowFramework;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Orvex;

/// <summary>The scene is there: the player enters it.</summary>
public sealed class EndLoadScene : IAsyncActionNode<SceneSwitchData>
{
    const float WAIT_ENTITY_MAX_TIME_ = 10;
    const int LeastFrames = 10;

    /// <summary>Programs for one picture, and seconds until things get the rest at once.</summary>
    const int ProgramsAtOnce = 2, LongestTurns = 10;

    /// <summary>So many that need no program in a row: the first ones may not show the land yet.</summary>
    const int QuietPictures = 5;

    public async VeltTask ExecuteAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        try
        {
            await Enter(context.ContextData, cancelSource);
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            throw new LoadSceneException(e, (int)SceneSwitchExceptionCode.SwitchEndFailed);
        }
        finally
        {
            ProgramTurns.Left = null;
        }
    }

    public VeltTask OnCanceledAsync(WorkFlowContext<SceneSwitchData> context, bool isSelf, Exception? error)
    {
        StageMgr.Instance.SwitchStage = ESwitchState.ENone;
        return VeltTask.Completed;
    }

    static async VeltTask Enter(SceneSwitchData data, ZCancelSource cancelSource)
    {
        StageMgr.Instance.SwitchStage = ESwitchState.ESwitchingEnd;
        SceneMgr.Instance.OnEnterScene(data.SceneId, data.ChannelId);
        ZDebug.LogProduct($"[SceneSwitch][EndLoadScene]sceneId={data.SceneId}, sceneGuid={(data.TransferParam?.SceneGuid ?? "")}");
        StageMgr.Instance.SwitchStage = ESwitchState.EEndSwitch;
        SceneMgr.Instance.OnAfterEnterScene(data.SceneId);
        var start = Time.RealtimeSinceStartupDouble;
        var hadToWait = false;
        while (!ZEntityMgr.Instance.IsLoadFinish && !cancelSource.IsClosed)
        {
            if (Time.RealtimeSinceStartupDouble - start > WAIT_ENTITY_MAX_TIME_)
            {
                ZDebug.LogError("[SceneSwitch][EndLoadScene]Wait Entity load timeout");
                break;
            }
            hadToWait |= GiveTurns();
            await VeltTask.Yield();
        }
        await MakePrograms(hadToWait, cancelSource);
        if (cancelSource.IsClosed)
            throw ZCancelSource.CancelException;

        ZWorld.Instance.EndLostRide();
        if (!data.ChangeFlag.Has(ETransferType.TransferTypeNotSetPosition))
            ZWorld.Instance.ForcePlayerStickGround();
        var story = SceneMgr.Instance.PlayOnLoadRes(data.SceneId);
        for (var i = 0; i < LeastFrames; i++)
        {
            GiveTurns();
            await VeltTask.NextFrame();
        }
        ProgramTurns.Left = null;
        await story;
        if (cancelSource.IsClosed)
            throw ZCancelSource.CancelException;
        SceneSwitchController.Instance.EndEntry();
        SceneMgr.Instance.OnEndSwitchScene(data.SceneId);
        StageMgr.Instance.SwitchStage = ESwitchState.ENone;
    }

    /// <summary>The driver of a card takes long for each program, and a land needs many: its things get theirs while nobody sees which are missing.</summary>
    static async VeltTask MakePrograms(bool hadToWait, ZCancelSource cancelSource)
    {
        if (GraphicsDevice.DrawsWithProcessor)
            return;
        var (start, pace) = (Time.RealtimeSinceStartupDouble, RenderQuality.LeastPictureTime);
        // Every frame draws now.
        RenderQuality.LeastPictureTime = 0;
        for (var quiet = 0; quiet < QuietPictures && Time.RealtimeSinceStartupDouble - start < LongestTurns && !cancelSource.IsClosed;)
        {
            hadToWait |= GiveTurns();
            await VeltTask.NextFrame();
            quiet = ProgramTurns.Waiting > 0 ? 0 : quiet + 1;
        }
        if (!hadToWait)
        {
            // Who comes back has nothing to wait for.
            RenderQuality.LeastPictureTime = pace;
            return;
        }
        // Shadows that are kept lack whatever had to wait.
        ZShadowCachePass.Instance?.forceUpdateAll = true;
        ShadowASMPass.Instance?.ForceUpdate = true;
    }

    /// <summary>Whether anything had to wait since the last time.</summary>
    static bool GiveTurns()
    {
        if (GraphicsDevice.DrawsWithProcessor)
            return false;
        var hadToWait = ProgramTurns.Left is not null && ProgramTurns.Waiting > 0;
        (ProgramTurns.Left, ProgramTurns.Waiting) = (ProgramsAtOnce, 0);
        return hadToWait;
    }
}
