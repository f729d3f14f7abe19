/*
 * Brings the body in and takes it away again. Load stops any earlier load, may wait its turn in
 * the manager's queue, starts the enabled components together and waits for them all; then it
 * calls Loaded, tells the listeners, and ends with LoadedFinished or LoadLate. Unload goes through
 * the components backwards and can be followed by another Load. LoadStatus tells the rest of the
 * model where this stands, and cancelSource_ is how Unload, Destroy or a newer Load stops one that
 * is waiting.
 */
using DAraz;
using DAraz.Pool.Collections;
using DAraz.Timer;
using Orvex.Core;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// All parts load side by side, and show themselves together.
partial class ZModel
{
    public EModelLoadStatus LoadStatus { get; internal set; }
    public bool Loaded => LoadStatus == EModelLoadStatus.ELoaded;
    public bool LoadErr => LoadStatus == EModelLoadStatus.ELoadErr;

    /// <param name="isLodChange">the model comes back into view</param>
    async VeltTask Load(bool isLodChange, Action<ZModel>? onLoaded = null, Action<Exception>? onLoadException = null)
    {
        // Comes before the culling check, so a culled model also drops the load it had under way.
        cancelSource_?.CancelAll();
        if (IsCulled)
            return;
        cancelSource_ ??= ZCancelSource.Rent();
        LoadStatus = EModelLoadStatus.ELoading;
        // The host may be gone or another one by the time that the load ends.
        var uuid = Uuid;
        var tasks = ZList<VeltTask>.Rent(compList_.Length);
        try
        {
            // Once queued, the model waits at least one yield, then goes on when the manager no
            // longer lists its uuid.
            if (NeedWaitForLoad && ZModelLodManager.Instance.AddWaitForLoad(uuid))
                do
                    await ZTaskUtils.Yield(cancelSource_.CreateToken());
                while (ZModelLodManager.Instance.IsWaitingForLoad(uuid));
            // Levels of detail are settled before the components are asked to load.
            if (Host != null)
                checkLods(false);
            foreach (var component in compList_)
                if (component.Enabled)
                    tasks.Add(component.Load());
            if (tasks.Count > 0)
                await ZTaskUtils.WaitAllTasks(tasks, cancelSource_.CreateToken(), false);
            foreach (var component in compList_)
                if (component is { Enabled: true, IsLoadReady: true })
                    component.Loaded();
            // An effect that shows how it comes begins before the body does.
            if (onLoadedSucceed(onLoaded, isLodChange))
                await ZTaskUtils.Yield(cancelSource_.CreateToken());
            // The else branch takes in disabled components as well as those whose load is
            // unfinished.
            foreach (var component in compList_)
                if (component is { Enabled: true, IsLoadFinished: true })
                    component.LoadedFinished(isLodChange);
                else
                    component.LoadLate();
        }
        catch (ZCancelException e)
        {
            // Cancellation is not treated as an error: LoadStatus is not touched here, as Unload
            // and Destroy set ENone themselves.
            Guard(onLoadException, e);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "load model error");
            LoadStatus = EModelLoadStatus.ELoadErr;
            // Called before Unload, so the listener still finds ELoadErr; Unload then sets ENone.
            Guard(onLoadException, e);
            Unload();
        }
        finally
        {
            // Reached after success, cancellation and error alike, so ModelLoadFinished does not
            // prove that a body is there. It carries the uuid noted at the start and is not fired
            // when that was 0.
            ZList.Return(ref tasks!);
            if (uuid != 0)
                ZWorld.Instance.FireWorldEvent(EEventLocalType.ModelLoadFinished, uuid);
        }
    }

    /// <summary>Crowds load a few at a time; who matters to the player does not wait.</summary>
    bool NeedWaitForLoad => !GameContext.StarterRun && Host switch
    {
        NpcEnt npc => npc.NpcWeight != ENpcWeight.ES,
        { EntType: EEntityType.EntChar, IsPlayer: false } character => character.GetAttr<int>(EAttrType.AttrTransferType) == 0,
        _ => false,
    };

    /// <returns>whether something is seen of its coming</returns>
    bool onLoadedSucceed(Action<ZModel>? customOnLoaded, bool isLodChange)
    {
        var appears = false;
        // Set before anyone is told, so listeners already see Loaded as true, though
        // LoadedFinished has not yet run.
        LoadStatus = EModelLoadStatus.ELoaded;
        ZModelLodManager.Instance.RemoveWaitForLoad(Uuid);
        if (NeedWaitForLoad)
            ZModelLodManager.Instance.AddLoadedModel(Uuid);
        if (Host is { } host)
        {
            // The body is there, whatever becomes of those who hear of it.
            if (host.IsPlayer)
                Guard(static _ => ZWorld.Instance.FireWorldEvent(EEventLocalType.PlayerModelLoadSucceed), this);
            if (host.EntType == EEntityType.EntChar && !GameContext.StarterRun)
                Guard(static uuid => CallLuaBridge.SendEvent("ON_INSTANCE_CHARENT", uuid), host.Uuid);
            Guard(static to => to.FireEvent(EEventLocalType.ModelLoad, EModelLoadStatus.ELoaded), host);
            if (ZEntityHelper.TryGetDisappearNormalCfg(host, out var gone))
                ZEntityHelper.DeleteClientBuff(host, gone.BuffId);
            // True only if an appear effect is configured and its buff was really added; Load then
            // yields once more before LoadedFinished.
            appears = ZEntityHelper.TryGetAppearCfg(host, isLodChange, lodLimit_, out var come) && ZEntityHelper.AddClientBuff(host, come.BuffId) != null;
        }
        ZModelArchetype.EntityCollection?.Publish(new AfterLoadedComponentEvent { Entity = this });
        Guard(customOnLoaded, this);
        return appears;
    }

    /// <summary>
    /// Unlike Destroy, this leaves the components' life running and the watchers in place, so the
    /// model can load again.
    /// </summary>
    public void Unload()
    {
        ZTimer.GloabalTimer.Cancel(ref lodUnloadTimer_);
        ZModelLodManager.Instance.RemoveWaitForLoad(Uuid);
        ZModelLodManager.Instance.RemoveLoadedModel(Uuid);
        cancelSource_?.CancelAll();
        for (var i = compList_.Length - 1; i >= 0; i--)
            if (compList_[i].IsValid)
                compList_[i].Unload();
        LoadStatus = EModelLoadStatus.ENone;
        Host?.FireEvent(EEventLocalType.ModelLoad, EModelLoadStatus.ENone);
        lastCheckLodTime_ = 0;
    }

    /// <summary>
    /// A null listener is skipped, and one that throws is logged and goes no further, so it can
    /// stop neither the load nor the listeners after it. Passing the subject as an argument lets
    /// the lambdas be static and capture nothing.
    /// </summary>
    static void Guard<T>(Action<T>? listener, T about)
    {
        try
        {
            listener?.Invoke(about);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "A listener of a model's load failed");
        }
    }
}
