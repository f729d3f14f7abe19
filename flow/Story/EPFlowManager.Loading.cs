using DAraz;
using DAraz.Pool;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame.Timeline;
using VeltEngine;
using Weftwright.Logic;

namespace Orvex.ZGame.EPFlowGraph;

partial class EPFlowManager
{
    /// <summary>Seconds for the screen to darken before a flow that needs no loading.</summary>
    const float FadeTime = 0.5f;

    /// <summary>Makes a flow ready to be played. It may be there already, or be under way.</summary>
    /// <param name="outerCancelSource">ends the loading in place of the flow's own</param>
    public async VeltTask<bool> LoadFlow(EPFlowData inputData, ZCancelSource? outerCancelSource)
    {
        // The scene that the flow belongs to is on its way out.
        if (!isStopAll)
            try
            {
                if (await (flowDict.TryGetValue(inputData.Id, out var known) ? Reuse(known, inputData, outerCancelSource) : Load(inputData, outerCancelSource)))
                    return true;
            }
            catch (ZCancelException) { }
            catch (Exception e)
            {
                ZDebug.LogError(e, $"{e.Message}\n{e.StackTrace}");
            }
        inputData.OnStartFail?.Invoke();
        return false;
    }

    async VeltTask<bool> Reuse(EPFlowData known, EPFlowData wish, ZCancelSource? outerCancelSource)
    {
        if (IsComing(known.Id) || known.IsLoading && wish.IsPreload)
            return false;
        var (run, source) = (known.run, outerCancelSource ?? known.CancelSource!);
        if (known.IsLoading)
            await ZTaskUtils.WaitUntil(() => !IsStill(known, run) || !known.IsLoading, source.CreateToken(), 1);
        if (!IsStill(known, run) || known.Flow == null)
            return false;
        var fade = wish.IsPreload ? 0 : FadeOf(known.Config!);
        try
        {
            FadeIn(fade);
            if (fade > 0)
                await ZTaskUtils.Delay(FadeTime, source.CreateToken());
            if (!IsStill(known, run))
                return false;
            wish.OnLoad?.Invoke();
            if (wish.ResetCallback)
                known.OnStop = wish.OnStop;
            return IsStill(known, run);
        }
        finally
        {
            FadeOut(fade);
        }
    }

    async VeltTask<bool> Load(EPFlowData wish, ZCancelSource? outerCancelSource)
    {
        if (!PresentationEPFlowTableBase.Rows.TryGetValue(wish.Id, out var row, true))
            return false;
        var data = ZObjectPool<EPFlowData>.Shared.Rent();
        data.Copy(wish);
        (data.Config, data.IsLoading) = (row, true);
        foreach (var input in row.IgnoreInput)
            data.ignoredInput |= input == -1 ? ulong.MaxValue : 1ul << (input & 63);
        flowDict.Add(data.Id, data);

        var (run, source) = (data.run, outerCancelSource ?? data.CancelSource!);
        var fade = wish.IsPreload ? 0 : FadeOf(row);
        FadeIn(fade);
        try
        {
            var flow = await EPFlowCacheMgr.Instance.CreateFlowAsync(row.ResPath, source.CreateToken());
            if (!IsStill(data, run))
            {
                flow?.Release();
                return false;
            }
            if (flow == null)
            {
                ZDebug.LogError($"[{Time.FrameCount}]EPFlowManager: LoadFlowFail:{row.ResPath} Id:{data.Id}");
                return false;
            }
            data.Flow = flow;
            flow.flowId = data.Id;
            await flow.PreloadAllRes(source, isAwaited: !wish.IsPreload);
            if (!IsStill(data, run))
                return false;
            data.IsLoading = false;
            data.OnLoad?.Invoke();
            return IsStill(data, run);
        }
        finally
        {
            FadeOut(fade);
            // Whoever was to hear of the end has heard of it.
            if (!IsStill(data, run))
                wish.OnStartFail = null;
            else if (data.IsLoading)
                UnloadFlow(data.Id);
        }
    }

    /// <summary>The flow that belongs to a scene plays once the scene is there, unless the player has seen it.</summary>
    public async VeltTask StartFlowOnLoadScene(SceneTableBase sceneConfig)
    {
        var id = sceneConfig.EPFlowId;
        if (id < 1 || PresentationEPFlowTableBase.Rows.TryGetValue(id, out var row, false) && IsSeen(row))
            return;
        var data = ZObjectPool<EPFlowData>.Shared.Rent();
        (data.Id, data.OnStop) = (id, OnEPFlowStop(id));
        try
        {
            await StartFlow(data);
        }
        finally
        {
            data.Recycle();
        }
    }

    /// <summary>Loads flows that the player will come to, unless he has seen them.</summary>
    public async VeltTask PreloadFlows(Int32Array ids, ZCancelSource cancelSource)
    {
        foreach (var id in ids)
        {
            if (id < 1 || !PresentationEPFlowTableBase.Rows.TryGetValue(id, out var row, false) || IsSeen(row))
                continue;
            var data = ZObjectPool<EPFlowData>.Shared.Rent();
            (data.Id, data.OnStop, data.IsPreload) = (id, OnEPFlowStop(id), true);
            await LoadFlow(data, cancelSource);
            data.Recycle();
        }
    }

    /// <summary>Its row names the story that counts, which may be its own; one without is always new.</summary>
    static bool IsSeen(PresentationEPFlowTableBase row) =>
        row.CheckPlayKeyIndex != 0 && CutsceneManager.Instance.GetCutsceneState(row.CheckPlayKeyIndex, row.CheckPlayType) != 0;

    /// <summary>0 for none, 1 for black; all others are white.</summary>
    static int FadeOf(PresentationEPFlowTableBase row) => row.BlackMask.Length > 0 ? row.BlackMask[0] : 0;

    static void FadeIn(int fade)
    {
        if (fade > 0)
            CallLuaBridge.SetBlackMaskIn(true, fade != 1);
    }

    static void FadeOut(int fade)
    {
        if (fade > 0)
            CallLuaBridge.SetBlackMaskOut(false, fade != 1);
    }
}
