/*
 * Checks where row, column and grid groups put their children, on the headless canvas that UiStage
 * sets up. The tests build groups with Add, let EngineHost.Step run the layout, and have Along
 * turn the children into a string of offsets and sizes to compare with the expected one. The last
 * test keeps one nested pair of groups and changes it step by step, so its later expectations
 * depend on the changes before them.
 */
using VeltEngine;
using VeltEngine.UI;

namespace Engine.Tests;

public class UiLayoutTests : UiStage
{
    /// <summary>Left edge and width of each child, from the group's left; or top edge and height, from its top.</summary>
    static string Along(Component group, Axis axis)
    {
        var area = ((RectTransform)group.Transform).Rect;
        return string.Join(" ", group.Transform.Where(child => child.Scenode.ActiveSelf).Cast<RectTransform>().Select(child =>
        {
            // The position counts from the group's pivot and the rectangle from the child's own,
            // so both are added before the group's edge is taken off. In a group 200 wide with its
            // pivot in the middle, a child of 40 at -75 gives -75 - 20 + 100 = 5. Y points up, so
            // the vertical offset is measured down from the top edge.
            var at = child.LocalPosition;
            var r = child.Rect;
            return axis == Axis.Horizontal ? $"{at.X + r.X - area.X:0.#}+{r.Width:0.#}" : $"{area.Y + area.Height - (at.Y + r.Y + r.Height):0.#}+{r.Height:0.#}";
        }));
    }

    /// <summary>
    /// Of 200, padding and two gaps leave 160. The children prefer 120, so 40 is spare: alignment
    /// shifts the row by half or all of it, expansion makes each 160 / 3 = 53.3, and a flexible
    /// last child takes it whole. Of 130, 90 is left, halfway between 60 at least and 120
    /// preferred, hence 30 each. Of 50, only 10 is left, so the row overflows.
    /// </summary>
    [Theory]   // three children of 40 preferred, 20 at least, the last one flexible in some; padding 5 left and 15 right, spacing 10
    [InlineData(200, TextAnchor.UpperLeft, true, false, 0, "5+40 55+40 105+40")]
    [InlineData(200, TextAnchor.MiddleCenter, true, false, 0, "25+40 75+40 125+40")]
    [InlineData(200, TextAnchor.LowerRight, true, false, 0, "45+40 95+40 145+40")]
    [InlineData(200, TextAnchor.UpperLeft, true, true, 0, "5+53.3 68.3+53.3 131.7+53.3")]
    [InlineData(200, TextAnchor.UpperLeft, true, false, 1, "5+40 55+40 105+80")]
    [InlineData(130, TextAnchor.UpperLeft, true, false, 0, "5+30 45+30 85+30")]        // half of what they would like
    [InlineData(50, TextAnchor.UpperLeft, true, false, 0, "5+20 35+20 65+20")]         // never below the least
    [InlineData(200, TextAnchor.UpperCenter, false, false, 0, "10+50 70+50 130+50")]   // their own size stays
    public void Rows_share_the_room(float width, TextAnchor alignment, bool controls, bool expands, float lastFlexible, string expected)
    {
        foreach (var axis in new[] { Axis.Horizontal, Axis.Vertical })
        {
            // One expected string serves both axes, because the column swaps width with height,
            // left with top and right with bottom.
            LinearLayoutGroup group = axis == Axis.Horizontal ? Add<HorizontalLayoutGroup>(canvas, "row", w: width, h: 100) : Add<VerticalLayoutGroup>(canvas, "column", w: 100, h: width);
            // A column aligns along its height: turn the anchor about the diagonal.
            group.ChildAlignment = axis == Axis.Horizontal ? alignment : (TextAnchor)((int)alignment % 3 * 3 + (int)alignment / 3);
            group.Padding = axis == Axis.Horizontal ? new RectOffset { Left = 5, Right = 15 } : new RectOffset { Top = 5, Bottom = 15 };
            (group.Spacing, group.ChildControlWidth, group.ChildControlHeight) = (10, controls, controls);
            (group.ChildForceExpandWidth, group.ChildForceExpandHeight) = (expands, expands);
            for (var i = 0; i < 3; i++)
            {
                // The 50 x 50 counts only in the row where the group does not control sizes.
                var child = Add<LayoutElement>(group.Scenode, $"{i}", w: 50, h: 50);
                (child.minWidth, child.preferredWidth, child.minHeight, child.preferredHeight) = (20, 40, 20, 40);
                child.flexibleWidth = child.flexibleHeight = i == 2 ? lastFlexible : 0;
            }
            EngineHost.Step(0.02f);
            Assert.Equal(expected, Along(group, axis));
        }
    }

    /// <summary>
    /// Three cells with their gaps take 140 of the 150 across and 80 of the 100 down, so a flexible
    /// grid fits three to a line either way. The start corner turns the filling order round, but
    /// the block of cells stays at the upper left.
    /// </summary>
    [Theory]   // five cells of 40 x 20 with a gap of 10, in 150 x 100
    [InlineData(Constraint.Flexible, 0, Corner.UpperLeft, Axis.Horizontal, "0,0 50,0 100,0 0,30 50,30")]
    [InlineData(Constraint.FixedColumnCount, 2, Corner.UpperLeft, Axis.Horizontal, "0,0 50,0 0,30 50,30 0,60")]
    [InlineData(Constraint.FixedColumnCount, 2, Corner.LowerRight, Axis.Horizontal, "50,60 0,60 50,30 0,30 50,0")]
    [InlineData(Constraint.FixedRowCount, 2, Corner.UpperLeft, Axis.Vertical, "0,0 0,30 50,0 50,30 100,0")]
    [InlineData(Constraint.Flexible, 0, Corner.UpperRight, Axis.Vertical, "50,0 50,30 50,60 0,0 0,30")]
    public void Grids_fill_line_by_line(Constraint constraint, int count, Corner corner, Axis axis, string expected)
    {
        var grid = Add<GridLayoutGroup>(canvas, "grid", w: 150, h: 100);
        (grid.CellSize, grid.Spacing, grid.Constraint, grid.ConstraintCount, grid.StartCorner, grid.StartAxis) = (new Vector2(40, 20), new Vector2(10, 10), constraint, count, corner, axis);
        for (var i = 0; i < 5; i++)
            Add<RectTransform>(grid.Scenode, $"{i}");
        EngineHost.Step(0.02f);
        // Along gives offset+size per axis; the parts before the plus signs are paired into the
        // top left corner of each cell.
        var places = Along(grid, Axis.Horizontal).Split(' ').Zip(Along(grid, Axis.Vertical).Split(' '), (x, y) => $"{x.Split('+')[0]},{y.Split('+')[0]}");
        Assert.Equal(expected, string.Join(" ", places));
    }

    [Fact]
    public void A_group_follows_its_children()
    {
        var outer = Add<VerticalLayoutGroup>(canvas, "outer", w: 100, h: 200);
        (outer.ChildControlHeight, outer.ChildControlWidth) = (true, true);
        // The inner group leaves its children's heights alone and asks for their sum, 10 + 20 + 30
        // = 60, which the outer one gives it in place of the 50 from Add.
        var inner = Add<VerticalLayoutGroup>(outer.Scenode, "inner");
        var (a, b, c) = (Add<LayoutElement>(inner.Scenode, "a", h: 10), Add<LayoutElement>(inner.Scenode, "b", h: 20), Add<LayoutElement>(inner.Scenode, "c", h: 30));
        Add<RectTransform>(outer.Scenode, "last", h: 5).Scenode.AddComponent<LayoutElement>().preferredHeight = 5;
        string Now()
        {
            EngineHost.Step(0.02f);
            return $"{Along(inner, Axis.Vertical)} | {Along(outer, Axis.Vertical)}";
        }
        Assert.Equal("0+10 10+20 30+30 | 0+60 60+5", Now());
        b.Scenode.SetActive(false);
        Assert.Equal("0+10 10+30 | 0+40 40+5", Now());
        b.Scenode.SetActive(true);
        // An ignored child is still active, so Along lists it first, wherever it happens to be.
        // That is why only the end of the string is compared.
        a.IgnoreLayout = true;
        Assert.EndsWith("0+20 20+30 | 0+50 50+5", Now());
        a.IgnoreLayout = false;
        c.Transform.SetAsFirstSibling();
        Assert.Equal("0+30 30+10 40+20 | 0+60 60+5", Now());
        VeltObject.Destroy(c.Scenode);
        // A frame passes before the result is read, so that the destroyed child is gone and the
        // groups have closed up.
        Now();
        Assert.Equal("0+10 10+20 | 0+30 30+5", Now());
        a.Transform.SetParent(canvas.Transform);
        Assert.Equal("0+20 | 0+20 20+5", Now());

        // Lists ask in the middle of a frame.
        inner.Spacing = 7;
        a.Transform.SetParent(inner.Transform);
        // No frame is stepped here: the rebuild alone has to reach the inner group as well, with
        // the new gap (20 + 7 = 27) and the child that came back at the end.
        LayoutRebuilder.ForceRebuild((RectTransform)outer.Transform);
        Assert.Equal("0+20 27+10 | 0+37 37+5", $"{Along(inner, Axis.Vertical)} | {Along(outer, Axis.Vertical)}");
    }
}
