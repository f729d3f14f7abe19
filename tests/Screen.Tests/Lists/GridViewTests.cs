/*
 * Checks where ZLoopGridView puts its cells, which of them exist while it scrolls, and how it
 * snaps, centres and counts columns. Make builds a view of 200 x 200 units with one template of 40
 * x 40 and leaves InitGridView to the test, so settings can still change before it. From then on
 * the grid calls Take for each cell it needs, and Frames and UiDriver let time pass. Cells then
 * reads the active children of the content.
 */
using Engine.Tests;
using Orvex;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI;

namespace Screen.Tests.Lists;

public sealed class GridViewTests : ListStage
{
    [Theory]
    [InlineData(GridItemArrangeType.TopLeftToBottomRight, 130, -95)]
    [InlineData(GridItemArrangeType.BottomLeftToTopRight, 130, 115)]
    [InlineData(GridItemArrangeType.TopRightToBottomLeft, -140, -95)]
    [InlineData(GridItemArrangeType.BottomRightToTopLeft, -140, 115)]
    public void Rows_and_columns_fill_the_content_from_any_corner(GridItemArrangeType way, float x, float y)
    {
        var grid = Make(("mArrangeType", way), ("mFixedRowOrColumnCount", 4), ("mItemSize", new Vector2(100, 50)), ("mItemPadding", new Vector2(10, 5)),
            ("mPadding", new RectOffset { Left = 20, Right = 30, Top = 40, Bottom = 60 }));
        grid.InitGridView(10, Take);
        // Ten items in four columns make three rows. Width: 20 + 4 * 100 + 3 * 10 + 30 = 480;
        // height: 40 + 3 * 50 + 2 * 5 + 60 = 260.
        Assert.Equal(new Vector2(480, 260), grid.ContainerTrans!.Rect.Size);
        // Offsets count from the corner where filling starts: from the left 20 + 110 = 130, from
        // the right -(30 + 110) = -140, from the top -(40 + 55) = -95, from the bottom 60 + 55 =
        // 115.
        Assert.Equal(new Vector2(x, y), grid.GetItemPos(1, 1));
        Assert.Equal(new RowColumnPair(1, 1), grid.GetRowColumnByItemIndex(5));
    }

    [Theory]
    [InlineData(GridFixedType.ColumnCountFixed)]
    [InlineData(GridFixedType.RowCountFixed)]
    public void Only_cells_near_the_view_exist_wherever_it_goes(GridFixedType filled)
    {
        var grid = Make(("mGridFixedType", filled), ("mFixedRowOrColumnCount", 30));
        grid.InitGridView(3000, Take);
        grid.ScrollRect!.Horizontal = true;
        // A fixed seed for each case repeats the same moves in every run.
        var random = new Random((int)filled);
        for (var i = 0; i < 1000; i++)
        {
            // Numbers from 7 to 19 choose nothing, so in most rounds the grid just goes on with
            // what it was doing.
            switch (random.Next(20))
            {
                // The index may lie beyond the present count, which the next case can have
                // lowered; the grid has to bear that.
                case 0: grid.MovePanelToItemByIndex(random.Next(3000)); break;
                // The count is at least 1, so the check below can demand a cell.
                case 1: grid.SetListItemCount(random.Next(1, 3000), random.Next(2) == 0); break;
                case 2: grid.ScrollRect.Velocity = new(random.Next(-9000, 9000), random.Next(-9000, 9000)); break;
                case 3 or 4: UiDriver.Drag(new(random.Next(-90, 90), random.Next(-90, 90)), 2); break;
                case 5: grid.RefreshAllShownItem(); break;
                case 6: grid.RefreshItemByItemIndex(random.Next(grid.ItemTotalCount)); break;
            }
            UiDriver.MoveTo(new(200 + i % 2, 150));
            var cells = Cells(grid);
            // A view of 200 touches at most 6 cells of 40 each way, 36 together; 100 leaves room
            // for some kept around it, but not for all 3000.
            Assert.InRange(cells.Length, 1, 100);
            Assert.Equal(cells.Length, cells.DistinctBy(cell => cell.ItemIndex).Count());
            Assert.All(cells, cell =>
            {
                Assert.Same(cell, grid.GetItemByItemIndex(cell.ItemIndex));
                Assert.Equal(grid.GetItemPos(cell.Row, cell.Column), cell.CachedRectTransform.AnchoredPosition);
            });
        }
    }

    [Fact]
    public void A_steady_scroll_makes_no_cells()
    {
        var grid = Make(("mFixedRowOrColumnCount", 4));
        grid.InitGridView(3000, Take);
        Frames(5);
        UiDriver.Wheel(0, -20);
        Frames(5);
        // Children that are switched off count as well, so the number grows whenever a cell is
        // made instead of used again. The fast scroll before has filled the stock.
        var made = grid.ContainerTrans!.ChildCount;
        for (var i = 0; i < 50; i++)
            UiDriver.Wheel(0, -1);
        Assert.Equal(made, grid.ContainerTrans.ChildCount);
    }

    /// <summary>The view gets its width from a layout that has not run yet.</summary>
    [Fact]
    public void As_many_columns_as_fit()
    {
        var row = Add<HorizontalLayoutGroup>(canvas, "row", w: 350, h: View);
        (row.ChildControlWidth, row.ChildForceExpandWidth) = (true, true);
        var grid = Make(("mIsAdaptiveCount", true), ("mItemPadding", new Vector2(10, 0)));
        ((RectTransform)grid.Transform).SizeDelta = default;
        grid.Transform.SetParent(row.Transform, false);
        grid.InitGridView(100, Take);
        // The row gives the grid 350 units: seven cells need 7 * 40 + 6 * 10 = 340, and an eighth
        // would need 390. No frame has passed, so InitGridView itself must get the width that the
        // layout will give.
        Assert.Equal(7, grid.FixedRowOrColumnCount);
        ((RectTransform)row.Transform).SizeDelta = default;
        grid.CheckAdaptiveCount();
        // Even without any width one column remains.
        Assert.Equal(1, grid.FixedRowOrColumnCount);
    }

    [Fact]
    public void All_cells_follow_a_change_of_the_middle()
    {
        var grid = Make(("mFixedRowOrColumnCount", 3));
        grid.InitGridView(5, Take);
        Frames(2);
        grid.IsCenter = true;
        grid.RefreshAllShownItem();
        Frames(30);
        Assert.All(Cells(grid), cell => Assert.Equal(new Vector2(0.5f, 0.5f), cell.CachedRectTransform.Pivot));
        // Three columns stand at -40, 0 and 40 and two rows at 20 and -20. The last row has two
        // cells, which stay under the first two columns instead of moving to the middle.
        var places = Cells(grid).OrderBy(cell => cell.ItemIndex).Select(cell => cell.CachedRectTransform.AnchoredPosition);
        Assert.Equal([new(-40, 20), new(0, 20), new(40, 20), new(-40, -20), new(0, -20)], places);
    }

    [Fact]
    public void The_nearest_row_comes_to_rest_at_the_top()
    {
        // Both pivots are the upper left corner, so a cell's top edge is matched with the view's.
        var grid = Make(("mFixedRowOrColumnCount", 4), ("mItemSnapEnable", true), ("mViewPortSnapPivot", new Vector2(0, 1)), ("mItemSnapPivot", new Vector2(0, 1)));
        var finished = new List<ZLoopGridViewItem>();
        grid.mOnSnapItemFinished = (_, item) => finished.Add(item);
        grid.InitGridView(400, Take);
        Frames(5);
        grid.ScrollRect!.Velocity = new(0, 700);
        Frames(200);
        // Rows are 40 high without padding, so row 3, for instance, rests at 120.
        Assert.Equal(finished[^1].Row * 40, grid.ContainerTrans!.AnchoredPosition.Y, 0.2f);
        Assert.Equal(grid.CurSnapNearestItemRowColumn, new(finished[^1].Row, finished[^1].Column));
    }

    ZLoopGridView Make(params (string, object)[] fields)
    {
        var grid = MakeView<ZLoopGridView>(fields);
        grid.ItemTmpletDataList.Add(new() { mItemTmplet = MakeTmplet("cell", 40, 40) });
        return grid;
    }

    /// <summary>
    /// All cells are alike, so the index is not needed to choose a template.
    /// </summary>
    static ZLoopGridViewItem? Take(ZLoopGridView grid, int index, int row, int column) => grid.NewListViewItem("cell");

    /// <summary>
    /// Cells that wait for their next use are switched off but remain children, so they are left
    /// out.
    /// </summary>
    static ZLoopGridViewItem[] Cells(ZLoopGridView grid) =>
        [.. grid.ContainerTrans!.Where(cell => cell.Scenode.ActiveSelf).Select(cell => cell.GetComponent<ZLoopGridViewItem>()!)];
}
