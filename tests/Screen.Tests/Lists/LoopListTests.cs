/*
 * Fills ZLoopScrollRect lists with many items and checks that the few living cells show the right
 * ones. MakeColumn builds a vertical list, UpdateCount or one of its relatives starts a filling,
 * Frames lets it go on, and Seen gives the indices in view, up to ten lines of them. Check looks
 * deeper: it reads the list's counters by field name and ties child order, indices and selection
 * together. Later tests let fillings overlap, cancel them, and put lists away with UnInit to see
 * what remains of the former life.
 */
using DAraz;
using DAraz.Pool.Collections;
using Engine.Tests;
using Orvex.ZUi;
using VeltEngine;

namespace Screen.Tests.Lists;

public sealed class LoopListTests : ListStage
{
    /// <summary>
    /// Ten lines fit into the view. Offset 98 would leave it mostly empty, so the list goes back to
    /// 90. With three columns item 4 is in the line that begins at 3, and ten lines from there end
    /// at 32.
    /// </summary>
    [Theory]
    [InlineData(1, 100, 0, false, 0, 9)]
    [InlineData(1, 100, 42, false, 42, 51)]
    [InlineData(1, 100, 98, false, 90, 99)]     // the end comes first
    [InlineData(1, 3, 0, false, 0, 2)]
    [InlineData(1, 2, 0, true, 0, 9)]           // filled up with empty items
    [InlineData(3, 100, 4, false, 3, 32)]       // whole lines only
    public void A_list_shows_the_items_from_one_on(int columns, int count, int offset, bool fills, int first, int last)
    {
        var list = MakeColumn(columns: columns);
        list.UpdateCount(count, offset, false, fills);
        Frames(3);
        Assert.Equal(Enumerable.Range(first, last - first + 1), Seen(list));
    }

    [Theory]
    [InlineData(1, 100, 90, 99)]
    [InlineData(3, 10, 0, 9)]
    [InlineData(3, 100, 72, 99)]    // the last line has one cell
    public void A_list_shows_its_end(int columns, int count, int first, int last)
    {
        var list = MakeColumn(columns: columns);
        list.UpdateCountFromEnd(count);
        Frames(3);
        Assert.Equal(Enumerable.Range(first, last - first + 1), Seen(list));
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(1, 2)]
    [InlineData(4, 2)]
    public void Order_indices_and_selection_agree_after_every_frame(int columns, int late)
    {
        var list = MakeColumn(new LateSource(late), columns);
        list.CanMultiSelected = true;
        // The selection as the cells were told it, by events alone. A cell has no entry before its
        // first reset or selected event, so Check also fails, on a missing key, when a shown cell
        // was told nothing.
        var shown = new Dictionary<ZLoopScrollRectItem, bool>();
        list.OnAddItemChangedEvent.AddListener(item =>
        {
            item.OnResetEvent.AddListener(() => shown[item] = false);
            item.OnSelectedEvent.AddListener(on => shown[item] = on);
        });
        list.OnRemoveItemChangedEvent.AddListener(item => shown.Remove(item));
        var random = new Random(columns * 10 + late);
        for (var i = 0; i < 3000; i++)
        {
            var count = list.TotalCount;
            // Eleven of the 40 numbers act. The others leave the list alone for a round, so that a
            // glide or a filling can be half done when the next action comes.
            switch (random.Next(40))
            {
                case 0: list.UpdateCount(5000, random.Next(5000)); break;
                case 1: list.UpdateCountFromEnd(5000); break;
                case 2: list.UpdateCount(random.Next(1, 40)); break;
                case 3: list.TotalCount = Math.Max(count + random.Next(-30, 30), 1); list.RefreshCells(); break;
                case 4: list.SetVerticalNormalizedPosition(random.NextSingle()); break;
                case 5: list.Velocity = new(0, random.Next(-9000, 9000)); break;
                case 6 or 7: UiDriver.Drag(new(0, random.Next(-140, 140)), 2); break;
                case 8: UiDriver.Wheel(0, random.Next(-50, 50)); break;
                case 9: list.OnPointerClickItem(random.Next(count), false); break;
                case 10: list.ClearAllSelect(); break;
            }
            UiDriver.MoveTo(new(200 + i % 2, 150));
            Check(list, shown);
        }
        // 2500 is divisible by 4, so it begins a line with either number of columns and has to be
        // the first item seen, whatever the random rounds left behind.
        list.UpdateCount(5000, 2500);
        Frames(100);
        Assert.Equal(2500, Seen(list)[0]);
        Assert.Equal(10 * columns, Seen(list).Length);
    }

    /// <summary>
    /// The children stand in three runs: free cells, the cells of items start to end - 1, and free
    /// cells again. With 2 free cells in front and start at 30, item 33 is child 2 + 33 - 30 = 5.
    /// Renaming one of the fields read here breaks the test only at run time.
    /// </summary>
    static void Check(ZLoopScrollRect list, Dictionary<ZLoopScrollRectItem, bool> shown)
    {
        var (start, end, free) = (Get<int>(list, "itemTypeStart_"), Get<int>(list, "itemTypeEnd_"), Get<int>(list, "deletedItemTypeStart_"));
        Assert.Equal(list.Content!.ChildCount, free + end - start + Get<int>(list, "deletedItemTypeEnd_"));
        // Start has to be the beginning of a line, while end may fall inside one when the items
        // run out.
        Assert.Equal(0, start % list.ContentConstraintCount);
        Assert.InRange(end, start, list.TotalCount);
        for (var i = start; i < end; i++)
        {
            var item = list.Content.GetChild(free + i - start).GetComponent<ZLoopScrollRectItem>()!;
            Assert.Equal((i, list.MultiSelected!.Contains(i), true), (item.Index, shown[item], item.Scenode.ActiveSelf));
        }
    }

    [Fact]
    public void Clicks_select_one_item_or_several()
    {
        var list = MakeColumn();
        list.UpdateCount(100);
        Frames(2);
        Click(list, 3);
        Click(list, 5);
        Click(list, 5);
        Assert.Equal([5], list.MultiSelected!);
        list.CanMultiSelected = true;
        foreach (var index in new[] { 3, 7, 5 })
            Click(list, index);
        // Starting from [5], the clicks on 3 and 7 add them and the click on 5 takes it out again.
        Assert.Equal([3, 7], list.MultiSelected!);
        list.OnPointerClickItem(7, isNotUnSelect: true);
        // Item 60 has no cell yet. Selection goes by index, so it is kept until the next filling
        // shows 55 to 64.
        list.OnPointerClickItem(60, false);
        list.UpdateCount(100, 55);
        Frames(2);
        Assert.Equal([3, 7, 60], list.MultiSelected!);
        list.ClearAllSelect();
        Assert.Equal(-1, list.SelectedIndex);
    }

    [Fact]
    public void A_list_that_got_shorter_shows_its_new_end()
    {
        var list = MakeColumn();
        list.UpdateCount(100, 80);
        Frames(2);
        // The steps build on each other, beginning from 80 to 89. For an empty list, first 0 and
        // last -1 make a range of length 0.
        foreach (var (count, first, last) in new[] { (85, 75, 84), (40, 30, 39), (4, 0, 3), (0, 0, -1) })
        {
            list.TotalCount = count;
            list.RefreshCells();
            Frames(2);
            Assert.Equal(Enumerable.Range(first, last - first + 1), Seen(list));
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void The_wheel_leaves_no_gap_at_the_end(int late)
    {
        var list = MakeColumn(new LateSource(late), 1, ("movementType_", ZLoopScrollRect.EMovementType.Clamped));
        list.UpdateCount(30);
        Frames(20);
        for (var i = 0; i < 6; i++)
        {
            UiDriver.Wheel(0, -12);
            Frames(20);
        }
        Assert.Equal(Enumerable.Range(20, 10), Seen(list));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(100_000)]
    public void Cells_without_a_size_end_the_filling(int count)
    {
        var list = MakeColumn();
        ((RectTransform)Get<Scenode>(list.TmpletSource, "itemTmplet_").Transform).SizeDelta = default;
        // Cells without a size never fill the view. If only a full view ended the filling, a count
        // of -1 would go on forever and 100,000 would make a cell for each item.
        list.UpdateCount(count);
        Frames(2);
        UiDriver.Wheel(0, -5);
        Assert.InRange(list.Content!.ChildCount, 1, 2);
    }

    [Fact]
    public void A_bar_moves_the_list_and_its_cells_and_never_stops_a_glide()
    {
        var bar = Add<VeltEngine.UI.Scrollbar>(canvas, "bar");
        var list = MakeColumn(fields: ("verticalScrollbar_", bar));
        list.UpdateCount(100_000);
        Frames(2);
        bar.Value = 0.5f;
        // At the end the first item seen is 99,990, and half of that is 49,995. The 1.0 is the
        // tolerance.
        Assert.Equal(49_995, Seen(list)[0], 1.0);
        list.Velocity = new(0, 3000);
        Frames(10);
        // The gliding list moves the bar. If the bar answered with a jump of its own, the speed
        // would be lost; it may only die down from 3000.
        Assert.InRange(list.Velocity.Y, 1500, 2500);
        Assert.InRange(Seen(list)[0], 50_010, 50_030);
    }

    [Fact]
    public void Jumps_lead_to_their_place_from_anywhere()
    {
        var list = MakeColumn();
        list.UpdateCount(10_000);
        Frames(2);
        for (var round = 0; round < 3; round++)
        {
            // No frame passes between a jump and the look at its cells, so the jump has to fill
            // the view before it returns.
            list.SetVerticalNormalizedPosition(1);
            Assert.Equal(9_999, Seen(list)[^1]);
            // Beyond the end only the last cells are left.
            UiDriver.Wheel(0, -12);
            list.SetVerticalNormalizedPosition(0);
            Assert.Equal((0, 10), (Seen(list)[0], Seen(list).Length));
        }
    }

    /// <summary>A chat begins at its end and grows upwards.</summary>
    [Fact]
    public void A_reversed_list_hangs_on_its_end()
    {
        var list = MakeColumn();
        list.ReverseDirection = true;
        (list.Content!.AnchorMin, list.Content.AnchorMax, list.Content.Pivot) = (new(0, 0), new(1, 0), new(0.5f, 0));
        list.UpdateCount(100);
        Frames(2);
        Assert.Equal(Enumerable.Range(90, 10), Seen(list));
        for (var i = 0; i < 40; i++)
            UiDriver.Wheel(0, 4);
        Frames(30);
        // The 160 notches lead back by about 80 items, from 90 to somewhere near 10.
        Assert.InRange(Seen(list)[0], 5, 15);
        Assert.Equal(Enumerable.Range(Seen(list)[0], Seen(list).Length), Seen(list));
        list.SetVerticalNormalizedPosition(1);
        Frames(2);
        Assert.Equal(99, Seen(list)[^1]);
    }

    [Fact]
    public void A_row_goes_to_the_right()
    {
        var row = PutRow(Add<VeltEngine.UI.Image>(canvas, "row", w: View, h: RowHeight).Scenode);
        row.UpdateCount(100, 42);
        Frames(2);
        Assert.Equal(42, FirstSeen());
        row.SetHorizontalNormalizedPosition(1);
        Assert.Equal(90, FirstSeen());
        row.HorizontalNormalizedPosition = 0;
        Assert.Equal(0, FirstSeen());
        row.Velocity = new(-500, 0);
        Frames(20);
        Assert.InRange(FirstSeen(), 4, 12);
        row.HorizontalNormalizedPosition = 0;
        row.ScrollSensitivity = 20;
        UiDriver.MoveTo(UiDriver.MiddleOf(row));
        UiDriver.Wheel(0, -5);
        Assert.Equal(5, FirstSeen());

        // Finds the first child whose right edge is inside the view, whose left edge lies at -View
        // / 2 in its own space. The 0.1 leaves out a cell that only touches that edge.
        int FirstSeen() => row.Content!.Cast<RectTransform>().First(at => row.ViewRect.InverseTransformPoint(at.TransformPoint(new(at.Rect.X + at.Rect.Width, 0))).X > -View / 2 + 0.1f)
            .GetComponent<ZLoopScrollRectItem>()!.Index;
    }

    [Fact]
    public void Only_the_newest_filling_goes_on()
    {
        var list = MakeColumn(new LateSource(2));
        var ended = new List<int>();
        var source = ZCancelSource.Rent();
        list.AsyncUpdateCount(100, 10, false, false, source.CreateToken(), () => ended.Add(1), null);
        Frames(3);
        // Begins three frames into the first filling and takes the list over, so the view must end
        // up at 50 and not at 10.
        list.AsyncUpdateCount(100, 50, false, false, source.CreateToken(), () => ended.Add(2), null);
        Frames(40);
        Assert.Equal((50, 10), (Seen(list)[0], Seen(list).Length));
        // Whoever waits for the older one goes on, too.
        Assert.Equal([1, 2], ended);

        // While the newer one still measures a cell, those that are there are free.
        list.UpdateCount(5);
        Frames(40);
        list.UpdateCount(100, 50);
        list.UpdateCount(100, 20, false, true);
        Frames(60);
        Assert.Equal(Enumerable.Range(20, 10), Seen(list));

        // A caller who no longer wants it hears nothing more, and leaves a list that scrolls.
        list.ClearCells();
        list.AsyncUpdateCount(100, 10, false, false, source.CreateToken(), () => ended.Add(3), null);
        // Returning the source cancels its token while the filling is still under way, so 3 must
        // never get into ended.
        ZCancelSource.Return(ref source!);
        Frames(10);
        UiDriver.Wheel(0, -1);
        Frames(60);
        Assert.Equal(10, Seen(list).Length, 1.0);

        // Nor does anybody after the list was put away, even if somebody else has it by then.
        list.ClearCells();
        // This token cannot be cancelled, so it is up to UnInit to end the filling and keep 4 out
        // of ended.
        list.AsyncUpdateCount(100, 90, false, false, ZCancelSource.NeverCancelToken, () => ended.Add(4), null);
        list.UnInit();
        list.Init();
        list.UpdateCount(5);
        Frames(40);
        Assert.Equal([1, 2], ended);
    }

    /// <summary>Sounds stay with their cell, everything else belongs to the list.</summary>
    [Fact]
    public void A_list_that_was_put_away_starts_anew()
    {
        var list = MakeColumn();
        var (added, sounds) = (0, 0);
        list.OnAddItemChangedEvent.AddListener(item => item.OnSelectedAudioEvent.AddListener(_ => sounds++));
        list.UpdateCount(10);
        list.OnPointerClickItem(2, false);
        Assert.Equal(1, sounds);
        for (var round = 0; round < 2; round++)
        {
            list.UnInit();
            Assert.Equal(0, list.Content!.ChildCount);
            list.Init();
            list.OnAddItemChangedEvent.AddListener(_ => added++);
            list.UpdateCount(5);
            Frames(2);
            // Each round adds five cells, so added is 5 and then 10. A listener that outlived
            // UnInit would count the second five twice and give 15. The -1 shows that the click on
            // item 2 is forgotten as well.
            Assert.Equal((5 * (round + 1), 5, -1), (added, Seen(list).Length, list.SelectedIndex));
        }
    }

    [Fact]
    public void A_view_that_was_put_away_has_no_cells_nor_listeners_of_its_former_life()
    {
        var added = 0;
        for (var round = 1; round <= 3; round++)
        {
            var view = Open("ui/views/settings");
            var list = view.GetComponentInChildren<ZLoopVerticalScrollRect>()!;
            Assert.Equal(0, list.Content!.ChildCount);
            list.OnAddItemChangedEvent.AddListener(_ => added++);
            list.UpdateCount(5);
            Until(() => list.Content.ChildCount == 5);
            // A listener left over from the first round would make this 15 instead of 10 in the
            // second.
            Assert.Equal(5 * round, added);
            PutAway(view);
        }
    }

    /// <summary>
    /// Takes a place among the children, not an item. The two agree only while the list begins at
    /// item 0 without free cells in front.
    /// </summary>
    static void Click(ZLoopScrollRect list, int index) => UiDriver.Click(list.Content!.GetChild(index));
}
