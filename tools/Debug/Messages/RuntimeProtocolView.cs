/*
 * Hosts the message inspector in a split debug window: choices and method lists on the left,
 * messages on the right, and the chosen message outside the window. The left side creates the
 * inspector on its first draw, and the other two draw nothing before that.
 */
using VeltEngine;
using VeltEngine.UI.Immediate;

namespace Orvex.Development;

/// <summary>The messages that scripts send and get, which methods are listed, and beside the window the chosen one.</summary>
public sealed class RuntimeProtocolView : SpliteDebugView
{
    const float LetterSize = 18, ListLetterSize = 16, DetailShare = 0.2f;

    ProtocolInspectShare? inspector;

    public RuntimeProtocolView() => fontSize = entFontSize = LetterSize;

    protected override void OnLeftWindowGUI(Gui gui, Rect viewRect)
    {
        inspector ??= new(ListLetterSize);
        // Passed by reference, which is why MethodSearch is a field and not a property.
        drawSearch(gui, viewRect, ref inspector.MethodSearch);
        inspector.DrawChoices(gui);
        // Measured after the search and the choices are drawn, so the two lists share what room is
        // left.
        var half = gui.Room.Y / 2;
        inspector.DrawCalls(gui, half);
        inspector.DrawNotifications(gui, half);
    }

    protected override void OnRightWindowGUI(Gui gui, Rect viewRect) => inspector?.DrawMessages(gui);

    protected override void OnCustomGUI(Gui gui, Rect viewRect) =>
        inspector?.DrawDetail(gui, new Rect(viewRect.X + viewRect.Width, viewRect.Y, Screen.Width * DetailShare, viewRect.Height));

    protected override void OnDisable()
    {
        ProtocolInspectShare.Detach();
        base.OnDisable();
    }
}
