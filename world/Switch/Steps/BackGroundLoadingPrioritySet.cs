/*
 * Gives background loading high priority and sets a frame rate of 30 while later steps run.
 * AfterNext and OnCanceled both lead to Restore.
 */
using DAraz;
using Orvex.Core;
using Orvex.WorkFlowFramework;

namespace Orvex;

/// <summary>Behind the loading screen frames may take as long as they like.</summary>
public sealed class BackGroundLoadingPrioritySet : ISyncMiddleware<SceneSwitchData>
{
    const int LoadingFrameRate = 30;

    public bool BeforeNext(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        GameContext.BackgroundLoadingHighPriority = true;
        GlobalParameters.UpdatePerFrameSyncCountWhenChangeFrameRate(true, LoadingFrameRate);
        return true;
    }

    public void AfterNext(WorkFlowContext<SceneSwitchData> context) => Restore();

    public void OnCanceled(WorkFlowContext<SceneSwitchData> context, bool isSelf, Exception? error) => Restore();

    static void Restore()
    {
        // DoLoadNewScene resets this only when its load succeeds.
        GameContext.BackgroundLoadingHighPriority = false;
        // The rate is read now, not saved beforehand, so a value changed during loading counts.
        GlobalParameters.UpdatePerFrameSyncCountWhenChangeFrameRate(false, GameContext.FrameRate);
    }
}
