/*
 * Runs the sub-flow for cached teleports until none is left. There is one slot, so of several
 * places named during a single run only the last gets its turn.
 */
using DAraz;
using Orvex.WorkFlowFramework;
using VeltEngine;

namespace Orvex;

/// <summary>Places that the server named while the player was still on the way.</summary>
public sealed class HandleCacheTeleport(TeleportSubWorkFlow teleportSubWorkFlow) : IAsyncActionNode<SceneSwitchData>
{
    public async VeltTask ExecuteAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        var data = context.ContextData;
        // The slot is emptied before the run, so a place named meanwhile fills it again and is
        // seen by the next check.
        while (data.CacheTeleportParams is { } next)
        {
            (data.InProcessTeleportParams, data.CacheTeleportParams) = (next, null);
            await teleportSubWorkFlow.ExecuteAsync(data, cancelSource);
        }
        data.InProcessTeleportParams = null;
    }

    public VeltTask OnCanceledAsync(WorkFlowContext<SceneSwitchData> context, bool isSelf, Exception? error)
    {
        (context.ContextData.InProcessTeleportParams, context.ContextData.CacheTeleportParams) = (null, null);
        return VeltTask.Completed;
    }
}
