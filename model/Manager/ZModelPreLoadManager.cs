/*
 * Counts the users of each model id and holds its assets in ZResLoader while there is at least
 * one. The first AddHoldModel and the last ReleaseHoldModel go through ForParts, which hands each
 * template and mesh name to Hold or Release. These split into body and mesh, and each holding
 * method has a releasing one that must work out the same addresses. Loads are started but not
 * awaited, so an asset may still be loading when AddHoldModel returns.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using Orvex.Core;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Keeps ready what models are made of that skills may show, and mounts.</summary>
public sealed partial class ZModelPreLoadManager : ZSingleton<ZModelPreLoadManager>, ILifecycle, ICharEnterExit
{
    /// <summary>How often each model is wanted.</summary>
    readonly Dictionary<int, int> holdModelList_ = [];

    public void Init() { }

    public void UnInit()
    {
        // Comes first because it gives up the mounts through the same counts, along with their
        // coarser meshes, which the loop below doesn't know.
        OnCharExit();
        // One release for each model, whatever its count, because Hold also ran only once for it.
        foreach (var modelId in holdModelList_.Keys)
            ForParts(modelId, Release);
        holdModelList_.Clear();
    }

    public void AddHoldModel(int modelId)
    {
        // A missing id leaves users at 0. Two calls for one id give a count of 2 but one Hold; the
        // first release lowers it to 1, the second lets the assets go.
        holdModelList_.TryGetValue(modelId, out var users);
        holdModelList_[modelId] = users + 1;
        if (users == 0)
            ForParts(modelId, Hold);
    }

    public void ReleaseHoldModel(int modelId)
    {
        // A release without a matching add is ignored.
        if (!holdModelList_.TryGetValue(modelId, out var users))
            return;
        if (users > 1)
        {
            holdModelList_[modelId] = users - 1;
            return;
        }
        holdModelList_.Remove(modelId);
        ForParts(modelId, Release);
    }

    /// <param name="act">gets the address of a template and the name of its mesh</param>
    static void ForParts(int modelId, Action<string, string> act)
    {
        // An unknown id has no parts. For kinds other than the two below nothing is held either,
        // though AddHoldModel still counts them.
        if (!ModelTableBase.Rows.TryGetValue(modelId, out var model))
            return;
        var kind = (EModelType)model.ModelType;
        if (kind == EModelType.EGeneric && ModelSpecialTableBase.Rows.TryGetValue(model.ModelTmpletID, out var creature))
        {
            act(creature.Skeleton, SimpleMeshComp.GetFinalAddr(creature.Skeleton, kind));
            // Weapons go through the same steps as the skeleton, each with a mesh name worked out
            // from its own address.
            foreach (var weapon in creature.Weapon)
                act(weapon, SimpleMeshComp.GetFinalAddr(weapon, kind));
        }
        else if (kind == EModelType.EWpNpc && ModelWpNpcTableBase.Rows.TryGetValue(model.ModelTmpletID, out var armed))
        {
            act(armed.Skeleton, SimpleMeshComp.GetFinalAddr(armed.Skeleton, kind));
            // For head and hair the same string serves as template address and as mesh name.
            act(armed.Head, armed.Head);
            act(armed.Hair, armed.Hair);
        }
    }

    static void Hold(string template, string mesh)
    {
        if (!string.IsNullOrEmpty(template))
            HoldBody(template);
        // Only ELod0 is held here; the coarser levels are added for mounts by ForCoarser. An empty
        // mesh name is dealt with in Find.
        HoldMesh(mesh, EModelLod.ELod0);
    }

    static void Release(string template, string mesh)
    {
        // Without a running loader nothing is released, while the callers still clear their
        // counts.
        if (!ZResLoader.Instance.IsInitialized)
            return;
        if (!string.IsNullOrEmpty(template))
            ReleaseBody(template);
        ReleaseMesh(mesh, EModelLod.ELod0);
    }

    static void HoldMesh(string mesh, EModelLod lod)
    {
        // Either address may be 0 by itself, so mesh and bones are checked one by one.
        Find(mesh, lod, out var meshAddress, out var boneAddress);
        if (meshAddress != 0)
            ZResLoader.Instance.HoldAsset<Mesh>(meshAddress, ZCancelSource.NeverCancelToken).Forget();
        if (boneAddress != 0)
            ZResLoader.Instance.HoldAsset<ZModelBonesConfig>(boneAddress, ZCancelSource.NeverCancelToken).Forget();
    }

    static void ReleaseMesh(string mesh, EModelLod lod)
    {
        // Asks with the same name and level as HoldMesh, so that what is let go is what was held.
        Find(mesh, lod, out var meshAddress, out var boneAddress);
        ZResLoader.Instance.UnHoldAsset(meshAddress);
        ZResLoader.Instance.UnHoldAsset(boneAddress);
    }

    /// <summary>Bodies of the crowd are made from files, others from the template itself.</summary>
    static void HoldBody(string template)
    {
        // ReleaseBody reads this switch again, so it must not change while models are held, or
        // other addresses would be released than were held.
        if (!GameContext.UseECSModel)
        {
            ZResLoader.Instance.HoldAsset<Scenode>(template, ZCancelSource.NeverCancelToken).Forget();
            return;
        }
        // Matches null as well as an empty name; such a template is logged and its body is not
        // held.
        if (ECSZModelScenode.NameOf(template) is not { Length: > 0 } name)
        {
            ZDebug.LogError("invalid path on ZModelPreLoadManager, preloadName={0}", template);
            return;
        }
        ZResLoader.Instance.HoldAsset<ZModelTransCollectAsset>(ECSZModelScenode.TANSCOLLECT_DIR + name, ZCancelSource.NeverCancelToken).Forget();
        // The body consists of one collected asset and a set of text files, each held by itself.
        foreach (var file in ECSModelResourceManager.FilesOf(name))
            ZResLoader.Instance.HoldAsset<LoadedText>(file, ZCancelSource.NeverCancelToken).Forget();
    }

    static void ReleaseBody(string template)
    {
        if (!GameContext.UseECSModel)
            ZResLoader.Instance.UnHoldAsset(template);
        else if (ECSZModelScenode.NameOf(template) is { Length: > 0 } name)
        {
            ZResLoader.Instance.UnHoldAsset(ECSZModelScenode.TANSCOLLECT_DIR + name);
            foreach (var file in ECSModelResourceManager.FilesOf(name))
                ZResLoader.Instance.UnHoldAsset(file);
        }
    }

    /// <summary>0 for what there is not.</summary>
    static void Find(string mesh, EModelLod lod, out uint meshAddress, out uint boneAddress)
    {
        (meshAddress, boneAddress) = (0, 0);
        // The name's hash and the level give both addresses; an empty name leaves them at 0, which
        // HoldMesh takes as nothing to load.
        if (!string.IsNullOrEmpty(mesh))
            ZModelStringPool.Instance.GetMeshLODAddressAndBoneAddress(ZModelStringPool.Instance.GetNameRuntimeHash(mesh), lod, out meshAddress, out boneAddress);
    }
}
