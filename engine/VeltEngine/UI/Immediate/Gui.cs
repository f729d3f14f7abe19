using System.Runtime.InteropServices;

namespace VeltEngine.UI.Immediate;

/// <summary>
/// What windows call to show controls and hear of input. Places are pixels from the top left of the area that is open;
/// controls without a place of their own stand below each other, and in a row side by side.
/// </summary>
public sealed partial class Gui
{
    /// <summary>Where the pointer is while it is locked, or in front of another window.</summary>
    public static readonly Vector2 Nowhere = new(-1e6f, -1e6f);

    /// <summary>An open area, row or box.</summary>
    struct Group
    {
        /// <summary>Of the area's corner on the screen.</summary>
        public Vector2 Origin;
        /// <summary>On the screen.</summary>
        public Rect Clip;
        public Rect Inside;
        public Vector2 Next, End;
        public float Padding;
        public bool IsRow, IsArea;
        /// <summary>The background's first vertex, since its size is known at the end.</summary>
        public int Background;
    }

    readonly List<Group> groups = [];
    readonly List<(GuiBehaviour Owner, Rect Place)> covers = [];
    GuiBehaviour? owner;

    public GuiSkin Skin { get; } = new();
    public GuiEvent Event { get; private set; }
    public bool IsPainting => Event.Kind == GuiEventKind.Paint;
    public static Vector2 ScreenSize => new(Screen.Width, Screen.Height);

    /// <summary>In the open area.</summary>
    public Vector2 Pointer => Event.Pointer - Top.Origin;

    /// <summary>Nothing else reacts to the event.</summary>
    public void Use() => Event = Event with { Kind = GuiEventKind.Used };

    ref Group Top => ref CollectionsMarshal.AsSpan(groups)[^1];

    internal void BeginPainting(UIMesh target, List<GuiBehaviour> drawers)
    {
        mesh = target;
        covers.Clear();
    }

    internal void Begin(GuiBehaviour drawer, in GuiEvent e)
    {
        (owner, Event) = (drawer, e);
        groups.Clear();
        var screen = new Rect(0, 0, Screen.Width, Screen.Height);
        groups.Add(new Group { Clip = screen, Inside = screen, Background = -1, IsArea = true });
    }

    internal void Forget(GuiBehaviour drawer)
    {
        if (ReferenceEquals(focus.Owner, drawer))
            LeaveField();
        covers.RemoveAll(cover => ReferenceEquals(cover.Owner, drawer));
    }

    /// <summary>Whose window shows at a place on the screen.</summary>
    internal GuiBehaviour? OwnerAt(Vector2 screen)
    {
        for (var i = covers.Count - 1; i >= 0; i--)
            if (covers[i].Place.Contains(screen))
                return covers[i].Owner;
        return null;
    }

    /// <summary>A rectangle with places of its own, which cuts off what stands out of it. Dispose what is returned at its end.</summary>
    public Scope Area(Rect place, GuiStyle? style = null)
    {
        var onScreen = OnScreen(place);
        if (IsPainting && groups.Count == 1 && style is { Background.A: > 0 })
            covers.Add((owner!, onScreen));
        Paint(place, style, isHovered: false);
        var padding = style?.Padding ?? 0;
        return Open(new Group
        {
            Origin = onScreen.Position, Clip = Intersect(Top.Clip, onScreen), Background = -1, IsArea = true,
            Inside = new Rect(padding, padding, place.Width - 2 * padding, place.Height - 2 * padding),
        });
    }

    public Scope Row(GuiStyle? style = null) => OpenBox(style, isRow: true);

    /// <summary>What is inside stands on one background.</summary>
    public Scope Box(GuiStyle? style = null) => OpenBox(style ?? Skin.Box, isRow: false);

    /// <summary>Room for a control. Without a width it takes what is left, without a height that of a line.</summary>
    public Rect Next(float width = 0, float height = 0)
    {
        ref var group = ref Top;
        if (width <= 0)
            width = Math.Max(0, group.Inside.X + group.Inside.Width - group.Next.X);
        if (height <= 0)
            height = LineHeight(Skin.Label.FontSize);
        var place = new Rect(group.Next.X, group.Next.Y, width, height);
        Advance(ref group, new Vector2(width, height));
        return place;
    }

    public void Space(float pixels)
    {
        ref var group = ref Top;
        group.Next += group.IsRow ? new Vector2(pixels, 0) : new Vector2(0, pixels);
    }

    /// <summary>What is left of the open area below or right of the last control.</summary>
    public Vector2 Room => Top.Inside.Max - Top.Next;

    void Advance(ref Group group, Vector2 size)
    {
        group.End = Most(group.End, group.Next + size);
        group.Next += group.IsRow ? new Vector2(size.X + Skin.Spacing, 0) : new Vector2(0, size.Y + Skin.Spacing);
    }

    Scope OpenBox(GuiStyle? style, bool isRow)
    {
        var padding = style?.Padding ?? 0;
        var (outer, room) = (Top, Room);
        return Open(new Group
        {
            Origin = outer.Origin, Clip = outer.Clip, IsRow = isRow, Padding = padding, Background = Reserve(style),
            Inside = new Rect(outer.Next.X + padding, outer.Next.Y + padding, room.X - 2 * padding, room.Y - 2 * padding),
        });
    }

    Scope Open(Group group)
    {
        group.Next = group.End = group.Inside.Position;
        groups.Add(group);
        return new Scope(this, groups.Count);
    }

    void Close(int depth)
    {
        // An error inside may have left others open.
        groups.RemoveRange(depth, groups.Count - depth);
        var closed = Top;
        groups.RemoveAt(depth - 1);
        if (closed.IsArea)
            return;
        var start = closed.Inside.Position - new Vector2(closed.Padding, closed.Padding);
        var size = closed.End + new Vector2(closed.Padding, closed.Padding) - start;
        if (!closed.IsRow)
            size.X = Math.Max(size.X, closed.Inside.Width + 2 * closed.Padding);
        if (closed.Background >= 0)
            FillReserved(closed.Background, new Rect(start.X, start.Y, size.X, size.Y));
        Advance(ref Top, size);
    }

    Rect OnScreen(Rect place) => new(place.X + Top.Origin.X, place.Y + Top.Origin.Y, place.Width, place.Height);

    static Rect Intersect(Rect a, Rect b)
    {
        var (min, max) = (Most(a.Min, b.Min), Least(a.Max, b.Max));
        return new Rect(min.X, min.Y, Math.Max(0, max.X - min.X), Math.Max(0, max.Y - min.Y));
    }

    static Vector2 Least(Vector2 a, Vector2 b) => new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y));
    static Vector2 Most(Vector2 a, Vector2 b) => new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y));

    /// <summary>Ends what it was returned for.</summary>
    public readonly ref struct Scope
    {
        readonly Gui gui;
        readonly int depth;

        internal Scope(Gui gui, int depth) => (this.gui, this.depth) = (gui, depth);

        public void Dispose() => gui.Close(depth);
    }
}
