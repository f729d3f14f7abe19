/*
 * Starts, preloads and ends flows and cutscenes. The sign of a number carries the order: a
 * positive one plays that story, a negative one ends it. Playing rents a description from a pool,
 * fills it, awaits the manager and recycles it in a finally block. The callers don't wait, since
 * the tasks are let go with Forget. A flow hides the screens before it starts, and its stop or
 * failed start brings them back.
 */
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
    /// <summary>
    /// Given to a flow as OnStartFail, so that a flow that fails to start also gives the screens
    /// back.
    /// </summary>
    static readonly Action showScreens = () => HideScreens(false);

    /// <summary>Has a cutscene loaded that will be played later.</summary>
    public static void PreLoadCutscene(int id) => CutsceneManager.Instance.Preload(id, null).Forget();

    /// <summary>Has a flow read that will be played later.</summary>
    public static void PreLoadFlow(int id) => Preload(id).Forget();

    static async VeltTask Preload(int id)
    {
        // Taken from the pool and given back once loading has ended, also when it throws, so
        // nothing may hold on to data after that.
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
        // The number -12 ends flow 12, and 0 does nothing. A flow that is already loading or
        // running isn't started a second time, which also keeps the screens from being hidden
        // twice for it.
        if (id < 0)
            EPFlowManager.Instance.EndFlow(-id, false, false);
        else if (id > 0 && !EPFlowManager.Instance.IsLoadingOrRunning(id))
            Play(id).Forget();
    }

    static async VeltTask Play(int id)
    {
        // Comes before the load, so the screen is already empty while the flow is awaited.
        HideScreens(true);
        var data = ZObjectPool<EPFlowData>.Shared.Rent();
        var stop = EPFlowManager.Instance.OnEPFlowStop(id);
        (data.Id, data.ResetCallback, data.OnStartFail) = (id, true, showScreens);
        // Wraps the manager's own stop handler: the screens come back first, then the manager
        // hears of the stop. Setting OnStop without calling stop would keep the news from it.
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

    /// <summary>
    /// The ELevel source marks these calls, so hiding and showing must use the same one. Without
    /// current screens nothing happens.
    /// </summary>
    static void HideScreens(bool isHidden) => IScreens.Current?.SetLayersIgnore(UILayerVisibilityRules.CutSceneHideUILayers, isHidden, EIgnoreMaskSource.ELevel);

    public static void PlayCutscene(int id)
    {
        if (QualityGradeSetting.CutSceneSwitch)
            PlayCutscene(id, null).Forget();
    }

    /// <summary>Plays a cutscene, or ends that of the negative number. With more numbers it plays at a place, with a body that they name.</summary>
    static void PlayCutscene(Moment e)
    {
        // With cutscenes switched off by the quality setting, orders to end one are dropped as
        // well.
        if (!QualityGradeSetting.CutSceneSwitch)
            return;
        var id = e.IntParams[0];
        // One int plays the cutscene plainly. Any other count needs four ints and six floats: 30,
        // 7, 1, 0 with 1, 0, 2, 0, 90, 0 plays cutscene 30 with body 7 at 1, 0, 2 and the angles
        // 0, 90, 0.
        var staging = e.IntParams.Count == 1 ? null
            : new Staging(e.IntParams[1], e.IntParams[2], e.IntParams[3], ReadVector(e.FloatParams, 0), ReadVector(e.FloatParams, 3));
        // Here 0 falls on the stopping side, unlike in PlayFlow.
        if (id < 1)
            CutsceneManager.Instance.StopCutscene(-id, false);
        else
            PlayCutscene(id, staging).Forget();
    }

    static async VeltTask PlayCutscene(int id, Staging? staging)
    {
        var desc = ZObjectPool<CutsceneDesc>.Shared.Rent();
        (desc.Id, desc.OnStop) = (id, CutsceneManager.Instance.OnCutsceneStop(id));
        if (staging != null)
        {
            (desc.IsTemplate, desc.OverrideHideWeapons, desc.OverrideCanSkip) = (true, staging.HideWeapons, staging.CanSkip);
            // Only handed over here; the place and body are applied when the manager calls it with
            // the controller.
            desc.BeforeInit = staging.Set;
        }
        try
        {
            await CutsceneManager.Instance.PlayCutscene(desc, true);
        }
        finally
        {
            desc.Recycle();
        }
    }

    sealed record Staging(int Body, int HideWeapons, int CanSkip, Vector3 Place, Vector3 Angles)
    {
        public void Set(TimelineController controller)
        {
            controller.Transform.SetPositionAndRotation(Place, Quaternion.Euler(Angles));
            // Takes the first actor of type Model. FindIndex gives -1 if there is none, and then
            // only the place is set.
            if (controller.ActorBindingList.FindIndex(part => part.ActorType == EActorType.Model) is var actor and >= 0)
            {
                controller.ChangeModel(actor, Body);
                controller.SetScaleByModel(Body);
            }
        }
    }
}
