/*
 * Exercises a map that the wheel scales, a scroll view with a bar, a carousel that chooses its
 * middle cell, and an endless row. The tests put the widgets together by hand, move them through
 * UiDriver or by direct calls, and compare the places reached with figures that follow from the
 * sizes. The scroll view and the carousel are wired up on an inactive node, so that they find
 * their parts when they wake.
 */
using Engine.Tests;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI;

namespace Screen.Tests.Lists;

public sealed class ScrollingTests : ListStage
{
    /// <summary>
    /// The pointer is at the middle of the map, (50, -50) from its upper left corner, over the
    /// content's point (60, -70). Three notches of 0.2 would give 1.6 but stop at 1.5, which takes
    /// that point to (90, -105), so the content has to move to (-40, 55). Fifty notches back end at
    /// 0.001, although the least allowed is 0.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 3, 1.5f, -40, 55)]    // the point in the middle stays there
    [InlineData(0, -50, 0.001f, 49.94f, -49.93f)]
    public void The_wheel_makes_a_map_larger_and_smaller(float least, float notches, float scale, float x, float y)
    {
        var map = Add<Image>(canvas, "map", w: 100, h: 100).Scenode.AddComponent<ZMapScrollRect>();
        map.content = Add<RectTransform>(map.Scenode, "content", w: 1000, h: 1000);
        map.content.AnchorMin = map.content.AnchorMax = map.content.Pivot = new(0, 1);
        map.SetHorizontalOrVertical(true, true);
        map.SetContentData(least, 1.5f, 1);
        map.unitChangeSize = 0.2f;
        UiDriver.MoveTo(new(200, 150));
        map.content.AnchoredPosition = new(-10, 20);
        map.OnScroll(new(null) { Position = new(200, 150), ScrollDelta = new(0, notches) });
        Assert.Equal(scale, map.GetContentScale().X, 0.0001f);
        Assert.Equal((x, y), (MathF.Round(map.content.AnchoredPosition.X, 2), MathF.Round(map.content.AnchoredPosition.Y, 2)));
        // From a scale of exactly 0 the point under the pointer could not be found again by
        // division, and the position would no longer be finite.
        map.OnScroll(new(null) { Position = new(200, 150), ScrollDelta = new(0, 5) });
        Assert.True(float.IsFinite(map.content.AnchoredPosition.X));
    }

    /// <summary>The pointer has gone on where the map could not, and the wheel makes room there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]    // a script sizes it
    public void A_drag_goes_on_from_where_the_wheel_has_left_a_map(bool byScript)
    {
        var map = Add<Image>(canvas, "map", w: 100, h: 100).Scenode.AddComponent<ZMapScrollRect>();
        var content = map.content = Add<RectTransform>(map.Scenode, "content", w: 100, h: 100);
        content.AnchorMin = content.AnchorMax = content.Pivot = new(0, 1);
        content.AnchoredPosition = default;
        map.SetHorizontalOrVertical(true, true);
        map.SetMovementType((int)ZMapScrollRect.MapScrollMovementType.Clamped);
        if (byScript)
            map.OnScrollEvent.AddListener(_ => (content.SizeDelta, content.AnchoredPosition) = (new(200, 200), new(-90, 50)));
        else
            map.SetContentData(1, 11, 1);
        UiDriver.MoveTo(new(200, 150));
        UiDriver.Drag(new(40, 0), release: false);
        // Content and map are both 100 wide, so the clamped content stays while the pointer goes
        // on to 240.
        Assert.Equal(Vector2.Zero, content.AnchoredPosition);
        UiDriver.Wheel(0, 1);
        // The pointer is 90 from the map's left edge and 50 below its top. Doubling the content
        // around it gives 90 - 180 = -90 and -50 + 100 = 50, the same place that the script sets.
        Assert.Equal(new(-90, 50), content.AnchoredPosition);
        UiDriver.MoveTo(new(243, 150));
        // Only the 3 from 240 to 243 count. Reckoned from the start of the drag at 200 it would be
        // 43, and the content would be clamped back to 0.
        Assert.Equal(new(-87, 50), content.AnchoredPosition);
        UiDriver.Release();
        UiDriver.Wheel(0, 1);
        var left = content.AnchoredPosition;
        UiDriver.MoveTo(new(230, 150));
        Assert.Equal(left, content.AnchoredPosition);
    }

    [Fact]
    public void Bars_show_only_when_there_is_something_to_scroll_and_events_end_with_the_widget()
    {
        var node = Add<Image>(canvas, "scroll", w: View, h: View).Scenode;
        node.SetActive(false);
        var scroll = node.AddComponent<ZScrollRect>();
        scroll.Content = Add<RectTransform>(node, "content", h: 100);
        scroll.Horizontal = false;
        scroll.VerticalBar = Add<Scrollbar>(canvas, "bar");
        node.SetActive(true);
        var bar = scroll.VerticalBar.GetComponent<CanvasGroup>()!;
        Assert.Equal(0, bar.Alpha);
        var heard = new List<string>();
        for (var round = 0; round < 2; round++)
        {
            heard.Clear();
            scroll.OnContentSizeChangedEvent.AddListener(() => heard.Add("size"));
            scroll.onValueChangedEvent.AddListener(() => heard.Add("value"));
            scroll.Content.SizeDelta = new(100, 500);
            Assert.Equal(("size", 1f), (heard[^1], bar.Alpha));
            Frames(2);
            heard.Clear();
            scroll.VerticalNormalizedPosition = 0.2f;
            Frames(1);
            // A single entry also shows in the second round that UnInit dropped the listeners of
            // the first, which would be heard here as well.
            Assert.Equal(["value"], heard);
            scroll.UnInit();
            scroll.Content.SizeDelta = new(100, 100);
            Frames(1);
            Assert.Equal(["value"], heard);
            scroll.Init();
        }
    }

    [Fact]
    public void The_cell_in_the_middle_is_chosen_when_a_drag_ends()
    {
        var list = MakeView<ZLoopListView>(("mArrangeType", Orvex.ListItemArrangeType.LeftToRight), ("mIsCenter", true));
        // Removed at once and not at the end of the frame, because a ZScrollRect takes its place
        // on the same node right away.
        VeltObject.DestroyImmediate(list.GetComponent<ScrollRect>());
        var scroll = list.Scenode.AddComponent<ZScrollRect>();
        scroll.Content = (RectTransform)list.Transform.Find("content")!;
        list.ItemTmpletDataList.Add(new() { mItemTmplet = MakeTmplet("cell", 80, 80) });
        list.Scenode.SetActive(false);
        var carousel = list.Scenode.AddComponent<ZHouseLevelScroll>();
        (carousel.scrollRect, carousel.loopListView, carousel.centerRangex) = (scroll, list, 80);
        list.Scenode.SetActive(true);
        list.InitListView(7, (view, _) => view.NewListViewItem("cell"));
        var chosen = new List<int>();
        carousel.OnDragEndCb = chosen.Add;
        Frames(3);
        carousel.SetCenter(3);
        for (var round = 0; round < 2; round++)
        {
            UiDriver.MoveTo(new(200, 150));
            UiDriver.Drag(new(-100, 0));
            Frames(30);
            Assert.Equal([4 + round], list.SelectedList);
            // A drag of 100 is 1.25 cells of 80, so the nearest cell is one further on and the row
            // settles at -80, then at -160.
            Assert.Equal(-80 * (1 + round), list.ContainerTrans!.AnchoredPosition.X, 0.1f);
            Assert.Equal(1.2f, list.GetItemByItemIndex(4 + round)!.Transform.LocalScale.X, 0.01f);
        }
        Assert.Equal([4, 5], chosen);
    }

    [Fact]
    public void An_endless_row_brings_its_ends_together()
    {
        var item = MakeTmplet("item", 100, 100);
        var row = Make<TakeMedicineLoopScrollRect>(canvas, "row", ("templateItem_", item), ("padding_", 10f), ("motweenAnimTime_", 0.2f),
            ("rectContent_", Add<RectTransform>(canvas, "content")));
        // Items 1 to 3 lie to the right and 4 to 6 to the left, 100 + 10 = 110 apart, with 10 more
        // beside the middle one.
        Assert.Equal([0, 120, 230, 340, -340, -230, -120], Places(row));
        var came = new List<int>();
        row.MovebackEvent.AddListener(came.Add);
        row.MoveNext();
        row.MoveNext();   // one at a time
        Frames(20);
        // Each item has moved one place to the left, and item 4 went from the left end round to
        // the right one, which MovebackEvent tells. Going back takes it round again, hence "4 4"
        // below.
        Assert.Equal([-120, 0, 120, 230, 340, -340, -230], Places(row));
        row.SpecialResetAllItemPosAndScale(isMoveNext: false);
        Frames(20);
        Assert.Equal((0, "4 4"), (row.SelectItemIndex, string.Join(' ', came)));
        row.MoveNext();
        // Ends the move before it is done, so no third event may come.
        row.UnInit();
        Frames(20);
        Assert.Equal(2, came.Count);

        static IEnumerable<float> Places(TakeMedicineLoopScrollRect row) => row.GetAllItemScenode().Select(node => ((RectTransform)node.Transform).AnchoredPosition.X);
    }
}
