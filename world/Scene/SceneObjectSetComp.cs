using Halvor.Rendering;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What a thing of the scene has in its own template: meshes for near and far, and a lamp that may move with it.</summary>
public sealed class SceneObjectSetComp : ZModelComp
{
    readonly List<SceneObjLodCtrl> lodAddrList_ = [];
    MultiLightWatcher? multiLightWatcher_;

    public override EModelLod CullLod => EModelLod.ECulling;

    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    public override bool IsValid => Model.Host is { EntType: EEntityType.EntSceneObject };

    protected override void OnLoaded()
    {
        base.OnLoaded();
        if (Model.ModelGoComp is not ModelGoComp { UGo: { } go } || !go)
            return;
        go.GetComponentsInChildren(true, lodAddrList_);
        SwitchAll();
        if (go.GetComponent<MultiLight>() is not null)
            multiLightWatcher_ = go.GetComponent<MultiLightWatcher>() ?? go.AddComponent<MultiLightWatcher>();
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
        base.OnUnload();
    }

    void SwitchAll()
    {
        foreach (var meshes in lodAddrList_)
            meshes.SwitchLod((int)CurrentLod);
    }
}
