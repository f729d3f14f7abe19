using ZResource;

namespace Orvex.ZUi;

/// <summary>Shows one picture of a list after the other, and begins again after the last.</summary>
public sealed class ZRawImageList : VeltBehaviour
{
    const int LoadPriority = 1000;

    public ZRawImage? RawImage;
    public string[] TexturePathArray = [];

    Texture2D? loadTexture_;
    ZCancelSource? cancelSource_;
    int nextTextureIndex_ = -1;

    public void LoadNextTexture()
    {
        if (TexturePathArray.Length == 0)
            return;
        nextTextureIndex_ = (nextTextureIndex_ + 1) % TexturePathArray.Length;
        AsyncLoadNextTexture(TexturePathArray[nextTextureIndex_]).Forget();
    }

    /// <summary>Shows what was loaded last, or black.</summary>
    public void SwitchTexture()
    {
        RawImage!.Texture = loadTexture_;
        RawImage.color = loadTexture_ ? Color.White : Color.Black;
    }

    public async VeltTask AsyncLoadNextTexture(string address)
    {
        if (string.IsNullOrEmpty(address))
        {
            ZDebug.LogError("[ZRawImageList] rawImage address is empty!");
            return;
        }
        ZCancelSource.Return(ref cancelSource_);
        cancelSource_ = ZCancelSource.Rent();
        Texture2D? loaded = null;
        try
        {
            loaded = await ZResLoader.Instance.LoadAssetAsync<Texture2D>(address, cancelSource_.CreateToken(), LoadPriority);
            ZResLoader.Instance.ReleaseAsset(ref loadTexture_);
            (loadTexture_, loaded) = (loaded, null);
            (RawImage!.Texture, RawImage.color) = (loadTexture_, Color.White);
            ZCancelSource.Return(ref cancelSource_);
        }
        catch (ZCancelException)
        {
            // The next picture is on its way.
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "[ZRawImageList] load rawImage error, addr = {0}", address);
            ZCancelSource.Return(ref cancelSource_);
        }
        finally
        {
            ZResLoader.Instance.ReleaseAsset(ref loaded);
        }
    }

    protected override void Awake() => LoadNextTexture();

    /// <summary>A view that was put away begins with the first picture again.</summary>
    protected override void OnTransformParentChanged()
    {
        if (ZResLoader.Instance.CheckInPool(Scenode))
        {
            OnDestroy();
            nextTextureIndex_ = -1;
        }
        else if (nextTextureIndex_ < 0)
        {
            LoadNextTexture();
        }
    }

    protected override void OnDestroy()
    {
        ZCancelSource.Return(ref cancelSource_);
        if (RawImage)
            RawImage!.Texture = null;
        ZResLoader.Instance.ReleaseAsset(ref loadTexture_);
    }
}
