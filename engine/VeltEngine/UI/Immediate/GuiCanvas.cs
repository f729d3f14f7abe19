/*
 * Runs the windows drawn by code, on a single canvas made when the first one is added. Update
 * turns the frame's input into GuiEvents and sends each to the windows from front to back;
 * LateUpdate then asks for a new mesh, and OnPopulateMesh runs them from back to front to paint.
 * Painting also records which places the windows cover, and both Send and the raycast filter use
 * that record until the next painting.
 */
namespace VeltEngine.UI.Immediate;

/// <summary>The canvas above all others on which everything shows that is drawn by code: one mesh, made anew each frame.</summary>
[ExecutionOrder(-950)]
internal sealed class GuiCanvas : Graphic, IRaycastFilter
{
    const int SortingOrder = 32000;

    /// <summary>
    /// From back to front: the last is painted last and hears events first.
    /// </summary>
    static readonly List<GuiBehaviour> drawers = [];
    static GuiCanvas? current;

    readonly Gui gui = new();
    /// <summary>
    /// From the top left of the screen; events that carry no place of their own use it.
    /// </summary>
    Vector2 pointer;
    int held;

    public override Material material => gui.Font.Material;
    public override Texture? mainTexture => Sdft.SdfAtlas.Texture;

    public static void Add(GuiBehaviour drawer)
    {
        drawers.Add(drawer);
        if (!current)
            current = Make();
        // Remove hides the canvas with the last window, so it may have to be shown again.
        current!.Scenode.SetActive(true);
    }

    public static void Remove(GuiBehaviour drawer)
    {
        drawers.Remove(drawer);
        if (!current)
            return;
        // Otherwise the window would keep the keys and its covered places after it is gone.
        current!.gui.Forget(drawer);
        if (drawers.Count == 0)
            current.Scenode.SetActive(false);
    }

    static GuiCanvas Make()
    {
        var root = new Scenode("Windows drawn by code", typeof(Canvas), typeof(GraphicRaycaster));
        root.GetComponent<Canvas>()!.SortingOrder = SortingOrder;
        DontDestroyOnLoad(root);
        return root.AddComponent<GuiCanvas>();
    }

    /// <summary>Windows keep hits from what lies below them.</summary>
    public bool IsRaycastLocationValid(Vector2 screen, Camera? cam) => gui.OwnerAt(FromTop(screen)) is not null;

    protected override void OnEnable()
    {
        // Glyphs in the mesh point into the atlas, so mesh and material are renewed with it.
        Sdft.SdfAtlas.Changed += SetAllDirty;
        FollowPointer();
    }

    protected override void OnDisable() => Sdft.SdfAtlas.Changed -= SetAllDirty;

    protected override void Update()
    {
        for (var i = 0; i < Input.Events.Count; i++)
            if (Read(Input.Events[i], i) is { } e)
                Send(e);
        // Catches a lock or release of the pointer that came without a move.
        FollowPointer();
    }

    /// <summary>A locked pointer has no place on the screen.</summary>
    void FollowPointer() => pointer = Cursor.LockState == CursorLock.Locked ? Gui.Nowhere : FromTop(Input.MousePosition);

    /// <summary>
    /// Windows may show something else each frame without saying so.
    /// </summary>
    protected override void LateUpdate() => SetVerticesDirty();

    GuiEvent? Read(in InputEvent e, int place)
    {
        switch (e.Kind)
        {
            case InputKind.MouseMove when e.Code == 0 && Cursor.LockState != CursorLock.Locked:
                var (from, to) = (pointer, FromTop(new Vector2(e.X, e.Y)));
                pointer = to;
                // Coming from Nowhere there is no real way travelled, and the difference would be
                // about a million pixels.
                return new GuiEvent(held > 0 ? GuiEventKind.MouseDrag : GuiEventKind.MouseMove, to, from == Gui.Nowhere ? default : to - from);
            case InputKind.MouseDown:
                held += e.Code == 0 ? 1 : 0;
                return new GuiEvent(GuiEventKind.MouseDown, pointer, default, e.Code);
            case InputKind.MouseUp:
                held = e.Code == 0 ? 0 : held;
                return new GuiEvent(GuiEventKind.MouseUp, pointer, default, e.Code);
            case InputKind.FocusLost:
                held = 0;
                // The release may never arrive once the focus is gone, so one is made up, away
                // from every control, to end drags.
                return new GuiEvent(GuiEventKind.MouseUp, Gui.Nowhere);
            case InputKind.Wheel: return new GuiEvent(GuiEventKind.Wheel, pointer, new Vector2(e.X, e.Y));
            case InputKind.KeyDown: return new GuiEvent(GuiEventKind.Key, pointer, default, e.Code, Place: place);
            case InputKind.Text: return new GuiEvent(GuiEventKind.Text, pointer, Text: e.Text);
            case InputKind.Composition: return new GuiEvent(GuiEventKind.Composition, pointer, Text: e.Text);
            default: return null;
        }
    }

    /// <summary>A window that is pressed comes to the front, and those below it hear nothing.</summary>
    void Send(in GuiEvent e)
    {
        if (e.Kind == GuiEventKind.MouseDown)
        {
            gui.LeaveField();
            // Removed and added again, the window becomes the last and so the front one. A cover
            // whose window is no longer listed changes nothing.
            if (gui.OwnerAt(e.Pointer) is { } pressed && drawers.Remove(pressed))
                drawers.Add(pressed);
        }
        for (var i = drawers.Count - 1; i >= 0; i--)
            if (i < drawers.Count)
                Run(drawers[i], e.Kind is GuiEventKind.MouseDown or GuiEventKind.Wheel && gui.OwnerAt(e.Pointer) is { } over && over != drawers[i] ? e with { Pointer = Gui.Nowhere } : e);
    }

    protected override void OnPopulateMesh(UIMesh m)
    {
        gui.BeginPainting(m, drawers);
        for (var i = 0; i < drawers.Count; i++)
            Run(drawers[i], new GuiEvent(GuiEventKind.Paint, pointer));
    }

    void Run(GuiBehaviour drawer, in GuiEvent e)
    {
        // Starts with fresh groups, so what a failed window left open doesn't reach the next one.
        gui.Begin(drawer, e);
        try
        {
            drawer.OnGui(gui);
        }
        catch (Exception failure)
        {
            EngineConsole.LogException(failure, drawer);
        }
    }

    /// <summary>
    /// Input counts upwards from the bottom: on a screen 1080 high, 1000 becomes 80.
    /// </summary>
    static Vector2 FromTop(Vector2 screen) => new(screen.X, Screen.Height - screen.Y);
}
