using System.Globalization;
using DAraz;
using Orvex.Core;
using Orvex.ZGame.Timeline;
using Quilmet.ZRpc;
using Zproxy;
using Zservice;

namespace Orvex.ZGame.EPFlowGraph;

partial class EPFlowManager
{
    const int LevelEventOfFlow = 7;

    /// <summary>Everything ends, whatever it has come to: the scene is left, or the player has died.</summary>
    bool isStopAll;

    static IWorldProxy? Server => ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true);

    /// <summary>Ends a flow and gives it back. One that is at work ends when it has finished that.</summary>
    public void EndFlow(int id, bool isSkip, bool isFail)
    {
        if (!flowDict.TryGetValue(id, out var data))
            return;
        var ending = new EPFlowEnding(isSkip, isFail, isStopAll);
        if (data.Flow is { Invoking: true } flow)
        {
            data.ending ??= ending;
            flow.Stop();
        }
        else
            Finish(data, ending);
    }

    void Finish(EPFlowData data, EPFlowEnding ending)
    {
        var (run, wasStopAll) = (data.run, isStopAll);
        isStopAll = ending.IsStopAll;
        try
        {
            StopFlow(data.Id, ending.IsSkip, ending.IsFail);
        }
        finally
        {
            isStopAll = wasStopAll;
            if (IsStill(data, run))
                UnloadFlow(data.Id);
            GlobalParameters.ForceCollectGarbage();
        }
    }

    /// <summary>Takes a flow off the stage and tells everybody. It stays loaded.</summary>
    public void StopFlow(int id, bool isSkip, bool isFail)
    {
        if (!flowDict.TryGetValue(id, out var data))
            return;
        playQueue.Remove(id);
        var hasPlayed = data.IsRunning;
        try
        {
            data.Flow?.Stop();
        }
        finally
        {
            if (hasPlayed)
                LeaveStage(data);
        }
        isFail |= data.IsLoading || data.Flow is null or { isFailEnd: true };
        if (hasPlayed && !isFail)
        {
            if (data.Config!.IsSavePlayState)
                CutsceneManager.Instance.SaveCutsceneState(id, 1, CutsceneManager.FlowKeyType);
            Server?.UploadRekordBody("ScenarioEnd", string.Create(CultureInfo.InvariantCulture, $"1|{id}|0|{data.GetElapsedTime()}|0|{(isSkip ? 1 : 0)}"));
        }
        data.OnStop?.Invoke(data.Flow?.endPort ?? 0, isFail);
    }

    public void UnloadFlow(int id)
    {
        if (!flowDict.Remove(id, out var data))
            return;
        playQueue.Remove(id);
        data.Flow?.Release();
        data.Recycle();
    }

    /// <summary>The player has had enough: the flow goes on where its nodes say, or ends.</summary>
    public void SkipFlow(int id)
    {
        if (!flowDict.TryGetValue(id, out var data) || data.Flow is not { Active: true } flow)
            return;
        Server?.UploadRekordBody("ScenarioFlowSkip", string.Create(CultureInfo.InvariantCulture, $"{id}|{flow.GetRunningNode()?.nodeRes?.id ?? 0}|{data.GetElapsedTime()}|0"));
        if (flow.SkipFlow())
            EndFlow(id, true, false);
    }

    public void SkipAllFlows()
    {
        foreach (var id in flowDict.Keys.ToArray())
            SkipFlow(id);
    }

    public void StopAllFlows()
    {
        if (flowDict.Count == 0 || isStopAll)
            return;
        isStopAll = true;
        try
        {
            foreach (var id in flowDict.Keys.ToArray())
                try
                {
                    EndFlow(id, false, false);
                }
                catch (Exception e)
                {
                    ZDebug.LogError(e, $"[EPFlowManager] The flow {id} does not end cleanly: {e.Message}");
                }
        }
        finally
        {
            isStopAll = false;
        }
    }

    /// <summary>What most flows do when they end: scripts hear of it, and the server when the player has seen the flow to an end that counts.</summary>
    public Action<int, bool> OnEPFlowStop(int flowId) => (endPort, isFail) =>
    {
        var isSuccess = !isStopAll && !isFail;
        CallLuaBridge.SendEvent("ON_EPFLOW_STOP", flowId, endPort + 1, isSuccess);
        if (!isSuccess)
            return;
        CallLuaBridge.DispatchEvent("level_event", LevelEventOfFlow, $"on_{flowId}_flow_end");
        Server?.FlowPlayEnd((uint)flowId);
    };
}
