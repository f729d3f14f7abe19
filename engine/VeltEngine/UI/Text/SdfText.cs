/*
 * Holds the settings of a drawn text and decides what must be redone when one of them changes.
 * Most setters pass through `Change`, which ignores equal values and otherwise calls `Changed` to
 * drop the stored `preferred` and mark layout and vertices dirty. A new material or a changed
 * atlas leaves the layout alone, so those take narrower paths. While switched on, the text also
 * listens to the shared glyph atlas.
 */
using VeltEngine.UI;

namespace VeltEngine.Sdft;

/// <summary>Text that stays sharp at any size.</summary>
public partial class SdfText : MaskableGraphic, ILayoutElement
{
    [SerializeField] FontAsset? font_;
    [SerializeField] Material? sharedMaterial_;
    [SerializeField] float fontSize_ = 36;
    [SerializeField] FontStyle style_;
    [SerializeField] TextAlignment alignment_;
    [SerializeField] bool wrapping_ = true;
    [SerializeField] bool richText_ = true;
    [SerializeField] Overflow overflow_;
    [SerializeField] float lineSpacing_;
    [SerializeField] float characterSpacing_;
    [SerializeField] Vector4 margin_;
    CornerColors? gradient;
    int maxVisibleCharacters = int.MaxValue;

    /// <summary>Null: the common font.</summary>
    public FontAsset? Font
    {
        get => font_ ? font_ : FontAsset.Common;
        set
        {
            // Compares with the stored field, not with what the getter returns: assigning the
            // common font over a null still counts as a change.
            if (ReferenceEquals(font_, value))
                return;
            font_ = value;
            SetMaterialDirty();
            Changed();
        }
    }

    /// <summary>The look: outline and shade. Null takes the font's own.</summary>
    public Material? SharedMaterial
    {
        get => sharedMaterial_ ? sharedMaterial_ : Font?.Material;
        set
        {
            if (ReferenceEquals(sharedMaterial_, value))
                return;
            sharedMaterial_ = value;
            // The material does not move characters, so `Changed` is not called and the layout
            // stays valid.
            SetMaterialDirty();
        }
    }

    public float FontSize { get => fontSize_; set => Change(ref fontSize_, value); }
    public FontStyle Style { get => style_; set => Change(ref style_, value); }
    public TextAlignment Alignment { get => alignment_; set => Change(ref alignment_, value); }
    public bool Wrapping { get => wrapping_; set => Change(ref wrapping_, value); }
    public bool RichText { get => richText_; set => Change(ref richText_, value); }
    public Overflow Overflow { get => overflow_; set => Change(ref overflow_, value); }
    /// <summary>More room between lines, in hundredths of their height.</summary>
    public float LineSpacing { get => lineSpacing_; set => Change(ref lineSpacing_, value); }
    /// <summary>More room between characters, in hundredths of the font size.</summary>
    public float CharacterSpacing { get => characterSpacing_; set => Change(ref characterSpacing_, value); }
    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 Margin { get => margin_; set => Change(ref margin_, value); }
    /// <summary>Colours of every character's corners, on top of the text's own.</summary>
    public CornerColors? Gradient { get => gradient; set => Change(ref gradient, value); }
    public int MaxVisibleCharacters { get => maxVisibleCharacters; set => Change(ref maxVisibleCharacters, value); }

    public override Material material { get => SharedMaterial ?? DefaultMaterial; set => SharedMaterial = value; }
    public override Texture? mainTexture => SdfAtlas.Texture;

    /// <summary>The size that the text is laid out with.</summary>
    private protected virtual float ShownSize => fontSize_;

    /// <summary>
    /// Takes the field by reference so that setters share one test. Setting a size of 36 over 36
    /// marks nothing dirty, which spares a layout when values are assigned repeatedly.
    /// </summary>
    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Changed();
    }

    void Changed()
    {
        preferred = null;
        SetLayoutDirty();
        SetVerticesDirty();
    }

    /// <summary>
    /// Animated values do not come through the setters, so `preferred` has to be dropped here,
    /// before the base class reacts.
    /// </summary>
    protected internal override void OnDidApplyAnimationProperties()
    {
        preferred = null;
        base.OnDidApplyAnimationProperties();
    }

    private protected override void Switched(bool on)
    {
        base.Switched(on);
        // The event is static and keeps a reference to each listener, so every subscription needs
        // its removal when the text is switched off.
        if (on)
            SdfAtlas.Changed += AtlasChanged;
        else
            SdfAtlas.Changed -= AtlasChanged;
    }

    void AtlasChanged()
    {
        // `mainTexture` comes from the atlas, and the vertices refer to glyphs in it, so both are
        // renewed; `preferred` still holds.
        SetMaterialDirty();
        SetVerticesDirty();
    }

    /// <summary>
    /// Removing a handler that is not subscribed does nothing, so this may follow a switch-off.
    /// </summary>
    internal override void Release() => SdfAtlas.Changed -= AtlasChanged;
}
