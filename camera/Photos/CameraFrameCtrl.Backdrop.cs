/*
 * Loads a picture by its address, preferring the one for the player's language, and lays it on an
 * object's renderer. SetGOTexture starts the load, and changeGOTexture swaps the new picture in
 * and gives the former one back. The running load's cancel source and the picture held are shared
 * fields, which releaseUnionBg clears.
 */
using DAraz;
using Orvex.Utility.Localization;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

// The picture that stands behind a guild's photo.
partial class CameraFrameCtrl
{
    const float tilingMultiplier_ = 4;
    const int BackdropPriority = 1000;

    static readonly int mainTexture = Shader.PropertyId("_MainTex"), tiling = Shader.PropertyId("_MainTex_ST");

    Texture2D? unionBgTexture_;
    ZCancelSource? unionBgCancelSource_;

    public void SetGOTexture(Scenode? go, string address, Action? callback = null, Action<Exception>? onException = null) =>
        Run(changeGOTexture(go, address), callback).Forget(onException);

    /// <summary>
    /// The callback also runs after an empty address, a cancelled load or a failed one, because
    /// changeGOTexture returns normally from these.
    /// </summary>
    static async VeltTask Run(VeltTask change, Action? callback)
    {
        await change;
        callback?.Invoke();
    }

    /// <summary>Of several requests the latest counts.</summary>
    async VeltTask changeGOTexture(Scenode? go, string address)
    {
        if (!go || string.IsNullOrEmpty(address))
            return;
        // For example, ui/textures/bg becomes ui/localizetextures/, the language, then /bg. An
        // address without that folder stays as it is.
        var local = address.Replace("ui/textures", "ui/localizetextures/" + LocalizationMgr.Instance.GetCurrentLanguageType());
        ZCancelSource.Return(ref unionBgCancelSource_);
        var source = unionBgCancelSource_ = ZCancelSource.Rent();
        Texture2D? texture = null;
        try
        {
            texture = await ZResLoader.Instance.LoadAssetAsync<Texture2D>(ZResLoader.Instance.ExistAsset<Texture2D>(local) ? local : address, source.CreateToken(), BackdropPriority);
            if (texture is null)
                throw new FileNotFoundException(address);
            (unionBgTexture_, texture) = (texture, unionBgTexture_);
            Show(unionBgTexture_);
            // Also returned after an error, but not on cancellation, when the field may already
            // hold a newer request's source.
            ZCancelSource.Return(ref unionBgCancelSource_);
        }
        catch (ZCancelException) { }
        catch (Exception e)
        {
            ZDebug.LogError(e, "[SpriteRender] set sprite error, address={0}", address);
            Show(null);
            ZCancelSource.Return(ref unionBgCancelSource_);
        }
        finally
        {
            // After the swap this is the picture shown before, released only once the new one is
            // on the renderer.
            ZResLoader.Instance.ReleaseAsset(ref texture);
        }

        void Show(Texture2D? picture) => Change(go, block => block.SetTexture(mainTexture, picture));
    }

    /// <summary>Keeps the pattern square on every screen.</summary>
    public void SetUnionCameraBgTile(Scenode? go)
    {
        // At 1920 by 1080 the pattern repeats 7.1 times across and 4 times up.
        if (ZTransformUtility.View is { } view)
            Change(go, block => block.SetVector(tiling, new(view.CurScreenSize.X / view.CurScreenSize.Y * tilingMultiplier_, tilingMultiplier_, 0, 0)));
    }

    static void Change(Scenode? go, Action<MaterialPropertyBlock> change)
    {
        if (!go || go!.GetComponent<Renderer>() is not { } renderer)
            return;
        var block = new MaterialPropertyBlock();
        // Existing values are read first, so that setting the texture keeps the tiling and the
        // other way round.
        renderer.GetPropertyBlock(block);
        change(block);
        renderer.SetPropertyBlock(block);
    }

    void releaseUnionBg()
    {
        ZCancelSource.Return(ref unionBgCancelSource_);
        ZResLoader.Instance.ReleaseAsset(ref unionBgTexture_);
    }
}
