/*
 * Shows the tools as a scrolling column of buttons inside a BaseDebugView window. A click runs a
 * tool at once; Move and OpenChosen, reached through DebugGUIView, do the same in two steps, and
 * both ways share chosen. The tools open or close windows and ports, or flip debug switches.
 */
using Halvor.Rendering;
using Orvex.Hud;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.UI.Immediate;

namespace Orvex.Development;

/// <summary>All tools by their names.</summary>
public sealed class DebugListView : BaseDebugView
{
    /// <summary>
    /// The rows and Move take their range from this array, so a new tool needs just an entry.
    /// </summary>
    static readonly (string Name, Action Use)[] tools =
    [
        ("Attributes of an entity", () => DebugGUIView.OpenDebug(0)),
        ("Entities and their buffs", () => DebugGUIView.OpenDebug(1)),
        ("Entities by components", () => DebugGUIView.OpenDebug(2)),
        ("Sounds", () => DebugGUIView.OpenDebug(3)),
        ("What ignores input", () => DebugGUIView.OpenDebug(4)),
        ("Messages", () => DebugGUIView.OpenDebug(5)),
        ("Port 8052: the character's data", () => DebugGUIView.OpenDebug(8052)),
        ("Port 8054: attributes", () => DebugGUIView.OpenDebug(8054)),
        ("State, health and hate beside names", () => HudMgr.Instance.IsGmRenderEnabled = !HudMgr.Instance.IsGmRenderEnabled),
        ("Zones", () => ZoneSetComp.InDebugMode = !ZoneSetComp.InDebugMode),
        ("Guide lines", ReferenceLine.Switch),
        ("How many lamps reach each place", () => Switch<ClusterLightDebugPass>()),
        ("Boxes round what is seen", () => Switch<ZHizShadowMaskDebugPass>()),
    ];

    Vector2 scrollPos;
    int chosen;

    protected override Rect FirstPlace => new(20, 100, 360, 420);
    protected override Vector2 MinSize => new(300, 200);

    /// <summary>
    /// Stops at the ends: with 13 tools, 11 moved by 5 gives 12.
    /// </summary>
    public void Move(int lines) => chosen = Math.Clamp(chosen + lines, 0, tools.Length - 1);

    public void OpenChosen() => tools[chosen].Use();

    static void Switch<T>()
    {
        // A missing list counts as empty. Each pass of the type is flipped from its own state.
        foreach (var pass in QualityGradeSetting.RenderPassList ?? [])
            if (pass is T)
                pass.runtimeActive = !pass.runtimeActive;
    }

    protected override void OnWindowGUI(Gui gui, Rect viewRect)
    {
        // Keeps the first row, before scrolling, below the drag strip and the cross, which would
        // compete for its press.
        gui.Space(30);
        using var view = gui.Scroll(ref scrollPos);
        var plain = gui.Skin.Button with { FontSize = 24, Alignment = TextAnchor.MiddleLeft };
        for (var i = 0; i < tools.Length; i++)
            if (gui.Button(gui.Next(height: 36), tools[i].Name, i == chosen ? plain with { Background = plain.Hovered } : plain))
            {
                chosen = i;
                tools[i].Use();
            }
    }
}
