using System.Globalization;
using Orvex.ZInput;
using VeltEngine;
using VeltEngine.UI.Immediate;

namespace Orvex.Development;

/// <summary>A window over the game, which is moved by its upper edge and keeps its place for the next start.</summary>
public abstract partial class BaseDebugView : GuiBehaviour
{
    const string SearchField = "InputSearch";
    const float PressesInARow = 0.3f, Margin = 60;
    const int PressesToClose = 3;

    static readonly List<BaseDebugView> open = [];
    static readonly Func<bool> isMouseInAny = static () => open.Exists(static view => view.IsMouseInWindow());

    protected readonly float labelTransparency = 0.65f;
    // Made for a mouse; fingers would need twice as much.
    protected float fontSize = 22, entFontSize = 22;

    protected Rect viewRect;
    GuiEvent? e;
    double downWinTimeFlag = double.MinValue;
    int quikClickCount;
    string curFocusInputTextName = "";
    GuiStyle? labelStyle, labelStyleNomal, labelStyleSelect, inputStyle;

    public static bool AreHidden { get; set; }

    /// <summary>False while it neither shows nor reacts.</summary>
    protected virtual bool DrawBaseGUI => true;
    protected virtual Vector2 MinSize => Gui.ScreenSize * 0.2f;

    /// <summary>Until it is moved.</summary>
    protected virtual Rect FirstPlace => new(Screen.Width / 4f, Screen.Height / 4f, Screen.Width / 2f, Screen.Height / 2f);

    protected GuiStyle LabelStyle => labelStyle ??= new() { FontSize = fontSize, TextColor = Text(1, 1, 1), Alignment = TextAnchor.MiddleCenter };
    protected GuiStyle LabelStyleNomal => labelStyleNomal ??= new() { FontSize = entFontSize - 4, TextColor = Text(1, 1, 1) };
    protected GuiStyle LabelStyleSelect => labelStyleSelect ??= new() { FontSize = entFontSize - 4, TextColor = Text(0, 1, 0), Background = new(0.5f, 0.5f, 0.5f, 0.4f) };
    protected GuiStyle InputStyle => inputStyle ??= new() { FontSize = entFontSize - 2, TextColor = Text(1, 1, 1), Background = new(0, 0, 0, 0.4f) };

    protected static Color LineColor => new(0, 0, 0, 0.8f);

    string PlaceKey => "debug_view_rect_" + GetType().Name;

    /// <summary>A window of a kind on an object of its own, which stays when scenes change.</summary>
    public static T Open<T>() where T : BaseDebugView
    {
        var node = new Scenode(typeof(T).Name);
        DontDestroyOnLoad(node);
        return node.AddComponent<T>();
    }

    protected override void OnEnable()
    {
        if (open.Count == 0)
            PlayerInputController.Instance.IsOverOtherUIDetectFunc.Add(isMouseInAny);
        open.Add(this);
        // The screen may be smaller than the one on which it was left.
        viewRect = ClampWindowRect(ReadPlace() ?? FirstPlace);
    }

    protected override void OnDisable()
    {
        TellFocus("");
        open.Remove(this);
        if (open.Count == 0)
            PlayerInputController.Instance.IsOverOtherUIDetectFunc.Remove(isMouseInAny);
    }

    protected override void OnGui(Gui gui)
    {
        if (!DrawBaseGUI || AreHidden)
        {
            e = null;
            TellFocus("");
            return;
        }
        e = gui.Event;
        HandleWindowDrag(gui);
        HandleWindowReSize(gui);
        if (gui.Event.Kind == GuiEventKind.MouseDown && IsClosedBy(gui.Event.Pointer))
        {
            Destroy(Scenode);
            return;
        }
        var (bar, thumb) = (gui.Skin.ScrollbarWidth, gui.Skin.ThumbWidth);
        gui.Skin.ScrollbarWidth = gui.Skin.ThumbWidth = entFontSize * 0.75f;
        try
        {
            using (gui.Area(viewRect, gui.Skin.Window))
            {
                // A row below it would take its press, or cover it.
                var cross = new Rect(viewRect.Width - 30, 0, 30, 20);
                if (!gui.IsPainting && gui.Button(cross, "X"))
                    Destroy(Scenode);
                OnWindowGUI(gui, viewRect);
                if (gui.IsPainting)
                    gui.Button(cross, "X");
            }
            OnCustomGUI(gui, viewRect);
        }
        finally
        {
            (gui.Skin.ScrollbarWidth, gui.Skin.ThumbWidth) = (bar, thumb);
        }
        if (!gui.IsPainting)
            TellFocus(gui.FocusedField);
    }

    /// <summary>Inside of the window, with places counted from its corner.</summary>
    protected virtual void OnWindowGUI(Gui gui, Rect viewRect) { }

    /// <summary>Over it, with places on the screen.</summary>
    protected virtual void OnCustomGUI(Gui gui, Rect viewRect) { }

    /// <summary>While something is typed, keys do not drive the game.</summary>
    protected virtual void OnTextInputFocusStateChange(bool stateFocus)
    {
        // The keys go from one window to another, in whichever order the two hear of it.
        if (open.Exists(other => other != this && other.curFocusInputTextName != ""))
            return;
        if (stateFocus)
            ZInputMapModeMgr.Instance.EnterInputMode(EInputMode.Default);
        else
            ZInputMapModeMgr.Instance.ExitInputMode();
    }

    /// <summary>A row with a text that is kept for the next start.</summary>
    /// <param name="name">tells it from others of the window</param>
    protected void drawSearch(Gui gui, Rect rect, ref string searchPattern, string name = "")
    {
        using var row = gui.Row(gui.Skin.Box);
        gui.Label("搜索:", LabelStyleNomal, 2 * entFontSize + 4, entFontSize + 4);
        if (gui.TextField(SearchField + name, ref searchPattern, InputStyle, height: entFontSize + 4))
            Preferences.SetString(SearchKey(name), searchPattern);
    }

    protected string ReadSearch(string name = "") => Preferences.GetString(SearchKey(name));

    protected static void DrawLine(Gui gui, float w, int hPixels)
    {
        gui.Space(hPixels);
        gui.Fill(gui.Next(w, hPixels), LineColor);
        gui.Space(hPixels);
    }

    protected Color Text(float r, float g, float b) => new(r, g, b, labelTransparency);

    string SearchKey(string name) => "searchPattern" + GetType().Name + name;

    void TellFocus(string field)
    {
        if (field == curFocusInputTextName)
            return;
        var (had, has) = (curFocusInputTextName != "", field != "");
        curFocusInputTextName = field;
        if (had != has)
            OnTextInputFocusStateChange(has);
    }

    /// <summary>Four presses one right after the other close the window.</summary>
    bool IsClosedBy(Vector2 press)
    {
        if (!viewRect.Contains(press))
        {
            (downWinTimeFlag, quikClickCount) = (0, 0);
            return false;
        }
        var now = Time.RealtimeSinceStartupDouble;
        quikClickCount = now - downWinTimeFlag < PressesInARow ? quikClickCount + 1 : 0;
        downWinTimeFlag = now;
        return quikClickCount >= PressesToClose;
    }

    bool IsMouseInWindow() => e is { } last && (inDragState || InResizing
        || new Rect(viewRect.X - Margin, viewRect.Y - Margin, viewRect.Width + 2 * Margin, viewRect.Height + 2 * Margin).Contains(last.Pointer));

    Rect? ReadPlace()
    {
        var parts = Preferences.GetString(PlaceKey).Split(',');
        Span<float> numbers = stackalloc float[4];
        for (var i = 0; i < numbers.Length; i++)
            if (i >= parts.Length || !float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]) || !float.IsFinite(numbers[i]))
                return null;
        return new Rect(numbers[0], numbers[1], numbers[2], numbers[3]);
    }

    void OnViewRectChange() => Preferences.SetString(PlaceKey, string.Create(CultureInfo.InvariantCulture, $"{viewRect.X},{viewRect.Y},{viewRect.Width},{viewRect.Height}"));
}
