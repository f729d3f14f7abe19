/*
 * Makes and destroys bodies, and brings in the shared blobs they are built from. CreateECSModel
 * takes shares of rig, controller and springs through Hold, which loads a file only when the blob
 * is not there yet; Register then admits only what can be read and passes IsSound. The new model
 * goes into modelDict_ and is listed for its entity to be made. DestroyECSModel undoes this and
 * gives back every share the body took. The manager has to be initialized before a body can be
 * made.
 */
using VeltEngine.Entities;
using ZResource;

namespace Orvex.ZGame;

// Bodies and their rigs.
partial class ECSModelResourceManager
{
    public const int FileVersion = 0;
    const string RigPath = "bin/ecs/rig/", ControllerPath = "bin/ecs/ctrl/", SpringPath = "bin/ecs/dynamicbone/";

    /// <returns>its number; 0 when it cannot be made</returns>
    public static async VeltTask<uint> CreateECSModel(string rigName, bool useCulling, ZCancelSource cancelSource)
    {
        if (!IsInitialized)
        {
            ZDebug.LogError("ECSModelResourceManager Init is {0}", false);
            return 0;
        }
        var nameHash = FixedStringExtensions.CalculateHash128(rigName);
        if (!await Hold(rigBlobAssets_, nameHash, RigPath, rigName, cancelSource, IsSound))
            return 0;
        bool hasController = false, hasSprings;
        try
        {
            // Only the rig is a must: without controller or springs the body is still made, with
            // that pointer unset.
            hasController = await Hold(ctrlBlobAssets_, nameHash, ControllerPath, rigName, cancelSource, IsSound);
            hasSprings = await Hold(springBlobAssets_, nameHash, SpringPath, rigName, cancelSource, IsSound, true);
        }
        catch
        {
            // Springs need no release here, since they are held last and nothing that can throw
            // follows them inside the try.
            rigBlobAssets_.ReleaseAsset(nameHash);
            if (hasController)
                ctrlBlobAssets_.ReleaseAsset(nameHash);
            throw;
        }
        rigBlobAssets_.TryGet(nameHash, out var rig);
        ctrlBlobAssets_.TryGet(nameHash, out var controller);
        springBlobAssets_.TryGet(nameHash, out var springs);
        // The flags decide, not what TryGet found: another body may have brought in a controller
        // while the springs were loading, and this one must not point at a blob it has no share
        // of.
        var model = new ECSModelData(entityIDSerial_.GenUID(), nameHash, useCulling)
        {
            rig = rig.Pointer, controller = hasController ? controller.Pointer : default, springs = hasSprings ? springs.Pointer : default,
        };
        modelDict_.Add(model.uid, model);
        resourceData.createEntityList.Add(model);
        return model.uid;
    }

    /// <summary>The addresses of what bodies are made from.</summary>
    public static IEnumerable<string> FilesOf(string rigName)
    {
        yield return RigPath + rigName;
        yield return ControllerPath + rigName;
        // Checked while the caller enumerates, not when FilesOf is called.
        if (ZResLoader.Instance.ExistAsset<LoadedText>(SpringPath + rigName))
            yield return SpringPath + rigName;
    }

    /// <summary>Bodies that hang on it stay where they are.</summary>
    public static void DestroyECSModel(uint uid)
    {
        // Removing the model first lets a second call for the same uid end here, so no share is
        // given back twice.
        if (!modelDict_.Remove(uid, out var model))
            return;
        // The model itself may still wait in syncData.syncPlaceList; this leaves it with no part
        // marked as moved.
        model.Moved = default;
        foreach (var (stateID, held) in model.Played)
            Release(stateID, held);
        model.Played.Clear();
        DropMesh(model);
        DropMaterials(model);
        model.Followed?.Release();
        // A body whose entity is still to be made is just struck from that list; otherwise its
        // entity has to be destroyed.
        if (!resourceData.createEntityList.Remove(model))
            resourceData.destroyEntityList.Add(model);
        rigBlobAssets_.ReleaseAsset(model.nameHash);
        // A set pointer stands for a share taken in CreateECSModel, so an unset one has nothing to
        // give back.
        if (model.controller.IsCreated)
            ctrlBlobAssets_.ReleaseAsset(model.nameHash);
        if (model.springs.IsCreated)
            springBlobAssets_.ReleaseAsset(model.nameHash);
    }

    /// <summary>Takes part in a blob, which is loaded for the first one.</summary>
    /// <returns>false when there is none, or none that can be used</returns>
    static async VeltTask<bool> Hold<T>(BlobAssets<T> assets, Hash128 hash, string folder, string name, ZCancelSource cancelSource, Func<BlobRef<T>, Hash128, bool> isSound, bool allowFail = false) where T : unmanaged
    {
        // When the blob is there already, no file is touched and the share is taken without
        // waiting.
        if (assets.RetainAsset(hash))
            return true;
        var address = folder + name;
        if (await ZResLoader.Instance.LoadAssetAsync<LoadedText>(address, cancelSource.CreateToken(), 0, allowFail) is not { } file)
            return false;
        try
        {
            // Somebody else may have been quicker.
            return assets.RetainAsset(hash) || Register(assets, hash, address, file.Bytes, isSound);
        }
        finally
        {
            // Runs on each way out of the try, also when reading the blob throws.
            ZResLoader.Instance.ReleaseAsset(ref file!);
        }
    }

    /// <returns>false for a file that can't be used, which is told once</returns>
    static bool Register<T>(BlobAssets<T> assets, Hash128 hash, string address, ReadOnlySpan<byte> bytes, Func<BlobRef<T>, Hash128, bool> isSound) where T : unmanaged
    {
        // The order matters: isSound looks into the blob, which is there only after TryRead
        // succeeded.
        if (BlobFile.TryRead<T>(bytes, FileVersion, out var blob) && isSound(blob, hash))
        {
            // Registering counts as the caller's share, which is why Hold doesn't retain once more
            // afterwards.
            assets.RegisterAsset(hash, blob);
            return true;
        }
        blob.Dispose();
        ZDebug.LogError("{0} is damaged", address);
        return false;
    }

    /// <summary>Makes a rig known that no file has. It belongs to the caller.</summary>
    internal static bool registerRigAsset(string name, ReadOnlySpan<byte> bytes) => Register(rigBlobAssets_, FixedStringExtensions.CalculateHash128(name), name, bytes, IsSound);

    /// <inheritdoc cref="registerRigAsset"/>
    internal static bool registerCtrlAsset(string name, ReadOnlySpan<byte> bytes) => Register(ctrlBlobAssets_, FixedStringExtensions.CalculateHash128(name), name, bytes, IsSound);

    /// <inheritdoc cref="registerRigAsset"/>
    internal static bool registerClipAsset(string name, ReadOnlySpan<byte> bytes) => Register(clipBlobAssets_, FixedStringExtensions.CalculateHash128(name), name, bytes, IsSound);

    /// <inheritdoc cref="registerRigAsset"/>
    internal static bool registerDynamicBoneAsset(string name, ReadOnlySpan<byte> bytes) => Register(springBlobAssets_, FixedStringExtensions.CalculateHash128(name), name, bytes, IsSound);

    static bool IsSound(BlobRef<DynamicboneBlob> springs, Hash128 name) => springs.Value.IsSound();
    /// <summary>
    /// Rigs, clips and templates carry a hash that must equal the one they are registered under.
    /// PlayClip retains by the hash inside the clip, and onStatesAssetsDispose finds a template's
    /// clips by the one inside the template, so a different hash would miss the entry.
    /// </summary>
    static bool IsSound(BlobRef<RigDefinitionBlob> rig, Hash128 name) => rig.Value.hash == name && rig.Value.IsSound();
    static bool IsSound(BlobRef<ControllerBlob> controller, Hash128 name) => controller.Value.IsSound();
    static bool IsSound(BlobRef<AnimationClipBlob> clip, Hash128 name) => clip.Value.hash == name && clip.Value.IsSound();
    static bool IsSound(BlobRef<AnimatorStatesBlob> template, Hash128 name) => template.Value.hash == name && template.Value.IsSound();
}
