/*
 * Turns a rectangle, a colour and a material into a mesh and render state on a CanvasRenderer, and
 * does so again only after a change. Setters raise one of two stale flags and touch CanvasTree;
 * Rebuild acts at the PreRender stage, clears the flags and redoes just the stale half. Subclasses
 * give the shape through OnPopulateMesh, and the enabled mesh effects on the same object then
 * alter it.
 */
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Something that shows on a canvas. It keeps its own mesh, which is made again when it has changed.</summary>
public abstract partial class Graphic : UIBehaviour, ICanvasElement
{
    static Material? defaultMaterial;

    [SerializeField] Color color_ = Color.White;
    [SerializeField] Material? material_;
    [SerializeField] bool raycastTarget_ = true;
    CanvasRenderer? renderer;
    bool verticesAreStale = true, materialIsStale = true;
    /// <summary>
    /// The rectangle at the last mesh build. Switched compares it with the present one to find a
    /// change of size that was missed while the object was off.
    /// </summary>
    Rect filled;

    public static Material DefaultMaterial => defaultMaterial ??= new Material(Shader.Find("Velt/UI")!);

    public virtual Color color
    {
        get => color_;
        set
        {
            if (color_.Equals(value))
                return;
            color_ = value;
            SetVerticesDirty();
        }
    }

    public virtual Material material
    {
        get => material_ ? material_! : DefaultMaterial;
        set
        {
            // Compares with the field and not with what the getter gives, so assigning
            // DefaultMaterial to a graphic without a material still stores it.
            if (ReferenceEquals(material_, value))
                return;
            material_ = value;
            SetMaterialDirty();
        }
    }

    public virtual Texture? mainTexture => material_ ? material_!.GetTexture(mainTextureId) : null;
    static readonly int mainTextureId = Shader.PropertyId("_MainTex");

    public Material MaterialForRendering => material;

    /// <summary>Takes hits over its whole rectangle, also when it shows nothing.</summary>
    public bool RaycastTarget
    {
        get => raycastTarget_;
        set
        {
            if (raycastTarget_ == value)
                return;
            raycastTarget_ = value;
            // Neither mesh nor material depends on this flag, so only the tree is told and nothing
            // is made stale.
            CanvasTree.Touch(Transform);
        }
    }

    public Canvas? Canvas => CanvasTree.CanvasOf(Transform);
    /// <summary>
    /// Reading this can add a component: the first use looks for a renderer beside the graphic,
    /// adds one if there is none, and keeps it.
    /// </summary>
    public CanvasRenderer Renderer => renderer ??= GetComponent<CanvasRenderer>() ?? Scenode.AddComponent<CanvasRenderer>();
    public RectTransform RectTransform => (RectTransform)Transform;

    public event Action? VerticesDirty;

    /// <summary>Fills an empty mesh. The plain form is the rectangle in one colour.</summary>
    protected virtual void OnPopulateMesh(UIMesh m)
    {
        var r = GetPixelAdjustedRect();
        m.AddRectangle(r.Min, r.Max, default, Vector2.One, color);
    }

    protected virtual void UpdateMaterial()
    {
        Renderer.SetMaterial(MaterialForRendering, 0);
        Renderer.SetTexture(mainTexture);
    }

    public virtual void SetNativeSize() { }

    /// <summary>The rectangle; nothing is rounded to pixels.</summary>
    public Rect GetPixelAdjustedRect() => RectTransform.Rect;

    public virtual void SetAllDirty()
    {
        SetLayoutDirty();
        SetMaterialDirty();
        SetVerticesDirty();
    }

    public virtual void SetLayoutDirty()
    {
        if (IsActive())
            LayoutRebuilder.MarkForRebuild(RectTransform);
    }

    public virtual void SetVerticesDirty()
    {
        // Set before the event is raised, so that a listener already finds IsStale true.
        verticesAreStale = true;
        CanvasTree.Touch(Transform);
        VerticesDirty?.Invoke();
    }

    public virtual void SetMaterialDirty()
    {
        materialIsStale = true;
        CanvasTree.Touch(Transform);
    }

    public virtual void Rebuild(CanvasStage s)
    {
        if (s != CanvasStage.PreRender)
            return;
        if (verticesAreStale)
        {
            // Cleared before the work, so that a change reported while the mesh is being filled
            // stays marked for a later rebuild.
            verticesAreStale = false;
            filled = RectTransform.Rect;
            FillMesh();
        }
        if (materialIsStale)
        {
            materialIsStale = false;
            UpdateMaterial();
        }
    }

    public virtual void LayoutComplete() { }
    public virtual void GraphicUpdateComplete() { }

    internal bool IsStale => verticesAreStale || materialIsStale;

    protected override void OnRectTransformDimensionsChange() => SetVerticesDirty();

    /// <summary>Nobody hears of a new size while the object rests.</summary>
    private protected override void Switched(bool on)
    {
        base.Switched(on);
        // With the vertices already stale the next Rebuild takes the new size anyway, so the
        // rectangles are compared only when the mesh counts as current.
        if (on && !verticesAreStale && !filled.Equals(RectTransform.Rect))
            SetVerticesDirty();
    }

    protected internal override void OnDidApplyAnimationProperties() => SetAllDirty();

    void FillMesh()
    {
        var mesh = Renderer.Mesh;
        mesh.Clear();
        // The mesh is empty by now, so a rectangle with a negative side shows nothing. A side of
        // zero still reaches OnPopulateMesh.
        if (RectTransform.Rect is not { Width: >= 0, Height: >= 0 })
            return;
        OnPopulateMesh(mesh);
        // Effects run in the order of the components, each on what the one before it left.
        foreach (var component in Scenode.Components)
            if (component is MeshEffect { IsActiveAndEnabled: true } effect)
                effect.ModifyMesh(mesh);
    }
}
