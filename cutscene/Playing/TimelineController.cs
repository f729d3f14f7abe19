using DAraz;
using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

/// <summary>Stands at the root of a cutscene beside its director, gives the tracks what they play with, and takes it back.</summary>
public sealed partial class TimelineController : VeltBehaviour
{
    public List<ExtraBindingActor> ActorBindingList = [];

    /// <summary>What grows with the bodies that the cutscene is made for.</summary>
    public Transform? ActorRoot, CameraRoot;

    /// <summary>How each body is bound, by the names of their groups.</summary>
    readonly Dictionary<string, ActorModelData> actorModelDict_ = [];

    readonly List<ZModel> loadedModelList_ = [];
    TimelineDirector? director_;
    DirectorWrap ownWrap;
    int id;
    bool prevGraphValid_, prevGraphDone_;

    /// <summary>Somebody has been given a part since, or getting ready did not end well.</summary>
    bool isReady;

    public ETimelinePhase Phase { get; private set; }

    /// <summary>The player did not want to see the rest, from this second on.</summary>
    public bool IsSkiped { get; private set; }
    public double SkipTime { get; private set; }
    public int SkipPercent { get; private set; }

    /// <summary>It has cameras of its own.</summary>
    public bool HasCamrigTrack { get; private set; }

    /// <summary>Made for bodies that anybody can bring.</summary>
    public bool IsNew { get; set; }
    public bool IsTemplate { get; set; }

    public TimelineDirector? director => director_ is { } known && known ? known : director_ = GetComponent<TimelineDirector>();

    public bool IsRunning => Phase == ETimelinePhase.Running;

    public bool IsPlaying => director is { State: DirectorState.Playing };

    public bool IsPaused => director is { State: DirectorState.Paused };

    TimelineAsset? TimelineAsset => director?.Asset as TimelineAsset;

    bool IsGraphValid => director?.Graph.IsValid() == true;

    bool IsGraphDone => director?.Graph.IsDone() == true;

    public void OnLoad(int id)
    {
        this.id = id;
        (ownWrap, director!.Time) = (director.Wrap, 0);
    }

    /// <summary>Some players change what comes after the end.</summary>
    /// <param name="isEndless">the last picture may stay, since somebody will end it</param>
    public void RestoreWrap(bool isEndless) => director!.Wrap = ownWrap == DirectorWrap.Hold && !isEndless ? DirectorWrap.None : ownWrap;

    public async VeltTask Init(ZCancelSource cancelSource, bool isPreload)
    {
        Phase = ETimelinePhase.Inited;
        isReady = false;
        (IsSkiped, SkipTime, SkipPercent) = (false, director!.Duration, 100);
        await LoadActors(cancelSource);
        isReady = true;
    }

    /// <summary>Bodies that others bring may have changed.</summary>
    public bool NeedReInit() => !isReady || ActorBindingList.Exists(part => part.ActorType == EActorType.DialogueModel);

    public void UnInit()
    {
        if (Phase == ETimelinePhase.None)
            return;
        Phase = ETimelinePhase.None;
        actorModelDict_.Clear();
        foreach (var model in loadedModelList_)
        {
            var own = model;
            ZModelManager.Instance.ReturnModel(ref own!);
        }
        loadedModelList_.Clear();
    }

    public void OnUnload()
    {
        (prevGraphValid_, prevGraphDone_, isReady) = (false, false, false);
        RestoreWrap(true);
    }
}
