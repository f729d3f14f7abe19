using DAraz;
using DAraz.Pool;
using Orvex.Utility.Quality;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZUi;
using VeltEngine;

namespace Orvex.ZGame;

// Moments that are whole stories.
partial class ZEventParser
{
    static readonly Action showScreens = () => HideScreens(false);
    static bool hasMissedCutscene;

    public static void PreLoadCutscene(int id) => MissCutscene(id);

    /// <summary>Has a flow read that will be played later.</summary>
    public static void PreLoadFlow(int id) => Preload(id).Forget();

    static async VeltTask Preload(int id)
    {
        var data = ZObjectPool<EPFlowData>.Shared.Rent();
        (data.Id, data.OnStop, data.IsPreload) = (id, EPFlowManager.Instance.OnEPFlowStop(id), true);
        try
        {
            await EPFlowManager.Instance.LoadFlow(data, null);
        }
        finally
        {
            data.Recycle();
        }
    }

    /// <summary>Plays a flow on an empty screen, or ends that of the negative number.</summary>
    static void PlayFlow(int id)
    {
        if (id < 0)
            EPFlowManager.Instance.EndFlow(-id, false, false);
        else if (id > 0 && !EPFlowManager.Instance.IsLoadingOrRunning(id))
            Play(id).Forget();
    }

    static async VeltTask Play(int id)
    {
        HideScreens(true);
        var data = ZObjectPool<EPFlowData>.Shared.Rent();
        var stop = EPFlowManager.Instance.OnEPFlowStop(id);
        (data.Id, data.ResetCallback, data.OnStartFail) = (id, true, showScreens);
        data.OnStop = (port, isFail) =>
        {
            HideScreens(false);
            stop(port, isFail);
        };
        try
        {
            await EPFlowManager.Instance.StartFlow(data);
        }
        finally
        {
            data.Recycle();
        }
    }

    static void HideScreens(bool isHidden) => IScreens.Current?.SetLayersIgnore(UILayerVisibilityRules.CutSceneHideUILayers, isHidden, EIgnoreMaskSource.ELevel);

    static void PlayCutscene(int id)
    {
        if (QualityGradeSetting.CutSceneSwitch && id > 0)
            MissCutscene(id);
    }

    static void MissCutscene(int id)
    {
        if (!hasMissedCutscene)
            ZDebug.LogWarning($"The cutscene {id} is not played: there are none yet.");
        hasMissedCutscene = true;
    }
}
