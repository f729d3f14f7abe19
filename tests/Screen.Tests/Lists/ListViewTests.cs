/*
 * Drives a ZLoopListView on a test stage and checks which items have cells and where those cells
 * lie. Make builds a list with three templates of different heights, InitListView gets a callback
 * such as TakeByIndex that picks a template for an index, and Frames gives the list time to
 * settle. Top and Middle turn a cell's corner into a distance from the view's upper edge, while
 * Check walks the shown cells in order. One test does without a list and asks ItemPosMgr directly
 * for places.
 */
using Engine.Tests;
using Orvex;
using Orvex.ZUi;

namespace Screen.Tests.Lists;

public sealed class ListViewTests : ListStage
{
    /// <summary>
    /// Template i is Heights[i] long with a padding of i, and TakeByIndex gives item n template n %
    /// 3. Items 0, 1 and 2 thus take 20, 51 and 37, so a wrong template or padding shows up as a
    /// wrong distance.
    /// </summary>
    static readonly float[] Heights = [20, 50, 35];

    [Theory]
    [InlineData(ListItemArrangeType.TopToBottom)]
    [InlineData(ListItemArrangeType.BottomToTop)]
    [InlineData(ListItemArrangeType.LeftToRight)]
    [InlineData(ListItemArrangeType.RightToLeft)]
    public void Cells_of_all_kinds_follow_each_other_wherever_the_list_goes(ListItemArrangeType way)
    {
        var list = Make(way);
        list.InitListView(5000, TakeByIndex);
        var random = new Random((int)way);
        for (var i = 0; i < 2000; i++)
        {
            // Of the 30 numbers 23 do nothing, which leaves rounds in which a glide can go on. The
            // seed is the direction, so a failing run can be repeated.
            switch (random.Next(30))
            {
                case 0: list.MovePanelToItemIndex(random.Next(list.ItemTotalCount), random.Next(100)); break;
                // The count never drops below 1, so the indices drawn in the other cases exist.
                case 1: list.SetListItemCount(random.Next(1, 5000), random.Next(2) == 0); break;
                case 2: list.ScrollRect!.Velocity = new(random.Next(-9000, 9000), random.Next(-9000, 9000)); break;
                case 3 or 4: UiDriver.Drag(new(random.Next(-90, 90), random.Next(-90, 90)), 2); break;
                case 5: list.RefreshAllShownItem(); break;
                case 6: list.OnPointerClickItem(random.Next(list.ItemTotalCount), true); break;
            }
            UiDriver.MoveTo(new(200 + i % 2, 150));
            Check(list);
        }
        list.MovePanelToItemIndex(list.ItemTotalCount - 1, 0);
        Frames(60);
        Check(list);
        Assert.Equal(list.ItemTotalCount - 1, list.ItemList[^1].ItemIndex);
    }

    [Fact]
    public void A_jump_shows_the_item_and_leaves_no_gap_at_the_end()
    {
        var list = Make();
        list.InitListView(100, TakeByIndex);
        Frames(2);
        Assert.Equal(0, Top(list, 0));
        list.MovePanelToItemIndex(40, 30);
        Frames(2);
        Assert.Equal(30, Top(list, 40), 0.01f);
        list.MovePanelToItemIndex(500, 0);
        Frames(2);
        // Index 500 is past the end, so the list stops where item 99 meets the view's lower edge.
        // Item 99 uses template 0, whose padding is 0, so ItemSize alone reaches that edge.
        Assert.Equal(View, Top(list, 99) + list.GetItemByItemIndex(99)!.ItemSize, 0.01f);
        list.SetListItemCount(3);
        Frames(2);
        Assert.Equal(0, Top(list, 0));
    }

    /// <summary>Another one would show for a moment what it had before.</summary>
    [Fact]
    public void Items_that_are_shown_anew_keep_their_cells()
    {
        var list = Make();
        list.InitListView(4, (view, _) => view.NewListViewItem("0"));
        Frames(2);
        // Copied before the refresh, as ItemList would otherwise be compared with itself. The four
        // items share one template, so a swap among them shows only in the cells themselves.
        var cells = list.ItemList.ToArray();
        list.RefreshAllShownItem();
        Assert.Equal(4, cells.Length);
        Assert.Equal(cells, list.ItemList);
    }

    /// <summary>Items that a script took and did not hand over, and cells without a height.</summary>
    [Fact]
    public void Bad_cells_do_no_harm()
    {
        var list = Make();
        list.InitListView(-1, (view, _) =>
        {
            view.NewListViewItem("0");
            return null;
        });
        Frames(10);
        // One inactive child after ten frames means that the cell taken in vain is used again
        // instead of a new one piling up with each try.
        Assert.Equal((1, false), (list.ContainerTrans!.ChildCount, list.ContainerTrans.GetChild(0).Scenode.ActiveSelf));

        list.UnInitListView();
        list.ItemTmpletDataList.Add(new() { mItemTmplet = MakeTmplet("flat", 0, 0) });
        // With a count of -1 no last item ends the filling, and a cell of size zero brings it no
        // nearer to the view's edge.
        list.InitListView(-1, (view, _) => view.NewListViewItem("flat"));
        Frames(10);
        Assert.Single(list.ItemList);
    }

    [Fact]
    public void The_nearest_cell_comes_to_rest_at_the_middle()
    {
        var list = Make(ListItemArrangeType.TopToBottom, ("mItemSnapEnable", true), ("mViewPortSnapPivot", new Vector2(0.5f, 0.5f)), ("mItemSnapPivot", new Vector2(0.5f, 0.5f)));
        var (finished, nearest) = (new List<int>(), new List<int>());
        list.mOnSnapItemFinished = (_, item) => finished.Add(item.ItemIndex);
        list.mOnSnapNearestChanged = (_, item) => nearest.Add(item.ItemIndex);
        list.InitListView(100, TakeByIndex);
        Frames(5);
        list.ScrollRect!.Velocity = new(0, 900);
        Frames(200);
        Assert.Equal(nearest[^1], finished[^1]);
        Assert.Equal(View / 2f, Middle(list, finished[^1]), 0.2f);

        // Item 60 is 20 high, so it comes to rest with its top 10 above the middle of the view.
        list.SetSnapTargetItemIndex(60, 0);
        Frames(300);
        Assert.Equal(60, finished[^1]);
        Assert.Equal(View / 2f, Middle(list, 60), 0.2f);
    }

    [Fact]
    public void Selected_items_are_told_when_they_get_a_cell()
    {
        var list = Make();
        var told = new List<string>();
        list.InitListView(100, (view, index) =>
        {
            var item = TakeByIndex(view, index);
            // The callback adds a listener each time it hands out a cell, so the data is cleared
            // first; a listener left on a reused cell would tell one event twice.
            item!.ClearItemData();
            item.OnSelectEvent.AddListener((on, byClick) => told.Add($"{item.ItemIndex} {on} {byClick}"));
            return item;
        });
        Frames(2);
        UiDriver.Click(list.GetItemByItemIndex(2)!);
        UiDriver.Click(list.GetItemByItemIndex(1)!);
        // The click on item 1 also lets go of item 2, and that is told as not done by a click.
        Assert.Equal(["2 True True", "2 False False", "1 True True"], told);
        // Item 70 has no cell yet, so its selection is only noted, beside that of item 1. The jump
        // below gives it a cell and tells it before any frame passes.
        list.SelectIndex(70, false);
        Assert.Equal([1, 70], list.SelectedList);
        list.MovePanelToItemIndex(70, 0);
        Assert.Equal("70 True False", told[^1]);
        list.ClearAllSelect(false);
        Assert.Equal(("70 False False", -1), (told[^1], list.SelectedIndex));
    }

    /// <summary>
    /// Unmeasured items count with the usual size: 120 * 20 = 2400, and item 5 measured at 50 adds
    /// 30. In the third row 3580 is 179 * 20, so 70 of the 249 items before the last one count as
    /// zero after shrinking and growing. With a usual size of 0 only the three measured items take
    /// room, 150 in all.
    /// </summary>
    [Theory]   // counts set one after the other, items measured at 50, item and its place
    [InlineData(20, new[] { 250 }, new int[0], 120, 2400)]
    [InlineData(20, new[] { 250 }, new[] { 5 }, 120, 2430)]
    [InlineData(20, new[] { 250, 130, 250 }, new int[0], 249, 3580)]    // what it grows back into has no size yet
    [InlineData(0, new[] { 300 }, new[] { 0, 1, 2 }, 3, 150)]
    public void Places_of_unseen_items_are_known(float usual, int[] counts, int[] measured, int item, float place)
    {
        var places = new ItemPosMgr(usual);
        foreach (var count in counts)
            places.SetItemMaxCount(count);
        foreach (var index in measured)
            places.SetItemSize(index, 50);
        Assert.Equal(place, places.GetItemPos(item));
        // The position just before an item belongs to the one in front: 2399 lies in item 119,
        // which reaches from 2380 to 2400.
        Assert.True(places.GetItemIndexAndPosAtGivenPos(Math.Max(place - 1, 0), out var before, out _));
        Assert.Equal(usual == 0 ? 2 : item - 1, before);
    }

    ZLoopListView Make(ListItemArrangeType way = ListItemArrangeType.TopToBottom, params (string, object)[] fields)
    {
        var list = MakeView<ZLoopListView>(fields);
        list.ArrangeType = way;
        for (var i = 0; i < Heights.Length; i++)
            list.ItemTmpletDataList.Add(new() { mItemTmplet = MakeTmplet($"{i}", Heights[i], Heights[i]), mPadding = i });
        return list;
    }

    static ZLoopListViewItem? TakeByIndex(ZLoopListView list, int index) => list.NewListViewItem($"{index % Heights.Length}");

    /// <summary>From the view's upper edge.</summary>
    static float Top(ZLoopListView list, int index) =>
        list.ViewPortRectLocalCorners[1].Y - list.GetItemCornerPosInViewPort(list.GetItemByItemIndex(index)!, ItemCornerEnum.LeftTop).Y;

    /// <summary>
    /// The item must have a cell at this moment. ItemSize leaves out the padding, so this is the
    /// middle of the cell itself.
    /// </summary>
    static float Middle(ZLoopListView list, int index) => Top(list, index) + list.GetItemByItemIndex(index)!.ItemSize / 2;

    static void Check(ZLoopListView list)
    {
        for (var i = 0; i < list.ItemList.Count; i++)
        {
            var item = list.ItemList[i];
            Assert.Equal(($"{item.ItemIndex % Heights.Length}", true), (item.ItemTmpletName, item.Scenode.ActiveSelf));
            Assert.InRange(item.ItemIndex, 0, list.ItemTotalCount - 1);
            if (i == 0)
                continue;
            var before = list.ItemList[i - 1];
            Assert.Equal(before.ItemIndex + 1, item.ItemIndex);
            // Neighbours differ along one axis only, so the sum is their distance whatever the
            // direction, and Abs drops its sign. From item 1 to item 2 it is 50 + 1 = 51.
            var way = item.CachedRectTransform.AnchoredPosition - before.CachedRectTransform.AnchoredPosition;
            Assert.Equal(before.ItemSizeWithPadding, MathF.Abs(way.X + way.Y), 0.05f);
        }
    }
}
