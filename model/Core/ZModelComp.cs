using DAraz;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A part of a model: its body, its renderers, a layer of its animation. It serves all lives of its model.</summary>
public abstract partial class ZModelComp : ILegacyComponent
{
    enum ELoadState : byte { ENone = 0, ELoading = 1, ELoadReady = 2, ELoadFinished = 3, ELoadedCompleted = 4 }

    bool enabled_ = true;
    ELoadState loadState_;
    EModelLod currentLod_ = EModelLod.ECulling, targetLod_ = EModelLod.ECulling;
    int lastLoad;

    public ZModel Model { get; internal set; } = null!;

    /// <summary>From this level on the part is unloaded.</summary>
    public abstract EModelLod CullLod { get; }

    /// <summary>Whose level of detail the part follows.</summary>
    public abstract EModelLodCheckType LodType { get; }

    /// <summary>The only kind of entities whose bodies have the part; null for all.</summary>
    public virtual EEntityType? OnlyFor => null;

    /// <summary>False for a part that this model does without.</summary>
    public virtual bool IsValid => OnlyFor is not { } kind || Model.EntType == kind;

    public EModelLod CurrentLod => currentLod_;
    public bool IsCulled => currentLod_ >= CullLod;
    public bool IsLoadReady => loadState_ == ELoadState.ELoadReady;
    public bool IsLoadFinished => loadState_ > ELoadState.ELoadReady;
    public bool IsLoadedCompleted => loadState_ == ELoadState.ELoadedCompleted;

    /// <summary>The model lives, and has the part.</summary>
    protected bool IsBegun { get; private set; }

    public bool Enabled
    {
        get => enabled_ && IsValid;
        set
        {
            if (value == enabled_)
                return;
            enabled_ = value;
            if (value)
                LoadLate();
            else
                Unload();
        }
    }

    public void Create()
    {
        IsBegun = true;
        OnCreate();
    }

    /// <summary>Ends a life that was begun, also of a part that has become invalid since.</summary>
    public void Destroy()
    {
        if (!IsBegun)
        {
            OnForsaken();
            return;
        }
        Unload();
        OnDestroy();
        (currentLod_, targetLod_, enabled_, IsBegun) = (EModelLod.ECulling, EModelLod.ECulling, true, false);
    }

    public void Dead() => OnDead();

    public void Delete() => OnDelete();

    public async VeltTask Load()
    {
        currentLod_ = targetLod_ = Model.GetCurrentLod(LodType);
        if (IsCulled)
            return;
        var load = ++lastLoad;
        loadState_ = ELoadState.ELoading;
        try
        {
            await OnLoading();
        }
        catch (ZCancelException) when (load != lastLoad)
        {
            // Switched off meanwhile, alone or with all others.
            return;
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError(e, "load modelcomp error");
            throw;
        }
        // Unloaded meanwhile, or loading anew: what came is of no use any more.
        if (load == lastLoad)
            loadState_ = ELoadState.ELoadReady;
    }

    public void Loaded()
    {
        OnLoaded();
        loadState_ = ELoadState.ELoadFinished;
        AfterLoaded();
    }

    /// <param name="isLodChange">the model comes back into view</param>
    public void LoadedFinished(bool isLodChange)
    {
        loadState_ = ELoadState.ELoadedCompleted;
        OnLoadedFinished(isLodChange);
    }

    public void Unload()
    {
        lastLoad++;
        OnUnload();
        loadState_ = ELoadState.ENone;
        currentLod_ = targetLod_ = Model.GetCurrentLod(LodType);
    }

    public void SwitchLod(EModelLod targetLod)
    {
        targetLod_ = targetLod;
        if (targetLod >= CullLod)
            Unload();
        else if (!IsLoadFinished)
            Reload().Forget();
        else
            ReachLod();
    }

    /// <summary>Catches up with its model, which has loaded without it.</summary>
    internal void LoadLate()
    {
        if (Enabled && Model.GetCurrentLod(LodType) is var lod && lod < CullLod)
            SwitchLod(lod);
    }

    /// <summary>Loads the part alone, while its model is loaded already.</summary>
    async VeltTask Reload()
    {
        if (loadState_ != ELoadState.ENone || !Model.Loaded || !Enabled)
            return;
        try
        {
            await Load();
            if (IsLoadReady)
                Loaded();
        }
        catch (ZCancelException)
        {
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "reload error");
        }
    }

    void ReachLod()
    {
        var last = currentLod_;
        currentLod_ = targetLod_;
        OnLodChanged(last);
    }

    /// <summary>Registers what the part hears of, once for all lives of its model.</summary>
    protected internal virtual void Listen(ZEventDispatcher events) { }

    protected virtual VeltTask OnLoading() => VeltTask.Completed;

    protected virtual void OnLoaded() { }

    /// <summary>Goes to the level that was asked for while the part was loading.</summary>
    protected virtual void AfterLoaded()
    {
        if (targetLod_ != currentLod_)
            ReachLod();
    }

    protected virtual void OnLoadedFinished(bool isLodChange) { }

    protected virtual void OnUnload() { }

    protected virtual void OnLodChanged(EModelLod lastLod) { }

    protected virtual void OnCreate() { }

    protected virtual void OnDestroy() { }

    /// <summary>The model's life ends before the part's own has begun.</summary>
    protected virtual void OnForsaken() { }

    /// <summary>The entity that has the model died.</summary>
    protected virtual void OnDead() { }

    /// <summary>The model object is given up.</summary>
    protected virtual void OnDelete() { }
}
