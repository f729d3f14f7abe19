/*
 * Plays one cutscene at a time and keeps at most one request behind it. Play and the sequences
 * hand a request to Ask; Update begins it when its id is not being loaded and all bound models are
 * loaded. Begin sets callbacks that lead back to Place, Complete and End. End releases the models,
 * moves the waiting request up and then tells the caller. Preloading fills the same table of roots
 * without a request.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using VeltEngine;

namespace Orvex.ZUi;

/// <summary>Plays cutscenes on the stage for screens, with the models that these have got ready.</summary>
public sealed partial class ZUiTimelineDisplay : ZSingleton<ZUiTimelineDisplay>, ILifecycle, IUpdate
{
    readonly Dictionary<int, Scenode> cutscenes_ = [];
    readonly HashSet<int> loading_ = [];
    readonly List<TimelineModelInfo> models_ = [];
    readonly ZTimelineController controller_ = new();
    Request? current_, next_;
    /// <summary>
    /// Read when a description is rented, so a change does not touch cutscenes already asked for
    /// from the manager.
    /// </summary>
    int weaponHideState_ = -1;

    public void Init() { }

    public void UnInit() => ClearTimeLine();

    public void Update(float deltaTime)
    {
        // With no models bound the test holds and the cutscene can begin at once. Begin sets
        // IsBegun before its first await, so the next Update does not start it again.
        if (current_ is { IsBegun: false } request && !loading_.Contains(request.Id) && models_.TrueForAll(each => each.Model.Loaded))
            Begin(request).Forget();
    }

    /// <summary>Whether bodies come without their weapons; -1 as each cutscene says.</summary>
    public void SetWeaponsHideState(int weaponHideState) => weaponHideState_ = weaponHideState;

    /// <param name="loadEnd">also called when there is nothing to load</param>
    public void AsyncPreLoadTimeline(int id, uint cancelToken, Action? loadEnd = null, Action<Exception>? onException = null) => Load(id).Deliver(loadEnd, onException);

    /// <summary>It begins once all models are there; while another one plays, after that.</summary>
    /// <param name="finishCallback">after it has played to its end</param>
    /// <param name="stopCallback">however it ended, also when there was nothing to play</param>
    /// <param name="beforeInitAction">may say who plays in it</param>
    public void Play(int cutsceneId, Action? finishCallback = null, Action? stopCallback = null, Action<ZTimelineController>? beforeInitAction = null)
    {
        // A running sequence holds this same queue. If 1 of 1, 2, 3 plays and Play(9) comes, 2 and
        // 3 are gone; when 1 ends, 9 moves up and PlayNext finds nothing more and calls the
        // sequence's stopCallback.
        cutscenePlayQueue_.Clear();
        Ask(new(cutsceneId, finishCallback, stopCallback, beforeInitAction));
    }

    void Ask(Request request)
    {
        // A request that has not begun is simply replaced by the newer one, in either place.
        if (current_ is { IsBegun: true })
            next_ = request;
        else
            current_ = request;
    }

    public void Pause(int cutsceneId)
    {
        if (current_?.Id == cutsceneId)
            CutsceneManager.Instance.Pause(cutsceneId);
    }

    public void Stop()
    {
        // The follower and the queue go before End, which would otherwise move one up or go on
        // with the sequence.
        next_ = null;
        cutscenePlayQueue_.Clear();
        // Some may have waited for a cutscene that never began.
        models_.Clear();
        if (current_ is not { } request)
            return;
        CutsceneManager.Instance.Stop(request.Id, false, true, this);
        // Does nothing if the manager's Stop has already led to End, since current_ is then no
        // longer this request.
        End(request);
    }

    public void ClearTimeLine()
    {
        Stop();
        // Stop ends only the current request; this also takes down those that were merely
        // preloaded.
        foreach (var id in cutscenes_.Keys)
            CutsceneManager.Instance.StopCutscene(id, false, this);
        cutscenes_.Clear();
        places_.Clear();
    }

    /// <summary>
    /// An entry can outlast its object. A destroyed root counts as missing, so Load fetches it
    /// again.
    /// </summary>
    public Scenode? GetGoByCutsceneId(int cutsceneId) => cutscenes_.GetValueOrDefault(cutsceneId) is { } root && root ? root : null;

    public void BindModel(int modelId, ZModel model, bool ingoreUse) => models_.Add(new(modelId, model, ingoreUse));

    public void BindModel(ZModel model, bool ingoreUse) => BindModel(model.GetAttr<int>(EAttrModelType.EModelID), model, ingoreUse);

    /// <summary>Who plays a part; null when nobody is left for it.</summary>
    public ZModel? GetTimeLineModel(int modelId)
    {
        // Two unshared models bound under 7 are handed out one after the other, and a third call
        // gets null. A shared one is given each time it is the first match.
        if (models_.Find(each => each.ModelId == modelId && (each.IsShared || !each.IsUsed)) is not { } found)
            return null;
        found.IsUsed = true;
        return found.Model;
    }

    async VeltTask Load(int id)
    {
        // A second call for an id that is still loading returns at once and does not wait for the
        // first.
        if (GetGoByCutsceneId(id) is not null || !loading_.Add(id))
            return;
        // The callback of a preload leaves places_ alone, so noted places are still there when the
        // cutscene is played.
        var desc = RentDesc(id);
        (desc.IsPreload, desc.OnPrepared) = (true, root =>
        {
            cutscenes_[id] = root;
            root.Transform.Position = ZUnrealSceneMgr.Instance.INIT_SCENE_POS;
        });
        try
        {
            await CutsceneManager.Instance.LoadCutsceneGo(desc);
        }
        catch (ZCancelException)
        {
        }
        finally
        {
            // Also after a failure or a cancel, because Update holds back a request as long as its
            // id is in here.
            loading_.Remove(id);
            desc.Recycle();
        }
    }

    async VeltTask Begin(Request request)
    {
        (request.IsBegun, request.Models) = (true, models_.Count);
        var desc = RentDesc(request.Id);
        if (request.BeforeInit is { } prepare)
            desc.BeforeInit = controller =>
            {
                controller_.SetData(controller);
                prepare(controller_);
            };
        (desc.ResetCallback, desc.OnPrepared, desc.OnStop, desc.OnComplete) = (true, root => Place(request.Id, root), () => End(request), () => Complete(request));
        // False means that it did not play, so the request is ended here. If another request is
        // current after the wait, this one was ended meanwhile and is stopped at the manager as
        // well.
        if (!await CutsceneManager.Instance.PlayCutscene(desc, false))
            End(request);
        else if (current_ != request)
            CutsceneManager.Instance.Stop(request.Id, false, true, this);
        desc.Recycle();
    }

    CutsceneDesc RentDesc(int id)
    {
        var desc = ZObjectPool<CutsceneDesc>.Shared.Rent();
        (desc.Id, desc.User, desc.OverrideHideWeapons) = (id, this, weaponHideState_);
        return desc;
    }

    /// <summary>What has been seen is not kept.</summary>
    void Complete(Request request)
    {
        // GetGoByCutsceneId finds nothing from here on, also within the callback. The request
        // itself stays current until End.
        cutscenes_.Remove(request.Id);
        request.OnComplete?.Invoke();
    }

    void End(Request request)
    {
        // Several paths lead here for one request; the first does the work and the others stop at
        // this test.
        if (current_ != request)
            return;
        // While a sequence has more to play, its models stay and are free to be handed out again.
        // Otherwise only those counted at the beginning go: with 3 then and 5 now, the last 2
        // remain.
        if (request.Rest is { Count: > 0 })
            models_.ForEach(static model => model.IsUsed = false);
        else
            // Models that were bound since then belong to the next one.
            models_.RemoveRange(0, Math.Min(request.Models, models_.Count));
        places_.Remove(request.Id);
        (current_, next_) = (next_, null);
        // Comes last, so that a Play from the callback, or the next of a sequence, finds the ended
        // request gone and becomes current.
        request.OnStop?.Invoke();
    }

    sealed class Request(int id, Action? onComplete, Action? onStop, Action<ZTimelineController>? beforeInit)
    {
        public readonly Action<ZTimelineController>? BeforeInit = beforeInit;
        public readonly int Id = id;
        public readonly Action? OnComplete = onComplete, OnStop = onStop;
        public Queue<int>? Rest;
        public int Models;
        public bool IsBegun;
    }
}
