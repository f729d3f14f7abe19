/*
 * Moves the window by its upper strip and resizes it by four corner handles. BaseDebugView.OnGui
 * calls HandleWindowDrag and then HandleWindowReSize; both ask CheckButtonDrag how far the pointer
 * is from the press and hand the wanted rectangle to Place, which clamps and saves it. One set of
 * start values serves all drags, the bar of SpliteDebugView included, so a new press replaces
 * those of the last.
 */
using VeltEngine;
using VeltEngine.UI.Immediate;

namespace Orvex.Development;

// How the window is moved and resized.
partial class BaseDebugView
{
    const float StripHeight = 30, HandlesShow = 3;

    /// <summary>Each with the edges that move with it.</summary>
    static readonly (bool Left, bool Top)[] corners = [(true, true), (false, false), (true, false), (false, true)];

    protected readonly float resizeBtnSize = 40;

    readonly bool[] inResizeState = new bool[corners.Length];
    bool inDragState;
    Vector2 mouseDownPos, viewStartDragPos, viewStartDragSize;

    protected bool InResizing => Array.IndexOf(inResizeState, true) >= 0;

    /// <summary>Follows the pointer from a press inside a rectangle until it is let go.</summary>
    /// <param name="dragOffset">from the press</param>
    protected bool CheckButtonDrag(Gui gui, Rect checkRect, ref bool controlState, out Vector2 dragOffset)
    {
        if (gui.Event.Kind == GuiEventKind.MouseUp)
            controlState = false;
        if (gui.IsPressed(checkRect))
        {
            controlState = true;
            (mouseDownPos, viewStartDragPos, viewStartDragSize) = (gui.Event.Pointer, viewRect.Position, viewRect.Size);
        }
        // Measured from the press and not from the last event, so movement lost to clamping does
        // not add up.
        dragOffset = gui.Event.Pointer - mouseDownPos;
        return controlState && gui.Event.Kind == GuiEventKind.MouseDrag;
    }

    /// <summary>Part of the strip stays on the screen, whatever was asked for.</summary>
    protected Rect ClampWindowRect(Rect r)
    {
        // The middle of the upper edge stays 30 inside the sides: on a screen 1920 wide, a window
        // 400 wide may have X from -170 to 1690.
        var (screen, min) = (Gui.ScreenSize, MinSize);
        return new Rect(
            Math.Max(30 - r.Width / 2, Math.Min(r.X, screen.X - 30 - r.Width / 2)), Math.Max(30, Math.Min(r.Y, screen.Y - 30 - r.Height / 2)),
            Math.Max(r.Width, min.X), Math.Max(r.Height, min.Y));
    }

    void HandleWindowDrag(Gui gui)
    {
        // Both ends are left to the handles: a window 400 wide at X = 100 is gripped from 140 to
        // 460.
        if (!InResizing && CheckButtonDrag(gui, new Rect(viewRect.X + resizeBtnSize, viewRect.Y, viewRect.Width - 2 * resizeBtnSize, StripHeight), ref inDragState, out var offset))
            Place(new Rect(viewStartDragPos.X + offset.X, viewStartDragPos.Y + offset.Y, viewRect.Width, viewRect.Height));
    }

    void HandleWindowReSize(Gui gui)
    {
        // Handles go 3 seconds after the last press in the window, but stay during a resize
        // however long it takes.
        if (!InResizing && Time.RealtimeSinceStartupDouble - downWinTimeFlag > HandlesShow)
            return;
        for (var i = 0; i < corners.Length; i++)
        {
            var (left, top) = corners[i];
            var corner = new Vector2(left ? viewRect.X : viewRect.X + viewRect.Width, top ? viewRect.Y : viewRect.Y + viewRect.Height);
            var handle = new Rect(corner.X - resizeBtnSize / 2, corner.Y - resizeBtnSize / 2, resizeBtnSize, resizeBtnSize);
            gui.Write(handle, "O", LabelStyle);
            if (!CheckButtonDrag(gui, handle, ref inResizeState[i], out var offset))
                continue;
            var (start, size) = (viewStartDragPos, viewStartDragSize);
            // The opposite edge stands still: a left corner moved by 20 turns X 100 and width 400
            // into 120 and 380, so the right edge stays at 500.
            Place(new Rect(
                left ? start.X + offset.X : start.X, top ? start.Y + offset.Y : start.Y,
                left ? size.X - offset.X : size.X + offset.X, top ? size.Y - offset.Y : size.Y + offset.Y));
        }
    }

    void Place(Rect wanted)
    {
        viewRect = ClampWindowRect(wanted);
        OnViewRectChange();
    }
}
