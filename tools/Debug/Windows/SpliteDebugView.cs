/*
 * Splits the inside of a BaseDebugView window into two panes for derived classes to fill.
 * OnWindowGUI is sealed, so the bar moves first and both panes are then laid out from the same
 * share. That share is kept in Preferences for the next start.
 */
using VeltEngine;
using VeltEngine.UI.Immediate;

namespace Orvex.Development;

/// <summary>A window of two panes with a bar between them that can be moved.</summary>
public abstract class SpliteDebugView : BaseDebugView
{
    const float MinSplitePercent = 0.1f, MaxSplitePercent = 0.9f, Top = 16;
    /// <summary>
    /// The key holds no window name, so all kinds of split windows share the last position of the
    /// bar.
    /// </summary>
    const string ShareKey = "splitePercent";

    protected Vector2 leftScrollPos, rightScrollPos;

    float splitePercent = 0.3f, startDragSpliterPercent;
    bool inResizeSplter;

    protected override void OnEnable()
    {
        base.OnEnable();
        splitePercent = Math.Clamp(Preferences.GetFloat(ShareKey, splitePercent), MinSplitePercent, MaxSplitePercent);
    }

    protected sealed override void OnWindowGUI(Gui gui, Rect viewRect)
    {
        var (w, h) = (viewRect.Width, viewRect.Height);
        MoveSpliter(gui, w, h);
        var p = splitePercent;
        // With a width of 600 and a share of 0.3, the left pane runs from 4 to 178, the right one
        // from 200 to 596, and the bar's line lies at 194.
        var left = new Rect(4, 20, w * p - 6, h - 24);
        using (gui.Area(left, gui.Skin.Box))
            OnLeftWindowGUI(gui, left);
        var right = new Rect(w * p + 20, 20, w * (1 - p) - 24, h - 24);
        using (gui.Area(right, gui.Skin.Box))
            OnRightWindowGUI(gui, right);
    }

    protected virtual void OnLeftWindowGUI(Gui gui, Rect viewRect) { }
    protected virtual void OnRightWindowGUI(Gui gui, Rect viewRect) { }

    /// <summary>What is drawn with the pointer held moves the view up and down.</summary>
    protected static void HandleScrollDrag(Gui gui, Rect rect, ref Vector2 position)
    {
        if (gui.Event.Kind != GuiEventKind.MouseDrag || !new Rect(0, 0, rect.Width, rect.Height).Contains(gui.Pointer))
            return;
        // Dragging down by 10 lowers the scroll position by 10, so the content follows the
        // pointer.
        position.Y -= gui.Event.Delta.Y;
        gui.Use();
    }

    void MoveSpliter(Gui gui, float w, float h)
    {
        var spliterRect = new Rect(w * splitePercent, Top, 30, h - Top);
        gui.Fill(new Rect(w * splitePercent + 14, Top, 2, h - Top), LineColor);
        if (gui.IsHovered(spliterRect))
            gui.Fill(spliterRect, new Color(0, 0, 0, 0.15f));
        if (gui.IsPressed(spliterRect))
            startDragSpliterPercent = splitePercent;
        if (!CheckButtonDrag(gui, spliterRect, ref inResizeSplter, out var offset))
            return;
        // Moving 60 to the right at a width of 600 adds 0.1 to the share held at the press.
        splitePercent = Math.Clamp(startDragSpliterPercent + offset.X / w, MinSplitePercent, MaxSplitePercent);
        Preferences.SetFloat(ShareKey, splitePercent);
    }
}
