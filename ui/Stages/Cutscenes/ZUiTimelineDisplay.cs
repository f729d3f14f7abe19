using DAraz;
using DAraz.Interface;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZUi;

/// <summary>Plays cutscenes on the stage for screens, with the models that these have got ready.</summary>
public sealed partial class ZUiTimelineDisplay : ZSingleton<ZUiTimelineDisplay>, ILifecycle, IUpdate
{
    readonly Dictionary<int, Scenode> cutscenes_ = [];
    readonly HashSet<int> loading_ = [];
    readonly List<TimelineModelInfo> models_ = [];
    ZCancelSource? cancelSource_;
    Request? current_, next_;

    public void Init()
    {
        cancelSource_ = ZCancelSource.Rent();
        CutsceneManager.Instance.OnCutsceneStopped += OnStopped;
    }

    public void UnInit()
    {
        CutsceneManager.Instance.OnCutsceneStopped -= OnStopped;
        ClearTimeLine();
        ZCancelSource.Return(ref cancelSource_);
    }

    public void Update(float deltaTime)
    {
        if (current_ is not { } request)
            return;
        if (request.Director is { } director)
        {
            if (!director)
                End(request);
            else if (director.Graph.IsDone() || director.State == DirectorState.Paused && !request.IsPaused)
                Complete(request);
        }
        else if (!request.IsBegun && !loading_.Contains(request.Id) && models_.TrueForAll(each => each.Model.Loaded))
            Begin(request).Forget();
    }

    /// <param name="loadEnd">also called when there is nothing to load</param>
    public void AsyncPreLoadTimeline(int id, uint cancelToken, Action? loadEnd = null, Action<Exception>? onException = null) => Load(id).Deliver(_ => loadEnd?.Invoke(), onException);

    /// <summary>It begins once all models are there; while another one plays, after that.</summary>
    /// <param name="finishCallback">after it has played to its end</param>
    /// <param name="stopCallback">however it ended, also when there was nothing to play</param>
    public void Play(int cutsceneId, Action? finishCallback = null, Action? stopCallback = null)
    {
        var request = new Request(cutsceneId, finishCallback, stopCallback);
        if (current_ is { IsBegun: true })
            next_ = request;
        else
            current_ = request;
    }

    public void Pause(int cutsceneId)
    {
        if (current_ is not { Director: { } director } request || request.Id != cutsceneId)
            return;
        request.IsPaused = true;
        director.Pause();
    }

    public void Stop()
    {
        next_ = null;
        // Some may have waited for a cutscene that never began.
        models_.Clear();
        if (current_ is { } request)
            End(request);
    }

    public void ClearTimeLine()
    {
        Stop();
        foreach (var id in cutscenes_.Keys)
            CutsceneManager.Instance.StopCutscene(id);
        cutscenes_.Clear();
        places_.Clear();
    }

    public Scenode? GetGoByCutsceneId(int cutsceneId) => cutscenes_.GetValueOrDefault(cutsceneId) is { } root && root ? root : null;

    public void BindModel(int modelId, ZModel model, bool ingoreUse) => models_.Add(new(modelId, model, ingoreUse));

    public void BindModel(ZModel model, bool ingoreUse) => BindModel(model.GetAttr<int>(EAttrModelType.EModelID), model, ingoreUse);

    /// <summary>Who plays a part; null when nobody is left for it.</summary>
    public ZModel? GetTimeLineModel(int modelId)
    {
        if (models_.Find(each => each.ModelId == modelId && (each.IsShared || !each.IsUsed)) is not { } found)
            return null;
        found.IsUsed = true;
        return found.Model;
    }

    async VeltTask<Scenode?> Load(int id)
    {
        if (GetGoByCutsceneId(id) is { } present)
            return present;
        if (cancelSource_ is null || !loading_.Add(id))
            return null;
        try
        {
            if (await CutsceneManager.Instance.LoadCutsceneGo(id, cancelSource_) is not { } root)
                return null;
            cutscenes_[id] = root;
            root.Transform.Position = ZUnrealSceneMgr.Instance.INIT_SCENE_POS;
            return root;
        }
        finally
        {
            loading_.Remove(id);
        }
    }

    async VeltTask Begin(Request request)
    {
        (request.IsBegun, request.Models) = (true, models_.Count);
        var root = await Load(request.Id);
        if (current_ != request)
            return;
        if (root is null)
        {
            End(request);
            return;
        }
        Place(request.Id, root);
        CutsceneManager.Instance.Play(request.Id, 0);
        request.Director = root.GetComponentInChildren<TimelineDirector>();
    }

    /// <summary>What has been seen is not kept.</summary>
    void Complete(Request request)
    {
        End(request);
        CutsceneManager.Instance.StopCutscene(request.Id);
        cutscenes_.Remove(request.Id);
        request.OnComplete?.Invoke();
    }

    /// <summary>Others may stop it too.</summary>
    void OnStopped(int id)
    {
        if (current_ is { Director: not null } request && request.Id == id)
            End(request);
    }

    void End(Request request)
    {
        if (current_ != request)
            return;
        // Models that were bound since then belong to the next one.
        models_.RemoveRange(0, Math.Min(request.Models, models_.Count));
        places_.Remove(request.Id);
        (current_, next_) = (next_, null);
        CutsceneManager.Instance.Stop(request.Id);
        request.OnStop?.Invoke();
    }

    sealed class Request(int id, Action? onComplete, Action? onStop)
    {
        public readonly int Id = id;
        public readonly Action? OnComplete = onComplete, OnStop = onStop;
        public TimelineDirector? Director;
        public int Models;
        public bool IsBegun, IsPaused;
    }
}
