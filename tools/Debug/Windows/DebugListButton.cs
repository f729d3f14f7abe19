/*
 * Draws a button at the top centre of the screen; a press opens the list, or closes it if open.
 */
using VeltEngine;
using VeltEngine.UI.Immediate;

namespace Orvex.Development;

/// <summary>Opens the list of tools.</summary>
public sealed class DebugListButton : GuiBehaviour
{
    protected override void OnGui(Gui gui)
    {
        using var area = gui.Area(new Rect(Gui.ScreenSize.X / 2 - 40, 4, 80, 32), gui.Skin.Window);
        if (gui.Button(new Rect(0, 0, 80, 32), "Tools"))
            DebugGUIView.SwitchList();
    }
}
