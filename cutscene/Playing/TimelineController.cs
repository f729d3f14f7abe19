using Cutscene;
using DAraz;
using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

/// <summary>Stands at the root of a cutscene beside its director, gives the tracks what they play with, and takes it back.</summary>
public sealed partial class TimelineController : VeltBehaviour, ITrackBindHandler, IFxBindHandler
{
    public List<ExtraBindingActor> ActorBindingList = [];
    public List<ExtraBindingEffect> EffectBindingList = [];
    public List<ExtraBindingCamera> CameraBindingList = [];
    public List<ExtraBindingAnimClip> AnimClipBindingList = [];
    public List<ExtraBindingTargetGroup> TargetGroupBindingList = [];

    /// <summary>Where the effects appear that come in an object of their own.</summary>
    public ControlTrackClip? FxBindingClip;
    public FxTimelineController? FxController;

    /// <summary>Timelines beside the main one, which leads them by clips.</summary>
    public TimelineAsset? AudioTimeline, PostTimeline, VoiceTimeline, LightTimeline;
    public TimelineDirector? AudioDirector, PostDirector, VoiceDirector, LightDirector;

    /// <summary>At its end the player's own camera goes on from where that of the last shot is.</summary>
    public bool ControlCamrigFreelook;

    public bool EnableEyebrowOut;

    /// <summary>What grows with the bodies that the cutscene is made for.</summary>
    public Transform? ActorRoot, CameraRoot;

    public Transform? UnrealSceneCameraLookatPoint, DirectorRoot, EffectRoot;

    TimelineDirector? director_;
    DirectorWrap ownWrap;
    TransformData ownPlace;
    int id;
    bool prevGraphValid_, prevGraphDone_;

    /// <summary>Grows with each begin and end, so that a load knows whether it is still waited for.</summary>
    int turn;

    /// <summary>Getting ready did not end well, or has not begun.</summary>
    bool isReady;

    public event Action? OnTimelineDestroy;

    public ETimelinePhase Phase { get; private set; }

    /// <summary>The player did not want to see the rest: from which second on, and how much of the whole he had seen.</summary>
    public bool IsSkiped { get; private set; }
    public double SkipTime { get; private set; }
    public int SkipPercent { get; private set; }

    /// <summary>It has cameras of its own.</summary>
    public bool HasCamrigTrack { get; private set; }

    /// <summary>It names its actors; older ones only know the player.</summary>
    public bool IsNew { get; set; }

    /// <summary>A stage for any body, at any place.</summary>
    public bool IsTemplate { get; set; }

    public string FemaleStr => "_f_";

    public string MaleStr => "_m_";

    public TimelineDirector? director => director_ is { } known && known ? known : director_ = GetComponent<TimelineDirector>();

    public bool IsRunning => Phase == ETimelinePhase.Running;

    public bool IsStopped => Phase is not (ETimelinePhase.Inited or ETimelinePhase.Running);

    public DirectorState CurState => director?.State ?? DirectorState.Paused;

    public bool IsPlaying => CurState == DirectorState.Playing;

    public bool IsPaused => director is { State: DirectorState.Paused };

    public bool IsAssetValid => director?.Asset is { } asset && asset;

    TimelineAsset? TimelineAsset => director?.Asset as TimelineAsset;

    bool IsGraphValid => director?.Graph.IsValid() == true;

    bool IsGraphDone => director?.Graph.IsDone() == true;

    public void OnLoad(int id)
    {
        (this.id, borrowed) = (id, new(Free));
        (ownWrap, ownPlace, director!.Time) = (director.Wrap, new(Transform), 0);
    }

    /// <summary>Some players change what comes after the end.</summary>
    /// <param name="isEndless">the last picture may stay, since somebody will end it</param>
    public void RestoreWrap(bool isEndless) => director!.Wrap = ownWrap == DirectorWrap.Hold && !isEndless ? DirectorWrap.None : ownWrap;

    /// <summary>Gives the tracks all they need. What they had before goes once the new things are there.</summary>
    public async VeltTask Init(ZCancelSource cancelSource, bool isPreload)
    {
        Phase = ETimelinePhase.Inited;
        var begun = ++turn;
        isReady = false;
        (IsSkiped, SkipTime, SkipPercent) = (false, director!.Duration, 100);
        var old = TakeTemporary();
        try
        {
            if (IsNew)
            {
                await LoadActors(cancelSource);
                await InitTracks(cancelSource, isPreload);
            }
            else
                await PrepareActors(cancelSource);
            EnsureStill(begun);
            await BindCamrig(TimelineAsset, director, cancelSource, isPreload);
            EnsureStill(begun);
        }
        finally
        {
            old.Release();
        }
        foreach (var actor in actorModelDict_.Values)
        {
            if (actor.ActorType == EActorType.DialogueModel)
                actor.RefreshModelPos();
            (actor.Model?.ModelGoComp as ModelGoComp)?.LateUpdate(0);
        }
        isReady = true;
    }

    /// <summary>Bodies that others bring may have changed.</summary>
    public bool NeedReInit()
    {
        if (!isReady)
            return true;
        foreach (var part in ActorBindingList)
            if (part.ActorType == EActorType.DialogueModel || part.ActorType is not (EActorType.Player or EActorType.Model or EActorType.NPC) && !actorModelDict_.ContainsKey(part.EditorData.Name ?? ""))
                return true;
        return false;
    }

    public void UnInit()
    {
        if (Phase == ETimelinePhase.None)
            return;
        Phase = ETimelinePhase.None;
        turn++;
        ReleaseBinding();
    }

    public void OnUnload()
    {
        (prevGraphValid_, prevGraphDone_, isReady) = (false, false, false);
        RestoreWrap(true);
        ownPlace.CopyTo(Transform, false);
    }

    protected override void LateUpdate()
    {
        foreach (var (source, follow) in followBindDict_)
            if (source)
                follow.Apply(source);
    }

    protected override void OnDestroy() => OnTimelineDestroy?.Invoke();

    /// <summary>Whoever waited for something must not go on after the cutscene was unloaded, or began to get ready anew.</summary>
    void EnsureStill(int begun)
    {
        if (begun != turn)
            throw ZCancelSource.CancelException;
    }
}
