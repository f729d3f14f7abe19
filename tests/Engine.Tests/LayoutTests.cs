/*
 * Builds small trees of layout groups and children under a canvas, steps the headless engine once
 * so that layout runs, and compares the resulting positions and sizes as text. Group makes the
 * tree, each test then sets the group's options, and only the step after that applies them. Rects
 * are placed by their middle here and y grows upwards, so the helpers and assertions convert to
 * left and top edges before comparing.
 */
using VeltEngine;
using VeltEngine.UI;

namespace Engine.Tests;

public class LayoutTests
{
    readonly Scenode canvas;

    /// <summary>
    /// xUnit makes a new instance for each test case, so each case gets a canvas of its own.
    /// </summary>
    public LayoutTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        canvas = new Scenode("canvas", typeof(Canvas));
    }

    /// <summary>
    /// Makes a group of the given size with one child per tuple. Each child prefers a height of 10,
    /// which the column test counts on; without tuples the group starts empty.
    /// </summary>
    T Group<T>(float w, float h, params (float Min, float Preferred, float Flexible)[] children) where T : LayoutGroup
    {
        var node = new Scenode("group", typeof(RectTransform));
        node.Transform.SetParent(canvas.Transform, false);
        ((RectTransform)node.Transform).SizeDelta = new Vector2(w, h);
        var group = node.AddComponent<T>();
        foreach (var (min, preferred, flexible) in children)
        {
            var child = new Scenode("child", typeof(LayoutElement));
            child.Transform.SetParent(node.Transform, false);
            var element = child.GetComponent<LayoutElement>()!;
            (element.minWidth, element.preferredWidth, element.flexibleWidth, element.preferredHeight) = (min, preferred, flexible, 10);
        }
        return group;
    }

    /// <summary>Left edge and width of each child.</summary>
    static string Widths(LayoutGroup group) => string.Join(" ", group.Transform.Select(child => (RectTransform)child)
        .Select(rect => FormattableString.Invariant($"{rect.AnchoredPosition.X + rect.Rect.X:0.#}+{rect.Rect.Width:0.#}")));

    /// <summary>
    /// Worked cases: at width 50 the children share 45 after spacing, half way from 30 to 60, so
    /// they get 15 and 30. At 105 there are 40 to spare: weights 1 and 3 add 10 and 30, forced
    /// expansion adds 20 to each, and without either the alignment moves the row by 20 or 40. At 20
    /// the row simply runs over.
    /// </summary>
    [Theory]   // preferred sizes 20 and 40, minimum 10 and 20, spacing 5
    [InlineData(65, 0, 0, false, TextAnchor.UpperLeft, "0+20 25+40")]
    [InlineData(50, 0, 0, false, TextAnchor.UpperLeft, "0+15 20+30")]       // half way between minimum and preferred
    [InlineData(20, 0, 0, false, TextAnchor.UpperLeft, "0+10 15+20")]       // never below the minimum
    [InlineData(105, 0, 0, false, TextAnchor.UpperCenter, "20+20 45+40")]
    [InlineData(105, 0, 0, false, TextAnchor.LowerRight, "40+20 65+40")]
    [InlineData(105, 1, 3, false, TextAnchor.UpperLeft, "0+30 35+70")]      // what is left goes by weight
    [InlineData(105, 0, 0, true, TextAnchor.UpperLeft, "0+40 45+60")]
    public void Rows_share_their_room(float width, float first, float second, bool expand, TextAnchor alignment, string expected)
    {
        var group = Group<HorizontalLayoutGroup>(width, 50, (10, 20, first), (20, 40, second));
        (group.Spacing, group.ChildForceExpandWidth, group.ChildAlignment) = (5, expand, alignment);
        EngineHost.Step(0.02f);
        Assert.Equal(expected, Widths(group));
    }

    [Fact]
    public void Columns_stand_from_the_top_and_follow_their_children()
    {
        var group = Group<VerticalLayoutGroup>(100, 100, (0, 30, 0), (0, 30, 0), (0, 30, 0));
        (group.ChildForceExpandHeight, group.ChildForceExpandWidth, group.Padding) = (false, false, new RectOffset { Top = 7, Left = 3 });
        // Turns the middle of a child into the distance of its top edge from the group's top: the
        // sign is flipped and half of the height of 10 taken off.
        string Tops() => string.Join(" ", group.Transform.Where(child => child.Scenode.ActiveSelf).Select(child => -((RectTransform)child).AnchoredPosition.Y - 5));
        EngineHost.Step(0.02f);
        Assert.Equal("7 17 27", Tops());
        Assert.Equal("3+30 3+30 3+30", Widths(group));
        // An inactive child takes no room, so the other two move up to 7 and 17.
        group.Transform.GetChild(0).Scenode.SetActive(false);
        EngineHost.Step(0.02f);
        Assert.Equal("7 17", Tops());
        // An ignored child keeps the place it had, 7, while the last one moves up to the same 7.
        group.Transform.GetChild(1).GetComponent<LayoutElement>()!.IgnoreLayout = true;
        EngineHost.Step(0.02f);
        Assert.Equal("7 7", Tops());
        // Top padding of 7 plus the one child that still counts, 10 high.
        Assert.Equal(17, LayoutUtility.GetPreferredSize((RectTransform)group.Transform, Axis.Vertical));
    }

    /// <summary>
    /// Three columns fit exactly, as 3 * 30 + 2 * 5 = 100. From the lower right corner the first
    /// cell is at 70,25 and the short second row lies on top, while the block of cells itself stays
    /// at the top of the group.
    /// </summary>
    [Theory]   // five cells of 30 x 20, spacing 5, in 100 x 100
    [InlineData(Constraint.Flexible, 0, Corner.UpperLeft, Axis.Horizontal, "0,0 35,0 70,0 0,25 35,25")]
    [InlineData(Constraint.FixedColumnCount, 2, Corner.UpperLeft, Axis.Horizontal, "0,0 35,0 0,25 35,25 0,50")]
    [InlineData(Constraint.FixedRowCount, 2, Corner.UpperLeft, Axis.Vertical, "0,0 0,25 35,0 35,25 70,0")]
    [InlineData(Constraint.Flexible, 0, Corner.LowerRight, Axis.Horizontal, "70,25 35,25 0,25 70,0 35,0")]
    public void Grids_fill_from_their_corner(Constraint constraint, int count, Corner corner, Axis axis, string expected)
    {
        // The five children have no width of their own; CellSize alone decides their size.
        var group = Group<GridLayoutGroup>(100, 100, new (float, float, float)[5]);
        (group.CellSize, group.Spacing, group.Constraint, group.StartCorner, group.StartAxis) = (new Vector2(30, 20), new Vector2(5, 5), constraint, corner, axis);
        group.ConstraintCount = count;
        EngineHost.Step(0.02f);
        // Half a cell, 15 and 10, leads from the middle of a cell to its upper left corner.
        Assert.Equal(expected, string.Join(" ", group.Transform.Select(child => ((RectTransform)child).AnchoredPosition).Select(p => $"{p.X - 15},{-p.Y - 10}")));
    }

    [Fact]
    public void Groups_in_groups_settle_in_one_frame()
    {
        var outer = Group<HorizontalLayoutGroup>(200, 50);
        // The inner group starts with no size and must get its 50 from its children, 20 + 30, by
        // way of the outer group.
        var inner = Group<HorizontalLayoutGroup>(0, 0, (0, 20, 0), (0, 30, 0));
        inner.Transform.SetParent(outer.Transform, false);
        (outer.ChildForceExpandWidth, inner.ChildForceExpandWidth) = (false, false);
        EngineHost.Step(0.02f);
        // The inner children are measured from the middle of their group, so a width of 50 starts
        // at -25. They are right only if the inner group is laid out after the outer one has sized
        // it, within the same step.
        Assert.Equal(("0+50", "-25+20 -5+30"), (Widths(outer), string.Join(" ", inner.Transform.Select(child => (RectTransform)child)
            .Select(rect => $"{rect.LocalPosition.X + rect.Rect.X}+{rect.Rect.Width}"))));
    }
}
