/*
 * Keeps the settings of a drawn sprite and answers for its texture, its preferred size and its
 * hits. Shown picks the sprite, the override before the plain one, and drawing, layout and hit
 * test all go through it. Setters of the serialized settings use Change, which makes the mesh
 * stale, or ChangeSprite, which marks layout and material too; OnPopulateMesh reads the fields at
 * the next rebuild.
 */
namespace VeltEngine.UI;

/// <summary>A sprite, stretched, cut into nine, repeated, or filled to a part. Without one it is a plain rectangle.</summary>
public partial class Image : MaskableGraphic, ILayoutElement, IRaycastFilter
{
    [SerializeField] Sprite? sprite_;
    [SerializeField] ImageType type_;
    [SerializeField] FillMethod fillMethod_ = FillMethod.Radial360;
    [SerializeField] int fillOrigin_;
    [SerializeField] float fillAmount_ = 1;
    [SerializeField] bool fillClockwise_ = true;
    [SerializeField] bool fillCenter_ = true;
    [SerializeField] bool preserveAspect_;
    [SerializeField] float pixelsPerUnitMultiplier_ = 1;
    /// <summary>
    /// OverrideSprite reads back through Shown, so without an override its getter gives the plain
    /// sprite.
    /// </summary>
    Sprite? overrideSprite;

    public Sprite? Sprite { get => sprite_; set => ChangeSprite(ref sprite_, value); }
    /// <summary>Shown in place of <see cref="Sprite"/> while it is set.</summary>
    public Sprite? OverrideSprite { get => Shown; set => ChangeSprite(ref overrideSprite, value); }
    public ImageType Type { get => type_; set => Change(ref type_, value); }
    public FillMethod FillMethod { get => fillMethod_; set => Change(ref fillMethod_, value); }
    /// <summary>Horizontal: 0 left, 1 right. Vertical: 0 bottom, 1 top. Round: as <see cref="RadialFill"/> counts.</summary>
    public int FillOrigin { get => fillOrigin_; set => Change(ref fillOrigin_, value); }
    /// <summary>
    /// Clamped before the comparison, so setting 1.5 on a full image changes nothing and causes no
    /// rebuild.
    /// </summary>
    public float FillAmount { get => fillAmount_; set => Change(ref fillAmount_, Mathf.Clamp01(value)); }
    public bool FillClockwise { get => fillClockwise_; set => Change(ref fillClockwise_, value); }
    public bool FillCenter { get => fillCenter_; set => Change(ref fillCenter_, value); }
    public bool PreserveAspect { get => preserveAspect_; set => Change(ref preserveAspect_, value); }

    /// <summary>Makes borders thinner.</summary>
    public float PixelsPerUnitMultiplier { get => pixelsPerUnitMultiplier_; set => Change(ref pixelsPerUnitMultiplier_, Math.Max(value, 0.01f)); }

    /// <summary>Below this alpha of the sprite's texture a point takes no hits.</summary>
    public float AlphaHitThreshold { get; set; }

    /// <summary>Texels of the sprite for one canvas unit.</summary>
    public float PixelsPerUnit => PixelsPerUnitMultiplier * (Shown?.PixelsPerUnit ?? 100) / (Canvas?.Root.GetComponent<CanvasScaler>()?.ReferencePixelsPerUnit ?? 100);

    public override Texture? mainTexture => Shown?.Texture is { } texture ? texture : base.mainTexture;

    /// <summary>
    /// Asks for the truth value and not just for null, so a reference that tests false gives way to
    /// the next choice. Callers can then test the result for null alone.
    /// </summary>
    Sprite? Shown => overrideSprite ? overrideSprite : sprite_ ? sprite_ : null;

    protected override void UpdateMaterial()
    {
        base.UpdateMaterial();
        Renderer.SetAlphaTexture(Shown?.AlphaTexture);
    }

    public override void SetNativeSize()
    {
        if (Shown is not { } sprite)
            return;
        // With both anchors at one point their distance adds nothing to the size, which leaves
        // SizeDelta to give all of it. A sprite 200 texels wide at a PixelsPerUnit of 2 becomes
        // 100 wide.
        RectTransform.AnchorMax = RectTransform.AnchorMin;
        RectTransform.SizeDelta = sprite.Rect.Size / PixelsPerUnit;
    }

    public virtual bool IsRaycastLocationValid(Vector2 screen, Camera? cam)
    {
        // Alpha counts only with a threshold above 0 and a texture that can be read. Otherwise
        // this filter lets the point through.
        if (AlphaHitThreshold <= 0 || Shown is not { Texture: { IsReadable: true } texture } sprite)
            return true;
        if (!RectUtility.ScreenToLocal(RectTransform, screen, cam, out var local))
            return false;
        var (r, uv) = (GetPixelAdjustedRect(), SpriteUtility.OuterUv(sprite));
        // Borders do not stretch as the middle does, so a sliced sprite needs its cuts to find the
        // texture under the point.
        var at = type_ == ImageType.Sliced ? SlicedUv(sprite, local)
            : new(Mathf.Lerp(uv.X, uv.Z, (local.X - r.X) / r.Width), Mathf.Lerp(uv.Y, uv.W, (local.Y - r.Y) / r.Height));
        return texture.SampleBilinear(at.X, at.Y).A >= AlphaHitThreshold;
    }

    public virtual void CalculateLayoutInputHorizontal() { }
    public virtual void CalculateLayoutInputVertical() { }
    public virtual float minWidth => 0;
    public virtual float preferredWidth => PreferredSize.X;
    public virtual float flexibleWidth => -1;
    public virtual float minHeight => 0;
    public virtual float preferredHeight => PreferredSize.Y;
    public virtual float flexibleHeight => -1;
    public virtual int layoutPriority => 0;

    /// <summary>
    /// Sliced and tiled images ask only for their borders: 10 on the left and 15 on the right make
    /// 25 wide at a PixelsPerUnit of 1. Other types ask for the whole picture, and an image without
    /// a sprite for nothing.
    /// </summary>
    Vector2 PreferredSize => Shown is not { } sprite ? default
        : (type_ is ImageType.Sliced or ImageType.Tiled ? SpriteUtility.MinSize(sprite) : sprite.Rect.Size) / PixelsPerUnit;

    /// <summary>
    /// Writes through the reference only when the value differs, so a script may set the same value
    /// again and again without a rebuild.
    /// </summary>
    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        SetVerticesDirty();
    }

    void ChangeSprite(ref Sprite? field, Sprite? value)
    {
        if (ReferenceEquals(field, value))
            return;
        field = value;
        // Another sprite can bring another preferred size, texture and place in the texture, so
        // layout, material and mesh are all marked.
        SetAllDirty();
    }
}
