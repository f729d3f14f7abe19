/*
 * Draws a texture over the rectangle, with uvRect_ choosing the part. A new texture marks only the
 * material, since the mesh holds shares of the texture and not texels; a new UvRect marks only the
 * mesh.
 */
namespace VeltEngine.UI;

/// <summary>A texture, or a part of it, over the whole rectangle.</summary>
public class RawImage : MaskableGraphic
{
    [SerializeField] Texture? texture_;
    [SerializeField] Rect uvRect_ = new(0, 0, 1, 1);

    public Texture? Texture
    {
        get => texture_;
        set
        {
            if (ReferenceEquals(texture_, value))
                return;
            texture_ = value;
            SetMaterialDirty();
        }
    }

    public Rect UvRect
    {
        get => uvRect_;
        set
        {
            uvRect_ = value;
            SetVerticesDirty();
        }
    }

    public override Texture? mainTexture => texture_ ? texture_ : base.mainTexture;

    public override void SetNativeSize()
    {
        if (!texture_)
            return;
        RectTransform.AnchorMax = RectTransform.AnchorMin;
        // Sized by the part that shows: a texture 256 wide with a uvRect_ 0.5 wide becomes 128
        // wide.
        RectTransform.SizeDelta = new Vector2(MathF.Round(texture_!.Width * uvRect_.Width), MathF.Round(texture_.Height * uvRect_.Height));
    }

    protected override void OnPopulateMesh(UIMesh m)
    {
        var r = GetPixelAdjustedRect();
        m.AddRectangle(r.Min, r.Max, uvRect_.Min, uvRect_.Max, color);
    }
}
