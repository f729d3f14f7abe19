/*
 * Redraws one photo into a texture of its own, with colours and lens values set from outside. Init
 * keeps the photo and makes a target of the same size; from then on OnConfigure lets the pass run
 * and Draw blits one into the other. Each setter goes through Change, which stores the value and
 * has updateMaterial write all settings to the material. UnInit and OnDispose end this: the target
 * is destroyed, while the photo is only let go.
 */
namespace Halvor.Rendering;

/// <summary>Shows a photo in other colours, which the player chooses in the album.</summary>
public sealed class ZPhotoPass : ZScriptableRendererPassSingleton<ZPhotoPass>
{
    /// <summary>The shader's others blur what is out of focus.</summary>
    const int Recolour = 2;
    const string useLut = "_USE_LUT";

    static readonly int lutTexture = Shader.PropertyId("_PhotoLutTexture"), colours = Shader.PropertyId("_Params_01"), lens = Shader.PropertyId("_Params_02");

    float exposure_ = 1, contrast_ = 1, saturation_ = 1, focus_ = 10, aperture_ = 1;
    Texture? filter_;
    RenderTexture? target_;
    Texture? source_;

    /// <summary>In stops.</summary>
    public float exposure { get => exposure_; set => Change(ref exposure_, value); }

    /// <summary>In percent, as is the saturation; 0 changes nothing.</summary>
    public float contrast { get => contrast_; set => Change(ref contrast_, value); }
    public float saturation { get => saturation_; set => Change(ref saturation_, value); }
    public float focus { get => focus_; set => Change(ref focus_, value); }
    public float aperture { get => aperture_; set => Change(ref aperture_, value); }

    /// <summary>A table of colours; it stays the caller's.</summary>
    public Texture? filter { get => filter_; set => Change(ref filter_, value); }

    public void Init(Texture2D sourceTex)
    {
        // The target of an earlier photo has to be destroyed before target_ is replaced, or
        // nothing would hold it any more.
        Release();
        source_ = sourceTex;
        target_ = new(new RenderTextureDescriptor { Width = sourceTex.Width, Height = sourceTex.Height, Format = GraphicsFormat.R8G8B8A8_SRGB, Srgb = true, Samples = 1 })
        {
            Name = "Photo",
            Filter = FilterMode.Bilinear,
            Wrap = TextureWrap.Clamp,
        };
        updateMaterial();
    }

    public void UnInit()
    {
        // Goes through the property, not the field, so that the material drops its table keyword
        // too.
        filter = null;
        Release();
    }

    /// <summary>Null while no photo is shown. New colours are there with the next frame.</summary>
    public RenderTexture? GetResult() => target_;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/BlitExt");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => source_ is not null;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        renderer.Blit(cmd, source_, target_, setActiveRenderTarget: false, material, Recolour);
        ZScriptableRenderer.Rebind(cmd);
    }

    public override void OnDispose() => UnInit();

    void Release()
    {
        if (target_ is not null)
            VeltObject.Destroy(target_);
        (target_, source_) = (null, null);
    }

    void Change<T>(ref T setting, T value)
    {
        setting = value;
        updateMaterial();
    }

    void updateMaterial()
    {
        // Settings may be changed before there is a material; they wait in the fields, and the
        // next call that finds one writes them all.
        if (material is not { } photo)
            return;
        if (filter_ is not null)
        {
            photo.SetTexture(lutTexture, filter_);
            photo.EnableKeyword(useLut);
        }
        else
        {
            photo.DisableKeyword(useLut);
        }
        // Stops become a power of two and percent a factor around 1: exposure 1, contrast 50 and
        // saturation -100 give (2, 1.5, 0).
        photo.SetVector(colours, new Vector4(MathF.Pow(2, exposure_), contrast_ / 100 + 1, saturation_ / 100 + 1));
        photo.SetVector(lens, new Vector4(focus_, aperture_));
    }
}
