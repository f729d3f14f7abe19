/*
 * Lays a child over a text that fills the same rectangle and leaves its drawing to a callback
 * handed to Add, which runs whenever the mesh is made. It takes no raycasts, so presses go through
 * to what lies below.
 */
namespace VeltEngine.UI;

/// <summary>What an input field draws over its text.</summary>
internal sealed class Caret : MaskableGraphic
{
    /// <summary>
    /// Draws nothing until Add, which makes the component first, sets the real one.
    /// </summary>
    Action<UIMesh> draw = static _ => { };

    public bool Shows { get; set; } = true;

    public static Caret Add(Graphic text, Action<UIMesh> draw)
    {
        var node = new Scenode("Caret", typeof(RectTransform)) { Layer = text.Scenode.Layer };
        node.Transform.SetParent(text.Transform, false);
        var rect = (RectTransform)node.Transform;
        // Its units are those of the text.
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.SizeDelta) = (Vector2.Zero, Vector2.One, text.RectTransform.Pivot, default);
        var caret = node.AddComponent<Caret>();
        (caret.draw, caret.RaycastTarget) = (draw, false);
        return caret;
    }

    protected override void OnPopulateMesh(UIMesh m) => draw(m);
}
