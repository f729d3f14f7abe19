using Orvex.WorkFlowFramework;
using Orvex.ZGame;
using DAraz;

namespace Orvex;

/// <summary>Loading takes longer than the server and the client otherwise bear each other's silence.</summary>
public sealed class WorldEchoPauseResumeControl : ISyncMiddleware<SceneSwitchData>
{
    public bool BeforeNext(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        Pause(true);
        return true;
    }

    public void AfterNext(WorkFlowContext<SceneSwitchData> context) => Pause(false);

    public void OnCanceled(WorkFlowContext<SceneSwitchData> context, bool isSelf, Exception? error) => Pause(false);

    internal static void Pause(bool isPaused) => ZWorld.Instance.FireWorldEvent(EEventLocalType.PauseWorldEcho, isPaused);
}
