using DAraz;
using DAraz.Pool;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame.Timeline;

// A cutscene is an object of the content whose root has a director and a controller.
partial class CutsceneManager
{
    /// <summary>Seconds for the screen to darken before a cutscene that needs no loading.</summary>
    const float FadeTime = 0.5f;

    const string Effects = "_fx";

    /// <summary>Makes a cutscene ready to play. It may be there already, or be under way.</summary>
    /// <param name="isForce">also takes one that plays, and gives it the bodies of this request</param>
    /// <param name="outerCancelSource">ends the waiting; the cutscene goes on loading if others need it</param>
    public async VeltTask<bool> LoadCutsceneGo(CutsceneDesc inputData, bool isForce = false, ZCancelSource? outerCancelSource = null)
    {
        var user = inputData.User ??= this;
        CutsceneDesc? cutscene;
        while (cutsceneDict_.TryGetValue(inputData.Id, out cutscene) && cutscene.IsLoading)
        {
            if (inputData.IsPreload)
                return false;
            using (new Darkness(cutscene))
                await WaitFor(cutscene, user, outerCancelSource);
        }
        if (cutscene is { IsGone: true })
        {
            Unload(cutscene);
            cutscene = null;
        }
        if (cutscene is { IsRunning: true } && !isForce)
            return false;
        var isNew = cutscene == null;
        cutscene ??= AddCutsceneData(inputData);
        if (cutscene == null)
            return false;
        var run = cutscene.run;
        using (var darkness = inputData.IsPreload ? default : new Darkness(cutscene))
        {
            if (isNew || inputData.BeforeInit != null || cutscene.Controller!.NeedReInit())
                Prepare(cutscene, inputData.BeforeInit, inputData.IsPreload).Forget();
            await WaitFor(cutscene, user, outerCancelSource, isNew || !darkness.IsDark ? 0 : FadeTime);
        }
        if (!IsStill(cutscene, run))
            return false;
        if (!isNew)
            TakeWishes(cutscene, inputData);
        inputData.OnPrepared?.Invoke(cutscene.Controller!.Scenode);
        return IsStill(cutscene, run);
    }

    /// <summary>Loads cutscenes that the player will come to, unless he has seen them.</summary>
    public async VeltTask Preload(Int32Array ids, ZCancelSource? cancelSource)
    {
        foreach (var id in ids)
            if (id > 0 && !IsSeen(id))
                await Preload(id, cancelSource);
    }

    /// <summary>Loads a cutscene that the world will play later.</summary>
    public async VeltTask Preload(int id, ZCancelSource? cancelSource)
    {
        var desc = ZObjectPool<CutsceneDesc>.Shared.Rent();
        (desc.Id, desc.OnStop, desc.IsPreload) = (id, OnCutsceneStop(id), true);
        try
        {
            await LoadCutsceneGo(desc, false, cancelSource);
        }
        finally
        {
            desc.Recycle();
        }
    }

    /// <summary>Adds the callbacks to a cutscene that is there, and gives the record back.</summary>
    public void SetCallBack(ref CutsceneDesc? desc)
    {
        if (desc != null && cutsceneDict_.TryGetValue(desc.Id, out var known))
            known.AddStop(desc.OnStop);
        desc?.Recycle();
        desc = null;
    }

    /// <summary>The user has no more need of it. With the last one it goes.</summary>
    public void UnloadCutsceneGo(int id, object? user = null)
    {
        if (!cutsceneDict_.TryGetValue(id, out var cutscene))
            return;
        cutscene.users.Remove(user ?? this);
        if (cutscene.users.Count == 0)
            Unload(cutscene);
    }

    /// <summary>Who no longer waits has no need of it.</summary>
    async VeltTask WaitFor(CutsceneDesc cutscene, object user, ZCancelSource? source, float atLeast = 0)
    {
        var (run, token, end) = (cutscene.run, source?.CreateToken() ?? ZCancelSource.NeverCancelToken, Time.RealtimeSinceStartup + atLeast);
        cutscene.users.Add(user);
        try
        {
            while (IsStill(cutscene, run) && (cutscene.IsLoading || Time.RealtimeSinceStartup < end))
                await ZTaskUtils.NextFrame(FramePhase.Update, token);
            ZCancelSource.EnsureNotCanceled(token);
        }
        catch (ZCancelException)
        {
            if (IsStill(cutscene, run))
                UnloadCutsceneGo(cutscene.Id, user);
            throw;
        }
        finally
        {
            ZCancelSource.ReleaseToken(token);
        }
    }

    /// <summary>One that cannot be made ready is gone afterwards.</summary>
    async VeltTask Prepare(CutsceneDesc cutscene, Action<TimelineController>? beforeInit, bool isPreload)
    {
        var (run, isNew, isReady) = (cutscene.run, cutscene.Controller is null, false);
        cutscene.IsLoading = true;
        try
        {
            if (isNew && !await MakeObjects(cutscene, run))
                return;
            var controller = cutscene.Controller!;
            beforeInit?.Invoke(controller);
            await controller.Init(cutscene.CancelSource!, isPreload);
            if (!(isReady = IsStill(cutscene, run)) || !isNew)
                return;
            cutscene.OnInited?.Invoke();
            controller.Scenode.SetActive(false);
        }
        catch (ZCancelException)
        {
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"{e.Message}\n{e.StackTrace}");
        }
        finally
        {
            if (IsStill(cutscene, run))
            {
                cutscene.IsLoading = false;
                if (!isReady)
                    Unload(cutscene);
            }
        }
    }

    async VeltTask<bool> MakeObjects(CutsceneDesc cutscene, int run)
    {
        var (row, source) = (cutscene.Config!, cutscene.CancelSource!);
        var go = await Make(row.ResPath);
        if (go is null)
        {
            ZDebug.LogError($"Failed loading cutscene: {row.ResPath}");
            return false;
        }
        if (go.GetComponent<TimelineController>() is not { director: { } director } controller)
        {
            ZDebug.LogError($"Invalid cutscene: {go.Name}");
            ZResLoader.Instance.ReleaseInstance(ref go);
            return false;
        }
        // Some begin by themselves as soon as they are there.
        director.Stop();
        cutscene.Controller = controller;
        (controller.IsNew, controller.IsTemplate) = (row.IsCutsceneEditor, cutscene.IsTemplate);
        controller.OnLoad(cutscene.Id);
        if (controller.FxBindingClip is not { } place || !place || controller.FxController)
            return true;
        if ((cutscene.FxGo = await Make(row.ResPath + Effects)) is not { } effects)
        {
            ZDebug.LogError($"Failed loading Fx: {row.ResPath}{Effects}");
            return false;
        }
        effects.SetParent(controller.Scenode, false, true);
        controller.FxController = effects.GetComponent<FxTimelineController>();
        controller.FxController?.BindHandler = controller;
        director.SetReference(place.SourceObject.Key, effects);
        return true;

        async VeltTask<Scenode?> Make(string path)
        {
            var made = await ZResLoader.Instance.CreateInstanceAsync(path, source.CreateToken(), allowFail: true);
            if (IsStill(cutscene, run))
                return made;
            ZResLoader.Instance.ReleaseInstance(ref made, posStay: true);
            throw ZCancelSource.CancelException;
        }
    }

    static void TakeWishes(CutsceneDesc cutscene, CutsceneDesc wish)
    {
        if (wish.ResetCallback)
            (cutscene.OnComplete, cutscene.OnStop) = (wish.OnComplete, wish.OnStop);
        else
            cutscene.AddStop(wish.OnStop);
        if (wish.OverrideHideWeapons >= 0)
            cutscene.OverrideHideWeapons = wish.OverrideHideWeapons;
    }

    /// <returns>null for a number that nobody knows</returns>
    CutsceneDesc? AddCutsceneData(CutsceneDesc inputData)
    {
        if (CutsceneTableBase.GetTable(false)?.TryGetValue(inputData.Id, out var row, false) != true)
        {
            ZDebug.LogWarning($"There is no cutscene {inputData.Id}.");
            return null;
        }
        var data = ZObjectPool<CutsceneDesc>.Shared.Rent();
        data.Copy(inputData);
        (data.Config, data.ignoredInput) = (row, FindIgnoredInput(row!.AllowInput));
        cutsceneDict_.Add(data.Id, data);
        return data;
    }

    void Unload(CutsceneDesc data)
    {
        EndPlaying(data, false, false);
        cutsceneDict_.Remove(data.Id);
        data.CancelSource!.CancelAll();
        if (data.Controller is { } controller && controller)
        {
            controller.UnInit();
            data.OnUnInited?.Invoke();
            controller.OnUnload();
            var go = controller.Scenode;
            if (data.FxGo)
                controller.FxController = null;
            ZResLoader.Instance.ReleaseInstance(ref data.FxGo);
            // The next viewing finds it where its template stands.
            ZResLoader.Instance.ReleaseInstance(ref go!, posStay: true);
        }
        var onUnLoad = data.OnUnLoad;
        data.Recycle();
        onUnLoad?.Invoke();
    }

    /// <summary>Whoever waits must not go on with a record that has a new use by then.</summary>
    bool IsStill(CutsceneDesc data, int run) => data.run == run && cutsceneDict_.TryGetValue(data.Id, out var known) && known == data;

    /// <summary>0 for none; 1 and 2 are black, all others white; 2 and 4 come at once.</summary>
    static int FadeOf(CutsceneTableBase row, int moment) => row.BlackMask.Length > moment ? Math.Max(row.BlackMask[moment], 0) : 0;

    /// <summary>Here all above 1 are white.</summary>
    static int EndFadeOf(CutsceneTableBase row) => FadeOf(row, 1) switch { > 1 => 3, var fade => fade };

    static void FadeOut(int fade)
    {
        if (fade > 0)
            CallLuaBridge.SetBlackMaskOut(false, fade > 2);
    }

    /// <summary>Lies over the picture until a cutscene is ready, if its row says so. Nobody steers in the dark.</summary>
    readonly struct Darkness : IDisposable
    {
        readonly int id, fade;
        readonly ulong ignoredInput;

        public Darkness(CutsceneDesc cutscene)
        {
            (id, fade, ignoredInput) = (cutscene.Id, FadeOf(cutscene.Config!, 0), cutscene.ignoredInput);
            if (!IsDark)
                return;
            CallLuaBridge.SetBlackMaskIn(fade is 2 or 4, fade > 2);
            ZIgnoreMgr.Instance.SetInputIgnore(ignoredInput, true, EIgnoreMaskSource.ECutScene, id);
        }

        public bool IsDark => fade is >= 1 and <= 4;

        public void Dispose()
        {
            if (IsDark)
                ZIgnoreMgr.Instance.SetInputIgnore(ignoredInput, false, EIgnoreMaskSource.ECutScene, id);
            FadeOut(fade);
        }
    }
}
