/*
 * Loads the textures of a list one by one into a ZRawImage. LoadNextTexture moves the index on and
 * starts the load without waiting for it; Awake makes the first call. An index of -1 means that
 * nothing has been asked for yet, and a view that goes into the pool returns to that state.
 */
using ZResource;

namespace Orvex.ZUi;

/// <summary>Shows one picture of a list after the other, and begins again after the last.</summary>
public sealed class ZRawImageList : VeltBehaviour
{
    const int LoadPriority = 1000;

    public ZRawImage? RawImage;
    public string[] TexturePathArray = [];

    readonly HeldAsset<Texture2D> loadTexture_ = new(LoadPriority);
    int nextTextureIndex_ = -1;

    public void LoadNextTexture()
    {
        if (TexturePathArray.Length == 0)
            return;
        // With three paths the index goes from -1 to 0, 1, 2 and back to 0.
        nextTextureIndex_ = (nextTextureIndex_ + 1) % TexturePathArray.Length;
        AsyncLoadNextTexture(TexturePathArray[nextTextureIndex_]).Forget();
    }

    /// <summary>Shows what was loaded last, or black.</summary>
    public void SwitchTexture()
    {
        RawImage!.Texture = loadTexture_.Value;
        RawImage.color = loadTexture_.Value ? Color.White : Color.Black;
    }

    public async VeltTask AsyncLoadNextTexture(string address)
    {
        if (string.IsNullOrEmpty(address))
        {
            ZDebug.LogError("[ZRawImageList] rawImage address is empty!");
            return;
        }
        try
        {
            // An overtaken load leaves the image to the newer one. White undoes the black that
            // SwitchTexture may have set.
            if (await loadTexture_.Load(address, dropMissing: true) != HeldLoad.Overtaken)
                (RawImage!.Texture, RawImage.color) = (loadTexture_.Value, Color.White);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "[ZRawImageList] load rawImage error, addr = {0}", address);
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
            // An index of 0 or more means a picture was already asked for, so a mere change of
            // parent loads nothing.
            LoadNextTexture();
        }
    }

    protected override void OnDestroy()
    {
        if (RawImage)
            RawImage!.Texture = null;
        loadTexture_.Release();
    }
}
