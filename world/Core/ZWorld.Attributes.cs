/*
 * Keeps the world attributes and carries their changes to two kinds of watchers: fixed ones
 * registered in InitAttributes, and dynamic ones that callers bind and give back by token. Writing
 * an attribute and telling the watchers are separate steps: CheckAttrChanged, which LateUpdate
 * calls outside scene switches, runs the callbacks. InitAttributes has to run before watchers are
 * bound or the visual layer is parsed, because the pooled collections and both entities are null
 * before it and again after EndAttributes.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

// What the server says about the scene, values that concern the whole client, and who hears of their changes.
partial class ZWorld : IAttrHost, IWorldAttr
{
    const int WatcherCapacity = 256;

    readonly ZAttrCollection worldAttrs_ = new();
    ZAttrWatcherCollection? worldWatchers_;
    ZDictionary<uint, ZWorldAttrWatcherDynamic>? dynamicAttrWatchers_;
    ZList<uint>? updateDynamicWatcherTokens_;
    WorldEnt? worldEnt_;
    VisualLayerEnt? visualLayerEnt_;

    /// <summary>
    /// Init sets inited_ last and UnInit clears it first, so this is already true while the
    /// attributes are torn down, and still true while they are being set up.
    /// </summary>
    public bool IsDestroying => !inited_;

    public ZPureEntity? AsPureEntity() => worldEnt_;

    public void OnAttrReset() { }

    public void OnAttrChanged(uint attrIndex) { }

    /// <summary>The default for what nobody has set.</summary>
    public T GetWorldAttr<T>(EAttrType attrType) => Get<T>(ZAttrCreator.ToIndex(attrType));

    public T GetWorldAttr<T>(EAttrLocalType attrType) => Get<T>(ZAttrCreator.ToIndex(attrType));

    /// <param name="forceChange">Watchers hear of an equal value too.</param>
    public void SetWorldAttr<T>(EAttrLocalType attrType, T value, bool forceChange = false) =>
        worldAttrs_.SetAttr(ZAttrCreator.ToIndex(attrType), value, forceChange);

    public void DelWorldAttr(EAttrLocalType attrType) => worldAttrs_.DelAttr(ZAttrCreator.ToIndex(attrType));

    public IAttr? GetWorldLuaAttr(int index) => worldAttrs_.GetIAttr((uint)index);

    public IAttr? GetWorldLuaAttr(EAttrLocalType attrType) => worldAttrs_.GetIAttr(ZAttrCreator.ToIndex(attrType));

    public void SetWorldLuaAttr(int index, IAttr value) => worldAttrs_.SetIAttr((uint)index, value);

    public void SetWorldLuaAttr(EAttrLocalType attrType, IAttr value) => worldAttrs_.SetIAttr(ZAttrCreator.ToIndex(attrType), value);

    public void SetWorldLuaAttr(EAttrLocalType attrType, ZList<int> value) => SetWorldAttr(attrType, value);

    public void ParseAttrProto(AttrCollection? attrs) => worldAttrs_.ParseProto(attrs, false);

    public void ParseVisualLayerProto(AttrCollection? attrs, bool resetServerAttr) => visualLayerEnt_!.ParseProto(attrs, resetServerAttr);

    public void ResetSceneAttrs() => worldAttrs_.ResetAttrs();

    /// <summary>From the first scene on watchers hear of changes.</summary>
    public void OnWatcherCreate()
    {
        worldWatchers_!.OnCreate();
        worldAttrs_.SetChangeMark();
    }

    public void CheckAttrChanged()
    {
        if (worldAttrs_.HasAttrChanged())
            worldWatchers_!.OnAttrChanged();
        if (dynamicAttrWatchers_!.Count == 0)
            return;
        // Callbacks add watchers and remove them.
        updateDynamicWatcherTokens_!.AddRange(dynamicAttrWatchers_.Keys);
        foreach (var token in updateDynamicWatcherTokens_!)
            if (dynamicAttrWatchers_.TryGetValue(token, out var watcher) && watcher.IsChanged)
            {
                // The mark goes before the callback runs, so a mark set during the callback
                // survives until the next check instead of being wiped.
                watcher.MarkChanged(false);
                Call(watcher);
            }
        updateDynamicWatcherTokens_!.Clear();
    }

    /// <summary>Calls back at once and after each change of one of the attributes, until the token is given back.</summary>
    public uint BindWorldLuaAttrWatcher(uint[] attrIdxs, Action? callback)
    {
        var watcher = ZWorldAttrWatcherDynamic.Rent();
        watcher.Init(attrIdxs, callback);
        watcher.Bind(worldAttrs_);
        var token = watcher.Token;
        dynamicAttrWatchers_!.Add(token, watcher);
        // The first call needs no change, so a script can set itself up from the current values.
        // It runs before the token is returned, so the callback cannot use its own token yet.
        Call(watcher);
        return token;
    }

    /// <summary>
    /// False for a token that is not bound, such as 0 or one already given back.
    /// </summary>
    public bool UnbindWorldLuaAttrWater(uint watcherToken) => dynamicAttrWatchers_!.Remove(watcherToken);

    void InitAttributes()
    {
        dynamicAttrWatchers_ = ZDictionary<uint, ZWorldAttrWatcherDynamic>.Rent(WatcherCapacity, true);
        updateDynamicWatcherTokens_ = ZList<uint>.Rent(WatcherCapacity);
        worldAttrs_.SetHost(this);
        worldWatchers_ = new(4);
        worldWatchers_.RegAttrWatcher<SceneWeatherAttrWatcher>(worldAttrs_);
        worldWatchers_.RegAttrWatcher<ConditionEventAttrWatcher>(worldAttrs_);
        worldWatchers_.RegAttrWatcher<FireworkTimeAttrWatcher>(worldAttrs_);
        worldWatchers_.RegAttrWatcher<SceneLineKickUserEndTimeAttrWatcher>(worldAttrs_);
        (worldEnt_, visualLayerEnt_) = (new(), new());
    }

    void EndAttributes()
    {
        worldAttrs_.ResetAll();
        ZDictionary<uint, ZWorldAttrWatcherDynamic>.Return(ref dynamicAttrWatchers_);
        ZList<uint>.Return(ref updateDynamicWatcherTokens_);
        (worldEnt_, visualLayerEnt_) = (null, null);
    }

    /// <summary>
    /// A caller cannot tell a missing attribute from a stored default: both read as 0 for a number
    /// and as null for a list.
    /// </summary>
    T Get<T>(uint index) => worldAttrs_.TryGetAttr<T>(index, out var value) ? value! : default!;

    /// <summary>A script that fails keeps nothing from the others.</summary>
    static void Call(ZWorldAttrWatcherDynamic watcher)
    {
        try
        {
            watcher.OnAttrChanged();
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }
}
