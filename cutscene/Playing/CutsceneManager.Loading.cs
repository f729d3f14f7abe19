using DAraz;
using DAraz.Pool;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using VeltEngine;
using VeltEngine.Timeline;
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
    /// <param name="outerCancelSource">ends the loading in place of the cutscene's own</param>
    public async VeltTask<bool> LoadCutsceneGo(CutsceneDesc inputData, bool isForce = false, ZCancelSource? outerCancelSource = null)
    {
        inputData.User ??= this;
        while (cutsceneDict_.TryGetValue(inputData.Id, out var known))
        {
            if (known.IsGone)
                Unload(known);
            else if (known.IsRunning && !isForce || known.IsLoading && inputData.IsPreload)
                return false;
            else if (!known.IsLoading)
                return await Reuse(known, inputData, outerCancelSource);
            else
                await Wait(known, outerCancelSource);
        }
        return await Load(inputData, outerCancelSource);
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

    static async VeltTask Wait(CutsceneDesc known, ZCancelSource? source)
    {
        var (run, token) = (known.run, source?.CreateToken() ?? ZCancelSource.NeverCancelToken);
        try
        {
            while (known.run == run && known.IsLoading)
                await ZTaskUtils.NextFrame(FramePhase.Update, token);
        }
        finally
        {
            ZCancelSource.ReleaseToken(token);
        }
    }

    async VeltTask<bool> Reuse(CutsceneDesc known, CutsceneDesc wish, ZCancelSource? outerCancelSource)
    {
        var (run, source, controller) = (known.run, outerCancelSource ?? known.CancelSource!, known.Controller!);
        var fade = wish.IsPreload ? 0 : FadeOf(known.Config!, 0);
        known.users.Add(wish.User!);
        var isReady = false;
        FadeIn(fade);
        try
        {
            if (controller.NeedReInit() || wish.BeforeInit != null)
            {
                known.IsLoading = true;
                wish.BeforeInit?.Invoke(controller);
                await controller.Init(source, wish.IsPreload);
                if (!IsStill(known, run))
                    return false;
                known.IsLoading = false;
            }
            if (fade > 0)
                await ZTaskUtils.Delay(FadeTime, source.CreateToken());
            if (!IsStill(known, run))
                return false;
            isReady = true;
        }
        finally
        {
            FadeOut(fade);
            if (!isReady && IsStill(known, run))
            {
                known.IsLoading = false;
                UnloadCutsceneGo(known.Id, wish.User);
            }
        }
        if (wish.ResetCallback)
            (known.OnComplete, known.OnStop) = (wish.OnComplete, wish.OnStop);
        else
            known.AddStop(wish.OnStop);
        if (wish.OverrideHideWeapons >= 0)
            known.OverrideHideWeapons = wish.OverrideHideWeapons;
        wish.OnPrepared?.Invoke(controller.Scenode);
        return IsStill(known, run);
    }

    async VeltTask<bool> Load(CutsceneDesc wish, ZCancelSource? outerCancelSource)
    {
        if (CutsceneTableBase.GetTable(false)?.TryGetValue(wish.Id, out var row, false) != true)
        {
            ZDebug.LogWarning($"There is no cutscene {wish.Id}.");
            return false;
        }
        wish.Config = row;
        var data = AddCutsceneData(wish);
        var (run, source, fade) = (data.run, outerCancelSource ?? data.CancelSource!, wish.IsPreload ? 0 : FadeOf(row!, 0));
        FadeIn(fade);
        try
        {
            if (!await MakeObjects(data, run, source))
                return false;
            var controller = data.Controller!;
            controller.OnLoad(data.Id);
            (controller.IsNew, controller.IsTemplate) = (row!.IsCutsceneEditor, data.IsTemplate);
            data.BeforeInit?.Invoke(controller);
            await controller.Init(source, wish.IsPreload);
            if (!IsStill(data, run))
                return false;
            data.OnInited?.Invoke();
            controller.Scenode.SetActive(false);
            data.IsLoading = false;
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError(e, $"{e.Message}\n{e.StackTrace}");
            throw;
        }
        finally
        {
            FadeOut(fade);
            if (IsStill(data, run) && data.IsLoading)
                Unload(data);
        }
        data.OnPrepared?.Invoke(data.Controller!.Scenode);
        return IsStill(data, run);
    }

    async VeltTask<bool> MakeObjects(CutsceneDesc data, int run, ZCancelSource source)
    {
        var path = data.Config!.ResPath;
        var go = await ZResLoader.Instance.CreateInstanceAsync(path, source.CreateToken(), allowFail: true);
        if (!go)
        {
            ZDebug.LogError($"Failed loading cutscene: {path}");
            return false;
        }
        var controller = go!.GetComponent<TimelineController>();
        if (!IsStill(data, run) || controller is null || controller.director is not { } director)
        {
            if (IsStill(data, run))
                ZDebug.LogError($"Invalid cutscene: {go.Name}");
            ZResLoader.Instance.ReleaseInstance(ref go);
            return false;
        }
        // Some begin by themselves as soon as they are there.
        director.Stop();
        data.Controller = controller;
        return true;
    }

    CutsceneDesc AddCutsceneData(CutsceneDesc inputData)
    {
        var data = ZObjectPool<CutsceneDesc>.Shared.Rent();
        data.Copy(inputData);
        data.users.Add(inputData.User!);
        data.IsLoading = true;
        data.ignoredInput = FindIgnoredInput(data.Config!.AllowInput);
        cutsceneDict_.Add(data.Id, data);
        return data;
    }

    void Unload(CutsceneDesc data)
    {
        if (data.IsRunning)
            EndPlaying(data, false, false);
        cutsceneDict_.Remove(data.Id);
        data.CancelSource!.CancelAll();
        if (!isStopAll && data.Controller is not null)
            FadeOut(FadeOf(data.Config!, 1) switch { > 1 => 3, var fade => fade });
        if (data.Controller is { } controller && controller)
        {
            controller.UnInit();
            data.OnUnInited?.Invoke();
            controller.OnUnload();
            var go = controller.Scenode;
            ZResLoader.Instance.ReleaseInstance(ref data.FxGo);
            ZResLoader.Instance.ReleaseInstance(ref go!);
        }
        var onUnLoad = data.OnUnLoad;
        data.Recycle();
        onUnLoad?.Invoke();
    }

    /// <summary>Whoever waits must not go on with a record that has a new use by then.</summary>
    bool IsStill(CutsceneDesc data, int run) => data.run == run && cutsceneDict_.TryGetValue(data.Id, out var known) && known == data;

    /// <summary>0 for none; 1 and 2 are black, all others white; 2 and 4 come at once.</summary>
    static int FadeOf(CutsceneTableBase row, int moment) => row.BlackMask.Length > moment ? Math.Max(row.BlackMask[moment], 0) : 0;

    static void FadeIn(int fade)
    {
        if (fade is >= 1 and <= 4)
            CallLuaBridge.SetBlackMaskIn(fade is 2 or 4, fade > 2);
    }

    static void FadeOut(int fade)
    {
        if (fade > 0)
            CallLuaBridge.SetBlackMaskOut(false, fade > 2);
    }
}
