/*
 * Drives the change from one look to the next. Prepare collects the parts, derives one key for the
 * mesh and one for the textures, and fetches what differs from the shown keys into the ready
 * fields; Apply then swaps those in. The first load runs them through OnLoading and OnLoaded,
 * later changes of attributes or level of detail through Change. Each hold on a shared mesh or
 * texture set is kept with its key, which is needed to release it.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// Joins the parts that a model wears into one mesh and one set of textures. Models that wear the same share both. What is shown
/// stays until the new look is complete.
/// </summary>
public abstract partial class CombineBase : ZModelComp
{
    /// <summary>A part to join: its name's hash and where its mesh and bones lie.</summary>
    protected readonly record struct Part(EAttrModelType Type, uint Name, uint Mesh, uint Bones);

    readonly List<Part> parts = [];
    ModelMeshKey meshKey, texKey, readyMeshKey, readyTexKey;
    ModelMeshData? mesh, readyMesh;
    ModelCombineTexData? textures, readyTextures;
    ZCancelSource? cancelSource_;
    /// <summary>
    /// A change came before loading had finished; AfterLoaded makes up for it.
    /// </summary>
    bool isDirty;

    public override EModelLod CullLod => EModelLod.ECulling;

    /// <summary>The parts whose attributes are set, as far as the level of detail shows them.</summary>
    protected abstract void Collect(List<Part> into, EModelLod lod);

    protected abstract ModelMeshKey MeshKeyOf(List<Part> parts);
    protected abstract ModelMeshKey TextureKeyOf(List<Part> parts, bool isPlayer);
    protected abstract void Show(ModelMeshData mesh);
    protected abstract void HideMesh();
    protected abstract void Show(ModelCombineTexData textures);

    /// <summary>Colours and the like, after every change.</summary>
    protected abstract void ShowColors();

    private protected ModelMeshKey AppliedMeshKey => meshKey;
    private protected ModelMeshKey AppliedTexKey => texKey;

    /// <summary>Attributes changed.</summary>
    public void RefreshData()
    {
        if (IsLoadFinished)
            Change().Forget();
        else
            isDirty = true;
    }

    protected override VeltTask OnLoading() => Prepare();

    protected override void OnLoaded() => Apply();

    protected override void AfterLoaded()
    {
        base.AfterLoaded();
        if (!isDirty)
            return;
        isDirty = false;
        RefreshData();
    }

    protected override void OnLodChanged(EModelLod lastLod) => Change().Forget();

    protected override void OnUnload()
    {
        isDirty = false;
        ZCancelSource.Return(ref cancelSource_);
        DropReady();
        ReleaseMesh();
        ReleaseTextures();
    }

    /// <summary>
    /// Callers forget the task, so exceptions have to end here. Cancellation is expected when a
    /// newer change takes over, and isn't logged.
    /// </summary>
    async VeltTask Change()
    {
        try
        {
            await Prepare();
            // The model may have been unloaded during the wait.
            if (IsLoadFinished)
                Apply();
        }
        catch (ZCancelException)
        {
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "load model error");
        }
    }

    async VeltTask Prepare()
    {
        // A newer run retires the source of the older one and drops what that had ready but not
        // applied.
        ZCancelSource.Return(ref cancelSource_);
        var source = cancelSource_ = ZCancelSource.Rent();
        DropReady();
        parts.Clear();
        Collect(parts, CurrentLod);
        var isPlayer = Model.IsPlayerOrShow;
        var (wantedMesh, wantedTextures) = (MeshKeyOf(parts), TextureKeyOf(parts, isPlayer));
        // Later runs clear and refill the same list while this one may still be waiting, so it
        // works on a copy.
        Part[] worn = [.. parts];
        // A key equal to the shown one, or to default, starts no search. If the texture search
        // below throws, the ready mesh stays held until DropReady.
        if (wantedMesh != meshKey && wantedMesh != default)
            (readyMesh, readyMeshKey) = (await FindMesh(wantedMesh, worn, source), wantedMesh);
        if (wantedTextures != texKey && wantedTextures != default)
            (readyTextures, readyTexKey) = (await FindTextures(wantedTextures, worn, isPlayer, source), wantedTextures);
        // A newer run may have put its own source here, and that one must stay in use.
        if (cancelSource_ == source)
            ZCancelSource.Return(ref cancelSource_);
    }

    void Apply()
    {
        if (readyMesh != null)
        {
            // Releasing uses the old key, so it comes before the new one is stored. Clearing
            // readyMesh then passes the hold on; otherwise DropReady would release a mesh that is
            // being shown.
            ReleaseMesh();
            (mesh, meshKey, readyMesh) = (readyMesh, readyMeshKey, null);
            Show(mesh);
        }
        if (readyTextures != null)
        {
            ReleaseTextures();
            (textures, texKey, readyTextures) = (readyTextures, readyTexKey, null);
        }
        // Runs even if only the mesh or the colours changed.
        if (textures != null)
            Show(textures);
        ShowColors();
    }

    /// <summary>The body got another object to show itself on.</summary>
    public void ShowAgain()
    {
        if (!IsLoadFinished)
            return;
        if (mesh != null)
            Show(mesh);
        if (textures != null)
            Show(textures);
        ShowColors();
    }

    void DropReady()
    {
        if (readyMesh != null)
            ZModelMeshMgr.Instance.Meshes.Release(readyMeshKey);
        if (readyTextures != null)
            ZModelCombineTexMgr.Instance.Textures.Release(readyTexKey);
        (readyMesh, readyTextures) = (null, null);
    }

    void ReleaseMesh()
    {
        if (mesh == null)
            return;
        // The mesh is taken off the model before the hold on it is given up. With the key back at
        // default, the next Prepare fetches even the same mesh again.
        HideMesh();
        ZModelMeshMgr.Instance.Meshes.Release(meshKey);
        (mesh, meshKey) = (null, default);
    }

    void ReleaseTextures()
    {
        if (textures == null)
            return;
        ZModelCombineTexMgr.Instance.Textures.Release(texKey);
        (textures, texKey) = (null, default);
    }

    /// <summary>Adds what an attribute names, if there is anything under that name.</summary>
    protected void AddPart(List<Part> into, EAttrModelType type, EModelLod lod)
    {
        if (Model.GetAttr<string>(type) is not { Length: > 0 } name)
            return;
        var hash = ZModelStringPool.Instance.GetNameRuntimeHash(name);
        // A part without a mesh at this level still counts if it has textures. Its addresses are
        // 0, so the joined mesh skips it while the textures can still include it.
        if (ZModelStringPool.Instance.GetMeshLODAddressAndBoneAddress(hash, lod, out var part, out var bones))
            into.Add(new(type, hash, part, bones));
        else if (ZModelStringPool.Instance.GetTextureConf(hash, false, out _, out _, out _))
            into.Add(new(type, hash, 0, 0));
        else
            ZDebug.LogError("{0}: there is no part {1}", type, name);
    }

    /// <summary>
    /// Find returns a default Part if the type is missing, so the result is then 0.
    /// </summary>
    protected static uint MeshOf(List<Part> parts, EAttrModelType type) => parts.Find(part => part.Type == type).Mesh;
    protected static uint NameOf(List<Part> parts, EAttrModelType type) => parts.Find(part => part.Type == type).Name;
}
