/*
 * Draws guide lines over the whole screen in one of three styles. Switch finds the component, or
 * makes one on a node that survives scene changes, and moves it to the next style. OnGui reads
 * that style at each draw and builds the lines from Across and Down.
 */
using VeltEngine;
using VeltEngine.UI.Immediate;

namespace Orvex.Development;

/// <summary>Lines over the picture to judge it by.</summary>
public sealed class ReferenceLine : GuiBehaviour
{
    public enum Style { None = 0, Cross = 1, Nine = 2 }

    /// <summary>
    /// Half the length of the small centre cross, so each of its arms spans 24.
    /// </summary>
    const float HalfCross = 12;

    public Style CurStyle;
    readonly float halfLineWidth_ = 1;

    /// <summary>From none to a cross to thirds.</summary>
    public static void Switch()
    {
        var line = FindFirst<ReferenceLine>();
        if (!line)
        {
            var node = new Scenode(nameof(ReferenceLine));
            DontDestroyOnLoad(node);
            line = node.AddComponent<ReferenceLine>();
        }
        // Goes 0, 1, 2 and back to 0, so a new component starts with the cross. The 3 is the
        // number of styles and must grow with the enum.
        line!.CurStyle = (Style)(((int)line.CurStyle + 1) % 3);
    }

    protected override void OnGui(Gui gui)
    {
        var (w, h) = (Gui.ScreenSize.X, Gui.ScreenSize.Y);
        switch (CurStyle)
        {
            case Style.Cross:
                Across(gui, 0, w, h / 2);
                Down(gui, 0, h, w / 2);
                break;
            case Style.Nine:
                Across(gui, 0, w, h / 3);
                Across(gui, 0, w, h * 2 / 3);
                // With the thirds, the centre gets only a short mark: at a width of 1920 it runs
                // from 948 to 972.
                Across(gui, w / 2 - HalfCross, w / 2 + HalfCross, h / 2);
                Down(gui, 0, h, w / 3);
                Down(gui, 0, h, w * 2 / 3);
                Down(gui, h / 2 - HalfCross, h / 2 + HalfCross, w / 2);
                break;
        }
    }

    /// <summary>
    /// The line is centred on y: at 540 it fills 539 to 541.
    /// </summary>
    void Across(Gui gui, float startX, float endX, float y) => gui.Fill(new Rect(startX, y - halfLineWidth_, endX - startX, 2 * halfLineWidth_), Color.White);
    void Down(Gui gui, float startY, float endY, float x) => gui.Fill(new Rect(x - halfLineWidth_, startY, 2 * halfLineWidth_, endY - startY), Color.White);
}
