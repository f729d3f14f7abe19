/*
 * Ties the components in a loaded scene object to the state of its model. OnLoaded gathers the
 * mesh switchers, sees to a light watcher where there is a MultiLight, and listens for changes of
 * hit points where parts can break. OnLodChanged passes the new level on to the gathered
 * switchers. OnUnload gives all of this back before the base class unloads.
 */
using Halvor.Rendering;
using Tiderun;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What a thing of the scene has in its own template: meshes for near and far, a lamp that may move with it, parts that break off.</summary>
public sealed class SceneObjectSetComp : ZModelComp
{
    readonly List<SceneObjLodCtrl> lodAddrList_ = [];
    MultiLightWatcher? multiLightWatcher_;
    IDisposable? blows_;

    public override EModelLod CullLod => EModelLod.ECulling;

    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    public override EEntityType? OnlyFor => EEntityType.EntSceneObject;

    protected override void OnLoaded()
    {
        base.OnLoaded();
        if (Model.ModelGoComp is not ModelGoComp { UGo: { } go } || !go)
            return;
        go.GetComponentsInChildren(true, lodAddrList_);
        SwitchAll();
        if (go.GetComponent<MultiLight>() is not null)
            multiLightWatcher_ = go.GetComponent<MultiLightWatcher>() ?? go.AddComponent<MultiLightWatcher>();
        if (go.GetComponent<SceneObjDestructibleStateCtrl>() is not { } parts)
            return;
        // A second load without an unload between them would otherwise leave two subscriptions.
        blows_?.Dispose();
        blows_ = GlobalBroker.GetSubscriber<OnHpChangeEvent>().Subscribe(change =>
        {
            // The broker is global, so changes of other hosts arrive here too.
            if (change.Target == Model.Host)
                Break(parts);
        });
        // Events tell only of later changes, so the present state is shown once here.
        Break(parts);
    }

    protected override void OnLodChanged(EModelLod lastLod)
    {
        base.OnLodChanged(lastLod);
        SwitchAll();
    }

    protected override void OnUnload()
    {
        foreach (var meshes in lodAddrList_)
            if (meshes)
                meshes.ReleaseLoadedAsset();
        lodAddrList_.Clear();
        if (multiLightWatcher_)
            VeltObject.Destroy(multiLightWatcher_!);
        multiLightWatcher_ = null;
        blows_?.Dispose();
        blows_ = null;
        base.OnUnload();
    }

    /// <summary>What has no hit points is whole.</summary>
    void Break(SceneObjDestructibleStateCtrl parts)
    {
        // With four stages and 50 of 100 points, OnHpChange gets floor(0.5 * 3) = 1 and only the
        // first stage stays. Full points leave three, while Reset shows all four.
        if (Model.Host!.GetAttr<long>(EAttrType.AttrMaxHp) is > 0 and var most)
            parts.OnHpChange(most, Model.Host.GetAttr<long>(EAttrType.AttrHp));
        else
            parts.Reset();
    }

    void SwitchAll()
    {
        foreach (var meshes in lodAddrList_)
            meshes.SwitchLod((int)CurrentLod);
    }
}
