/*
 * Brings props onto the stage and changes textures and materials of what stands there, so that all
 * of it can be undone. LoadProp lists each prop in props_, and the ClearLoadTmplet methods restore
 * and give back what is listed. Textures come through FindTexture and reach renderers through the
 * shared block_ and Override, which notes the renderer in changed_. When a use ends, Clear removes
 * the props first; ForgetTextures then restores the remaining renderers before it releases the
 * textures.
 */
using DAraz;
using Orvex.Utility;
using Orvex.Utility.Native;
using VeltEngine;
using ZResource;

namespace Orvex.ZUi;

// Things that are brought onto the stage, and pictures that are put on what stands there.
partial class ZUnrealSceneMgr
{
    const string ModelNode = "model";

    readonly List<Scenode> props_ = [];
    /// <summary>By their addresses, to be given back.</summary>
    readonly Dictionary<string, Texture2D> loadTextures_ = [];
    /// <summary>Those that things came with, by the addresses that scripts gave them.</summary>
    readonly Dictionary<string, Texture?> ownTextures_ = [];
    /// <summary>Collects values on purpose: an object may need several.</summary>
    readonly MaterialPropertyBlock block_ = new();
    /// <summary>What looks otherwise than it came, with its material if it got one of its own.</summary>
    readonly Dictionary<Renderer, Material?> changed_ = [];

    /// <param name="parent">null for the scene itself</param>
    public void AsyncLoadUnrealSceneTmplet(string path, Transform? parent, Vector3 pos, uint cancelToken, Action<Scenode?>? onLoad = null, Action<Exception>? onException = null)
    {
        var load = LoadProp(path, parent, pos, cancelToken);
        if (onLoad != null)
            load.Deliver(onLoad, onException);
        else
            load.Forget();
    }

    async VeltTask<Scenode?> LoadProp(string path, Transform? parent, Vector3 pos, uint token)
    {
        // Kept to compare after the wait, since the stage may be given up and taken by another
        // screen meanwhile.
        var use = use_;
        // A parent that is null or fails its bool test is replaced by the present scene.
        if (await ZResLoader.Instance.CreateInstanceAsync(path, token, parent: parent ? parent : Present?.Transform) is not { } prop)
            return null;
        // Both tests are needed. Begun at use_ 3, ended by DeActive at 4 and opened again, the
        // stage is in use but not for this prop; a load begun while no screen had the stage keeps
        // its number and is caught by isInUse_.
        if (!isInUse_ || use != use_)
        {
            GiveBack(prop);
            return null;
        }
        ZLayerUtils.SetLayerRecursive(prop.Transform, ZLayerUtils.LAYER_UNREALSCENE, false);
        (prop.Transform.LocalPosition, prop.Transform.LocalScale) = (pos, Vector3.One);
        props_.Add(prop);
        return prop;
    }

    public void ClearLoadTmplet()
    {
        foreach (var prop in props_)
        {
            // Changes come off before the instance is given back, because the same object may be
            // handed out again.
            Restore(prop);
            GiveBack(prop);
        }
        props_.Clear();
    }

    public void ClearLoadTmplet(Scenode? tmplet)
    {
        // Remove answers whether the prop was brought by LoadProp. Anything else, or a prop
        // cleared before, is not touched.
        if (tmplet is null || !props_.Remove(tmplet))
            return;
        Restore(tmplet);
        GiveBack(tmplet);
    }

    public void ChangeLoadTmpletRotation(Scenode? tmplet, float x, float y, float z) => PlaceOf(tmplet)?.LocalRotation = Quaternion.Euler(x, y, z);

    public void ChangeLoadTmpletScale(Scenode? tmplet, float x, float y, float z) => PlaceOf(tmplet)?.LocalScale = new(x, y, z);

    public void ChangeLoadTmpletPosition(Scenode? tmplet, float x, float y, float z) => PlaceOf(tmplet)?.LocalPosition = new(x, y, z);

    /// <summary>
    /// Gives a place only for listed props, so the three methods above cannot move an object that
    /// was already given back or came from elsewhere.
    /// </summary>
    Transform? PlaceOf(Scenode? prop) => prop is { } && props_.Contains(prop) ? prop.Transform : null;

    /// <param name="index">of the material on the renderer</param>
    /// <param name="name">of the texture in its shader</param>
    public void ChangeLoadTmpletTexture(Scenode? tmplet, int index, string name, string path, uint cancelToken, Action? onLoad = null, Action<Exception>? onException = null)
    {
        // The renderer is looked for on the prop itself, then on its child called model. If
        // neither place exists, nothing is loaded and neither callback is called.
        if (PlaceOf(tmplet) is { } place && (place.Scenode.GetComponent<Renderer>() != null ? place : place.Find(ModelNode)) is { } shown)
            PutTexture(shown.Scenode, index, name, path, cancelToken).Deliver(onLoad, onException);
    }

    /// <inheritdoc cref="ChangeLoadTmpletTexture"/>
    public void ChangeBinderGOTexture(string goName, int index, string name, string path, uint cancelToken, Action? onLoad = null, Action<Exception>? onException = null)
    {
        if (GetGOByBinderName(goName) is { } found)
            PutTexture(found, index, name, path, cancelToken).Deliver(onLoad, onException);
    }

    async VeltTask PutTexture(Scenode go, int index, string name, string path, uint token)
    {
        var use = use_;
        var texture = await FindTexture(path, token);
        // During the wait the use may have ended or the object may have gone.
        if (use != use_ || !go)
            return;
        // block_ still holds what earlier calls put into it, and the whole of it goes to this
        // renderer. Call ClearBlock first when the earlier values are not wanted.
        block_.SetTexture(Shader.PropertyId(name), texture ? texture : null);
        if (go.GetComponent<Renderer>() is { } renderer)
            Override(renderer, block_, index);
    }

    async VeltTask<Texture?> FindTexture(string path, uint token)
    {
        Texture? known = loadTextures_.GetValueOrDefault(path);
        // A loaded texture is preferred to one noted by SetCacheTexture. An address noted with no
        // texture also ends here and returns null without loading.
        if (known is not null || ownTextures_.TryGetValue(path, out known))
        {
            ZCancelSource.ReleaseToken(token);
            return known;
        }
        var use = use_;
        var loaded = await ZResLoader.Instance.LoadAssetAsync<Texture2D>(path, token);
        // Another one may have loaded it meanwhile, or the stage is gone.
        if (loaded is null || use == use_ && loadTextures_.TryAdd(path, loaded))
            return loaded;
        ZResLoader.Instance.ReleaseAsset(ref loaded);
        return loadTextures_.GetValueOrDefault(path);
    }

    /// <param name="textureId">of a picture that is no asset; 0 takes all changes back</param>
    public void ChangeBinderGOTextureById(string goName, int index, string name, int textureId)
    {
        if (GetGOByBinderName(goName) is not { } found)
            return;
        // An id below 1, or one without a picture, empties the whole shared block, not just this
        // name; the empty block then goes to the renderers below.
        if (textureId >= 1 && NativeTextureManager.Instance.Get(textureId) is { } picture)
            block_.SetTexture(Shader.PropertyId(name), picture.MainTexture);
        else
            block_.Clear();
        var renderers = new List<Renderer>();
        // With false, inactive children are not asked for, so hidden parts keep their look.
        found.GetComponentsInChildren(false, renderers);
        foreach (var renderer in renderers)
            Override(renderer, block_, index);
    }

    public void ReleaseBinderGOTextureById(int textureId) => NativeTextureManager.Instance.Remove(textureId);

    /// <summary>Keeps what an object shows under an address, to be put back by it.</summary>
    public void SetCacheTexture(string goName, string name, string path)
    {
        // The first call for an address wins; later ones do not replace the noted texture. A
        // material without a texture is noted as null, which ResetTextureByCache can tell from an
        // address never noted.
        if (!ownTextures_.ContainsKey(path) && GetGOByBinderName(goName)?.GetComponent<Renderer>()?.SharedMaterial is { } material)
            ownTextures_.Add(path, material.GetTexture(Shader.PropertyId(name)));
    }

    public void ResetTextureByCache(string goName, int index, string name, string path)
    {
        if (!ownTextures_.TryGetValue(path, out var own) || GetGOByBinderName(goName)?.GetComponent<Renderer>() is not { } renderer)
            return;
        block_.SetTexture(Shader.PropertyId(name), own);
        Override(renderer, block_, index);
    }

    public void ClearBlock() => block_.Clear();

    void Override(Renderer renderer, MaterialPropertyBlock values, int material = -1)
    {
        renderer.SetPropertyBlock(values, material);
        // TryAdd leaves an existing entry alone: overwriting it with null would lose the shared
        // material that MaterialOf noted for Restore.
        changed_.TryAdd(renderer, null);
    }

    /// <summary>
    /// Gives the renderer a material of its own on the first call and returns that same one
    /// afterwards, so a colour set on it does not change others that use the shared material. An
    /// entry of null, left by Override, counts as having none yet.
    /// </summary>
    Material? MaterialOf(Renderer renderer)
    {
        if (changed_.GetValueOrDefault(renderer) is null && renderer.SharedMaterial is { } shared)
        {
            changed_[renderer] = shared;
            renderer.SharedMaterial = new(shared);
        }
        return renderer.SharedMaterial;
    }

    void Restore(Scenode prop)
    {
        // Restore removes entries during this loop. Dictionary allows Remove while it is
        // enumerated in modern .NET, but adding an entry here would make the loop throw.
        foreach (var renderer in changed_.Keys)
            if (renderer && renderer.Transform.IsChildOf(prop.Transform))
                Restore(renderer);
    }

    void Restore(Renderer renderer)
    {
        changed_.Remove(renderer, out var shared);
        // Override may have set a block for the whole renderer or for a single material, so both
        // kinds are taken off.
        renderer.SetPropertyBlock(null);
        for (var i = 0; i < renderer.SharedMaterials.Length; i++)
            renderer.SetPropertyBlock(null, i);
        // Null means that only blocks were changed, so there is no material of its own to destroy.
        if (shared is null)
            return;
        // The copy must be destroyed while the renderer still refers to it; after the next
        // assignment nothing here would lead to it.
        VeltObject.Destroy(renderer.SharedMaterial!);
        renderer.SharedMaterial = shared;
    }

    /// <summary>Nothing may name a texture that is given back.</summary>
    void ForgetTextures()
    {
        foreach (var renderer in changed_.Keys)
            Restore(renderer);
        block_.Clear();
        foreach (var texture in loadTextures_.Values)
        {
            // ReleaseAsset takes its argument by ref, which a foreach variable cannot be.
            var loaded = texture;
            ZResLoader.Instance.ReleaseAsset(ref loaded);
        }
        loadTextures_.Clear();
        // These are only forgotten, not released: they came with the objects' materials and were
        // not loaded here.
        ownTextures_.Clear();
    }
}
