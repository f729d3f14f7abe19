/*
 * Holds one layer's node components and order, and shows or hides the layer as a whole. The node
 * must already carry a Canvas, a GraphicRaycaster and a CanvasGroup when this is created.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

public sealed class UIBaseLayerInfo(EUiLayer layer, int order, Scenode node)
{
    public EUiLayer Layer => layer;

    /// <summary>The views of the layer sort from here on.</summary>
    public int Order => order;

    public RectTransform RectTransform { get; } = (RectTransform)node.Transform;
    public Canvas Canvas { get; } = node.GetComponent<Canvas>()!;
    public GraphicRaycaster Raycaster { get; } = node.GetComponent<GraphicRaycaster>()!;
    public CanvasGroup CanvasGroup { get; } = node.GetComponent<CanvasGroup>()!;
    public bool IsVisible { get; private set; } = true;

    /// <summary>Scripts hear of a change.</summary>
    public void SetVisible(bool visible)
    {
        // Keeps scripts from being told when nothing changed.
        if (visible == IsVisible)
            return;
        IsVisible = visible;
        CanvasGroup.Alpha = visible ? 1 : 0;
        CanvasGroup.BlocksRaycasts = CanvasGroup.Interactable = Canvas.Enabled = Raycaster.Enabled = visible;
        // Sent last, so that scripts find the layer already switched.
        CallLuaBridge.SendEvent("ON_UI_LAYER_VISIBLE_CHANGE", (int)Layer, visible);
    }
}
