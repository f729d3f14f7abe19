/*
 * Opens a loading screen through Lua before the scene changes and closes it afterwards or on a
 * cancel. GetLoadingWindowType picks the kind of screen, and IsShowLoadingUI in the flow's data
 * carries the choice over to Close. StageMgr's state goes to EReadySwitch at the start and back to
 * ENone in Close.
 */
using DAraz;
using Halvor;
using Orvex.Core;
using Orvex.WorkFlowFramework;
using VeltEngine;
using Zproto;

namespace Orvex;

/// <summary>A screen hides the change of scene, as far as there is much to hide.</summary>
public sealed class LoadingWindowControl : IAsyncMiddleware<SceneSwitchData>
{
    /// <summary>The screen has to be there before loading slows the frames down.</summary>
    const int OpeningMs = 200;

    /// <summary>
    /// The bar is reported full and stays for these frames, so that it can be seen before Close
    /// takes it away.
    /// </summary>
    const int FramesOfFullBar = 2;

    /// <summary>Behind a screen frames are short and many, and few of them draw.</summary>
    const int CoveredFrameRate = 240;

    /// <summary>
    /// With 240 frames a second and a thirtieth of a second for a picture, about one frame in eight
    /// draws.
    /// </summary>
    const float CoveredPictureTime = 1f / 30;

    public async VeltTask<bool> BeforeNextAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        var data = context.ContextData;
        StageMgr.Instance.SwitchStage = ESwitchState.EReadySwitch;
        var (current, isShort) = (SceneMgr.Instance.SceneId, data.SwitchType == SceneSwitchType.ShortTeleport);
        var type = GetLoadingWindowType(current, data.SceneId, isShort, data.ChangeFlag);
        ZDebug.LogProduct($"[SceneSwitch][LoadingWindowControl]Type={type}, CurSceneId={current}, ToSceneId={data.SceneId}, IsShortTp={isShort}, ChangeFlag={data.ChangeFlag}");
        LuaClient.Instance?.CallTableFunc(null, "Z.Game.OpenLoading", (int)type);
        data.IsShowLoadingUI = type != ELoadingWindowType.ENoEffect;
        // The start has its own screen and pace.
        var opens = current != 0;
        if (data.IsShowLoadingUI && opens)
            (Application.TargetFrameRate, RenderQuality.LeastPictureTime) = (CoveredFrameRate, CoveredPictureTime);
        LoadingProgress.Report(0);
        // The frame between the two reports lets the empty bar show before it moves.
        await VeltTask.NextFrame();
        LoadingProgress.Report(LoadingProgress.PROGRESS_READY_COMPLETE);
        if (opens)
            await VeltTask.Delay(OpeningMs);
        return true;
    }

    public async VeltTask AfterNextAsync(WorkFlowContext<SceneSwitchData> context)
    {
        LoadingProgress.Report(LoadingProgress.PROGRESS_ALL_COMPLETE);
        await VeltTask.DelayFrame(FramesOfFullBar);
        Close(context.ContextData);
    }

    public VeltTask OnCanceledAsync(WorkFlowContext<SceneSwitchData> context, bool isSelf, Exception? error)
    {
        Close(context.ContextData);
        return VeltTask.Completed;
    }

    /// <summary>
    /// Within one scene of load type 1, a short teleport gives ENoEffect and another one EProgress.
    /// With other load types isShortTp does not matter and the flags decide: no effect goes before
    /// white, and black is left when neither bit is set.
    /// </summary>
    internal static ELoadingWindowType GetLoadingWindowType(int curSceneId, int toSceneId, bool isShortTp, long customChangeFlag)
    {
        // Going from scene 7 to scene 8 ends here with the progress screen, as do a target of 0
        // and a scene without a row in either table.
        if (curSceneId != toSceneId || toSceneId == 0 || !SceneTableBase.Rows.TryGetValue(curSceneId, out var scene)
            || !SceneResourceTableBase.Rows.TryGetValue(scene.SceneResourceId, out var resource))
            return ELoadingWindowType.EProgress;
        if (resource.SceneLoadType == 1)
            return isShortTp ? ELoadingWindowType.ENoEffect : ELoadingWindowType.EProgress;
        return customChangeFlag.Has(ETransferType.TransferTypeLoadingNoEffect) ? ELoadingWindowType.ENoEffect
            : customChangeFlag.Has(ETransferType.TransferTypeLoadingWhite) ? ELoadingWindowType.EWhite : ELoadingWindowType.EBlack;
    }

    /// <summary>
    /// Puts back GameContext.FrameRate and 0, not values saved before. IsShowLoadingUI is cleared
    /// only after it has been read, so a second call leaves the frame settings alone.
    /// </summary>
    static void Close(SceneSwitchData data)
    {
        LuaClient.Instance?.CallTableFunc(null, "Z.Game.CloseLoading");
        if (data.IsShowLoadingUI)
            (Application.TargetFrameRate, RenderQuality.LeastPictureTime) = (GameContext.FrameRate, 0);
        data.IsShowLoadingUI = false;
        StageMgr.Instance.SwitchStage = ESwitchState.ENone;
    }
}
