/*
 * Opens, fills, places and closes the list of a dropdown. Show copies the template, Fill puts one
 * line per option into the copy, KeepInside flips it where it would leave the root at the bottom,
 * and CreateBlocker lays a clear button beneath it. Choosing a line sets Value and then hides the
 * list. The fields list and blocker are set by Show and cleared by Close; a living list is what
 * counts as open.
 */
namespace VeltEngine.UI;

public abstract partial class DropdownBase<TText>
{
    const string ListName = "Dropdown List", LayoutName = "layout";
    /// <summary>In front of everything but what marks clicks.</summary>
    const int ListOrder = 30000;

    Scenode? list, blocker;

    public bool IsOpen => list;

    /// <summary>Its children are the options of the open list, in order.</summary>
    protected RectTransform? Lines => list ? LinesOf(list!.Transform) : null;

    public virtual void Show()
    {
        if (!IsActive() || !IsInteractable() || list || !template_)
            return;
        // Looked up in the template, not in the copy: Fill destroys the copy's lines and still
        // needs one to clone.
        if (LinesOf(template_!) is not { ChildCount: > 0 } lines)
        {
            EngineConsole.LogError($"{Name}: the template needs a line, in what it scrolls or in a child \"{LayoutName}\".", this);
            return;
        }
        var opened = (RectTransform)Instantiate(template_!.Scenode, Transform).Transform;
        list = opened.Scenode;
        list.Name = ListName;
        // Awake switches the template off, so its copy has to be switched on.
        list.SetActive(true);
        var canvas = list.GetComponent<Canvas>() ?? list.AddComponent<Canvas>();
        (canvas.OverrideSorting, canvas.SortingOrder) = (true, ListOrder);
        // UIRaycast skips graphics whose canvas has no raycaster, so without one the lines would
        // get no clicks.
        if (!list.GetComponent<GraphicRaycaster>())
            list.AddComponent<GraphicRaycaster>();
        // Comes before KeepInside, which needs the final height.
        Fill(opened, lines.GetChild(0));
        if (canvas.Root is { } root)
        {
            KeepInside(opened, (RectTransform)root.Transform);
            blocker = CreateBlocker(root);
        }
    }

    /// <summary>
    /// Overrides run for a chosen line, a cancel and a click on the blocker, but not on switching
    /// off, which calls Close directly.
    /// </summary>
    public virtual void Hide() => Close();

    /// <summary>Covers everything below the list, so that a click beside it closes it.</summary>
    protected virtual Scenode CreateBlocker(Canvas root)
    {
        var made = new Scenode("Blocker", typeof(RectTransform)) { Layer = root.Scenode.Layer };
        var rect = (RectTransform)made.Transform;
        rect.SetParent(root.Transform, false);
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) = (Vector2.Zero, Vector2.One, default);
        // One below the list, 30000 - 1 = 29999; list must therefore be set before this is called.
        var canvas = made.AddComponent<Canvas>();
        (canvas.OverrideSorting, canvas.SortingOrder) = (true, list!.GetComponent<Canvas>()!.SortingOrder - 1);
        made.AddComponent<GraphicRaycaster>();
        made.AddComponent<Image>().color = Color.Clear;
        made.AddComponent<Button>().OnClick.AddListener(Hide);
        return made;
    }

    /// <summary>
    /// Close forgets the list right after this call, so an override that delays the destruction has
    /// to keep hold of the object itself.
    /// </summary>
    protected virtual void DestroyList(Scenode list) => Destroy(list);

    void Close()
    {
        if (list)
            DestroyList(list!);
        if (blocker)
            Destroy(blocker!);
        list = blocker = null;
    }

    static RectTransform? LinesOf(Transform list) => list.GetComponent<ScrollRect>() is { } scroll ? scroll.Content : (RectTransform?)list.Find(LayoutName);

    void Fill(RectTransform opened, Transform line)
    {
        var layout = LinesOf(opened)!;
        // The loop ends only if ChildCount falls at once, hence the immediate destruction.
        while (layout.ChildCount > 0)
            DestroyImmediate(layout.GetChild(0).Scenode);
        if (!LayoutRebuilder.Has<ILayoutGroup>(layout))
            layout.Scenode.AddComponent<VerticalLayoutGroup>();
        for (var i = 0; i < options_.Count; i++)
        {
            // A copy for each pass. Captured directly, i would be 3 in every line of three
            // options, and Set would clamp that to 2.
            var option = i;
            var item = Instantiate(line.Scenode, layout);
            item.Name = $"Item {i}: {options_[i].Text}";
            item.SetActive(true);
            if (itemText_ && Counterpart(itemText_!.Transform, line, item.Transform)?.GetComponent<TText>() is { } text)
                text.text = options_[i].Text;
            item.GetComponent<Toggle>()?.SetIsOnWithoutNotify(i == value_);
            item.AddComponent<DropdownItem>().Chosen = () =>
            {
                // Listeners of OnValueChanged run while the list is still open. Choosing the
                // current option notifies nobody but still closes the list.
                Value = option;
                Hide();
            };
        }
        LayoutRebuilder.ForceRebuild(layout);
        var height = LayoutUtility.GetPreferredSize(layout, Axis.Vertical);
        var scroll = opened.GetComponent<ScrollRect>();
        if (scroll)
            layout.SetSizeWithCurrentAnchors(Axis.Vertical, height);
        var view = scroll ? scroll!.Viewport ?? opened : layout;
        // Without scrolling, a layout whose vertical anchors coincide does not stretch with the
        // list, so the list keeps its size.
        if (!scroll && view.AnchorMax.Y <= view.AnchorMin.Y)
            return;
        // What shows the lines grows with the list: no longer than they are.
        var needed = height + opened.Rect.Height - view.Rect.Height;
        // With a list of 200, a view of 180 and lines of 90, needed is 90 + 200 - 180 = 110, and
        // the list shrinks to that. It is never made taller than the template; longer content
        // scrolls to the chosen option instead: option 3 of 7 gives 1 - 3 / 6 = 0.5. The Max
        // avoids dividing by zero for a single option.
        if (needed < opened.Rect.Height)
            opened.SetSizeWithCurrentAnchors(Axis.Vertical, needed);
        else if (scroll)
            scroll!.VerticalNormalizedPosition = 1 - value_ / MathF.Max(options_.Count - 1, 1);
    }

    /// <summary>The object of a copy that stands where another stands in the original.</summary>
    static Transform? Counterpart(Transform wanted, Transform original, Transform copy)
    {
        // Climbs from wanted to original, then descends the copy by the same sibling indices, so
        // both must have the same children in the same order. Null if wanted is not below
        // original.
        if (ReferenceEquals(wanted, original))
            return copy;
        return wanted.Parent is { } parent && Counterpart(parent, original, copy) is { } above ? above.GetChild(wanted.SiblingIndex) : null;
    }

    /// <summary>A list that would leave the screen at the bottom opens upwards.</summary>
    static void KeepInside(RectTransform opened, RectTransform root)
    {
        var corners = new Vector3[4];
        opened.GetWorldCorners(corners);
        if (root.InverseTransformPoint(corners[0]).Y >= root.Rect.Y)
            return;
        // Mirrors the list vertically: anchors at 0, pivot 1 and offset 2 become anchors at 1,
        // pivot 0 and offset -2. Min and max change places so that min stays the lower one.
        var (min, max) = (opened.AnchorMin, opened.AnchorMax);
        (opened.AnchorMin, opened.AnchorMax) = (new Vector2(min.X, 1 - max.Y), new Vector2(max.X, 1 - min.Y));
        opened.Pivot = new Vector2(opened.Pivot.X, 1 - opened.Pivot.Y);
        opened.AnchoredPosition = new Vector2(opened.AnchoredPosition.X, -opened.AnchoredPosition.Y);
    }
}
