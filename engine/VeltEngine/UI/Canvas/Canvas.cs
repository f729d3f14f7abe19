/*
 * Holds a canvas's settings and reports what changes its picture to CanvasTree. Setters that go
 * through Change touch the tree only when the value differs. While the canvas runs it is listed in
 * CanvasTree.Running, and each switch on or off touches the tree and tells the UI objects below.
 * The picture itself is kept in Batches.
 */
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace VeltEngine;

/// <summary>Draws the graphics below it. A nested one draws in its place among its siblings unless it has an order of its own.</summary>
[NeedsRect]
public sealed partial class Canvas : Behaviour
{
    [SerializeField] RenderMode renderMode_;
    [SerializeField] Camera? worldCamera_;
    [SerializeField] float planeDistance_ = 100;
    [SerializeField] ShaderChannels additionalChannels_;
    [SerializeField] bool overrideSorting_;
    [SerializeField] int sortingOrder_;
    [SerializeField] int sortingLayer_;

    public RenderMode RenderMode { get => renderMode_; set => Change(ref renderMode_, value); }
    /// <summary>
    /// Stored without touching the tree, as the plane distance is.
    /// </summary>
    public Camera? WorldCamera { get => worldCamera_; set => worldCamera_ = value; }
    public float PlaneDistance { get => planeDistance_; set => planeDistance_ = value; }
    /// <summary>Kept, but all channels always reach the shader.</summary>
    public ShaderChannels AdditionalChannels { get => additionalChannels_; set => additionalChannels_ = value; }
    public bool OverrideSorting { get => overrideSorting_; set => Change(ref overrideSorting_, value); }
    public int SortingOrder { get => sortingOrder_; set => Change(ref sortingOrder_, value); }
    public int SortingLayer { get => sortingLayer_; set => Change(ref sortingLayer_, value); }

    /// <summary>Pixels for one canvas unit.</summary>
    public float ScaleFactor => IsRoot ? scaleFactor : Root.ScaleFactor;
    public bool IsRoot => CanvasTree.Above(this) is null;

    /// <summary>
    /// Climbs until no canvas is above; a root returns itself.
    /// </summary>
    public Canvas Root
    {
        get
        {
            var root = this;
            while (CanvasTree.Above(root) is { } above)
                root = above;
            return root;
        }
    }

    public static void ForceUpdateCanvases() => CanvasUpdates.Run();

    internal RectTransform Rect => (RectTransform)Transform;

    /// <summary>
    /// The parent is touched too, because a nested canvas can move between its own picture and that
    /// of the canvas above, as with OverrideSorting, and then both are out of date.
    /// </summary>
    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        CanvasTree.Touch(Transform);
        CanvasTree.Touch(Transform.Parent);
    }

    /// <summary>
    /// The link lasts until the end, not just while the canvas runs.
    /// </summary>
    private protected override void OnAwake() => Rect.Canvas = this;

    private protected override void OnRun()
    {
        // Listed before Switched, so that whoever is told finds the new state.
        CanvasTree.Running.Add(this);
        Switched();
    }

    private protected override void OnStop()
    {
        CanvasTree.Running.Remove(this);
        Switched();
    }

    private protected override void OnEnd() => Rect.Canvas = null;

    void Switched()
    {
        CanvasTree.TouchAll(Transform);
        UIBehaviour.TellBelow(Scenode, UIEvent.CanvasHierarchy);
    }

    /// <summary>
    /// Frees the buffers on the graphics device.
    /// </summary>
    internal override void Release() => Batches.Dispose();
}
