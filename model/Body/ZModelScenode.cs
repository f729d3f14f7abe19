using DAraz.Pool;
using Halvor.Rendering;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZGame.Home;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>A body in the scene: an instance of a template with what was found on it. Both go back to their pools together.</summary>
public sealed partial class ZModelScenode : ZModelScenodeBase, IObjPooled
{
    const float SameScale = 1e-4f;

    static readonly ZObjectPool<ZModelScenode> pool_ = new(static () => new ZModelScenode(), 0, 0);

    readonly Dictionary<string, ZBoneTransformAction> boneActions_ = [];
    Scenode? go_;
    Transform? trans_;
    bool hasPhysics_;

    public Scenode? UGo => go_;
    public SkinnedMeshRenderer? Skin { get; private set; }
    public MeshFilter? MeshFilter { get; private set; }
    public MeshRenderer? MeshRenderer { get; private set; }
    public ZTransCollect? ZTransCollect { get; private set; }
    public ZHomeItemMono? ZHomeItemMono { get; private set; }
    public bool HasSkin => Skin is { } skin && skin;
    public Renderer? GetRender() => Skin is not null ? Skin : MeshRenderer;

    /// <param name="go">goes with the body from now on</param>
    /// <param name="hasPhysics">others can bump into it</param>
    /// <param name="isHouseItem">what is seen of it may be a part of the template</param>
    public static ZModelScenode Rent(Scenode go, bool hasPhysics, bool isHouseItem = false)
    {
        var body = pool_.Rent();
        (body.go_, body.trans_, body.hasPhysics_) = (go, go.Transform, hasPhysics);
        body.ZHomeItemMono = isHouseItem ? go.GetComponent<ZHomeItemMono>() : null;
        var seen = body.ZHomeItemMono?.Item ?? go;
        body.Skin = seen.GetComponent<SkinnedMeshRenderer>();
        if (body.Skin is null && (body.MeshFilter = seen.GetComponent<MeshFilter>()) is not null)
            body.MeshRenderer = seen.GetComponent<MeshRenderer>();
        body.ZTransCollect = seen.GetComponent<ZTransCollect>();
        // The owner shows it when it is dressed. What other furniture stands on is never seen, and keeps its layer.
        ZLayerUtils.SetLayerRecursive(seen.Transform, ZLayerUtils.LAYER_INVISIBLE, hasPhysics);
        return body;
    }

    /// <summary>Looks on the body's own object, if it has one.</summary>
    public static T? Find<T>(ZModelScenodeBase? body) where T : Component => (body as ZModelScenode)?.go_?.GetComponent<T>();

    public static void Return(ref ZModelScenode? body) => pool_.Return(ref body);

    public void Recycle() => pool_.Recycle(this);

    public void OnRent() { }

    public void OnRecycle()
    {
        foreach (var action in boneActions_.Values)
            action.Release();
        boneActions_.Clear();
        if (IsThere(trans_))
        {
            ReleaseGuests();
            SetDynamicBone(false);
            trans_!.LocalPosition = Vector3.Zero;
        }
        if (HasSkin && isMeshSwitched)
            (Skin!.SharedMesh, Skin.Bones, Skin.RootBone) = (originMesh, originBones, originRoot);
        if (HasSkin)
            Skin!.UpdateWhenOffscreen = false;
        (originMesh, originBones, originRoot, isMeshSwitched, movesWhole) = (null, [], null, false, false);
        (Skin, MeshFilter, MeshRenderer, ZTransCollect, ZHomeItemMono, trans_, shareMesh_) = (null, null, null, null, null, null, null);
        ZResLoader.Instance.ReleaseInstance(ref go_, posStay: false, parentStay: true, useCache: true);
        go_ = null;
    }

    public int GetInstanceID() => HasSkin ? Skin!.InstanceId : 0;

    public void SetName(string name)
    {
        if (IsThere(trans_))
            go_!.Name = name;
    }

    public int GetLayer(int fallback) => IsThere(trans_) ? go_!.Layer : fallback;

    public void SetHomeVolumeLight(bool on)
    {
        if (ZTransCollect is { } collect)
            foreach (var light in collect.HomeLightList)
            {
                light.SetEnabled(on, (int)QualityGradeSetting.SceneDetailGrade, QualityGradeSetting.CurrentPlatform);
                // It is seen in the air alone. What lights the room hangs below it.
                light.GetComponentInChildren<MultiLight>(true)?.Scenode.SetActive(on);
            }
    }

    public void SetLayer(int layer, bool withPhysics) => ZLayerUtils.SetLayerRecursive(trans_, layer, withPhysics);

    static bool IsThere(Transform? transform) => transform is not null && transform;
}
