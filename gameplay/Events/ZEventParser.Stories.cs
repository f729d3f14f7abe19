using DAraz;
using DAraz.Pool;
using Orvex.Utility.Quality;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZGame.Timeline;
using Orvex.ZUi;
using VeltEngine;
using Moment = Zproto.EventData;

namespace Orvex.ZGame;

// Moments that are whole stories.
partial class ZEventParser
{
    static readonly Action showScreens = () => HideScreens(false);

    /// <summary>Has a cutscene loaded that will be played later.</summary>
    public static void PreLoadCutscene(int id) => PreloadScenes(id).Forget();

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

    static async VeltTask PreloadScenes(int id)
    {
        var cancelSource = ZCancelSource.Rent();
        await CutsceneManager.Instance.LoadCutsceneGo(id, cancelSource);
        ZCancelSource.Return(ref cancelSource!);
    }

    /// <summary>Plays a cutscene, or ends that of the negative number. With more numbers it plays at a place, with a body that they name.</summary>
    static void PlayCutscene(Moment e)
    {
        if (!QualityGradeSetting.CutSceneSwitch)
            return;
        var (id, isPlaced) = (e.IntParams[0], e.IntParams.Count != 1);
        var (body, place, angles) = isPlaced ? (e.IntParams[1], ReadVector(e.FloatParams, 0), ReadVector(e.FloatParams, 3)) : default;
        if (id < 1)
            CutsceneManager.Instance.StopCutscene(-id);
        else
            PlayCutscene(id, isPlaced ? go =>
            {
                go.Transform.SetPositionAndRotation(place, Quaternion.Euler(angles));
                go.GetComponentInChildren<TimelineController>(true)?.ChangeModel(body).Forget();
            } : null).Forget();
    }

    static async VeltTask PlayCutscene(int id, Action<Scenode>? prepare)
    {
        await CutsceneManager.Instance.PlayCutscene(id, prepare);
        CutsceneManager.Instance.ReportEnd(id);
    }
}
