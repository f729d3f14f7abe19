/*
 * Base of drawable UI elements. Subclasses fill the mesh and update the material through virtual
 * hooks, and the dirty methods separate layout, vertex and material changes. The rebuild methods
 * take part in canvas updates, as ScrollRect's do.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public abstract class Graphic : UIBehaviour, ICanvasElement
{
    public virtual Color color { get; set; }
    /// <summary>
    /// Holds null until assigned, although the type is non-nullable.
    /// </summary>
    public virtual Material material { get; set; } = null!;
    public virtual Texture? mainTexture => throw null!;
    public Material MaterialForRendering => throw null!;
    public static Material DefaultMaterial => throw null!;
    public bool RaycastTarget { get; set; }
    /// <summary>
    /// May be null, unlike Renderer and RectTransform, so check it before use.
    /// </summary>
    public Canvas? Canvas => throw null!;
    public CanvasRenderer Renderer => throw null!;
    public RectTransform RectTransform => throw null!;
    /// <summary>
    /// Empty by default; a subclass writes its geometry into the mesh it is given.
    /// </summary>
    protected virtual void OnPopulateMesh(UIMesh m) { }
    protected virtual void UpdateMaterial() { }
    public virtual void SetNativeSize() { }
    public Rect GetPixelAdjustedRect() => throw null!;
    public virtual void SetAllDirty() { }
    public virtual void SetLayoutDirty() { }
    public virtual void SetVerticesDirty() { }
    public virtual void SetMaterialDirty() { }
    public event Action? VerticesDirty { add { } remove { } }
    /// <summary>
    /// The flags choose whether time scale is ignored and whether alpha fades too.
    /// </summary>
    public void CrossFadeColor(Color target, float seconds, bool ignoreTimeScale, bool useAlpha) => throw null!;
    public void CrossFadeAlpha(float alpha, float seconds, bool ignoreTimeScale) => throw null!;
    public virtual void Rebuild(CanvasStage s) { }
    public virtual void LayoutComplete() { }
    public virtual void GraphicUpdateComplete() { }
}
