/*
 * Draws the texture of the base together with a second one, which goes to the renderer as its
 * alpha texture. The colour of the second travels in the Uv1 channel of the vertices, so changing
 * it rebuilds the mesh and leaves the material alone.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Two textures in one rectangle, for materials that mix them.</summary>
public sealed class ZDoubleImage : RawImage, IWidget
{
    public const string DEFAULT_NAME = "ZDoubleImage";
    public const string SHORT_NAME = "DoubImg";

    static readonly int backTex_ = Shader.PropertyId("_AlphaTex");

    [SerializeField] Texture? backTexture_;
    [SerializeField] Color backColor_ = Color.White;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public Rect UVRect { get => UvRect; set => UvRect = value; }

    /// <summary>
    /// Takes the own texture, then that of the material, then white. An object that tests false is
    /// passed over like a null one, so callers get something to draw with.
    /// </summary>
    public Texture BackTexture => backTexture_ ? backTexture_! : material.GetTexture(backTex_) is { } texture && texture ? texture : Texture2D.White;

    public Color BackColor
    {
        get => backColor_;
        set
        {
            // An equal colour costs no new mesh.
            if (backColor_.Equals(value))
                return;
            backColor_ = value;
            SetVerticesDirty();
        }
    }

    public void Init() { }

    public void UnInit() => ClearAll();

    public void ClearAll() { }

    public void SetColor(Color color) => this.color = color;

    protected override void Awake() => color = Color.White;

    protected override void UpdateMaterial()
    {
        base.UpdateMaterial();
        Renderer.SetAlphaTexture(backTexture_);
    }

    protected override void OnPopulateMesh(UIMesh m)
    {
        base.OnPopulateMesh(m);
        // Comes after the base, whose vertices it writes to. The vertex colour is already taken by
        // the tint of the whole graphic.
        m.SetUv1(new(backColor_.R, backColor_.G, backColor_.B, backColor_.A));
    }
}
