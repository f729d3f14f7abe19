/*
 * Checks input that overlaps or is cut short: a ZTagGroup that gets a second count right after the
 * first, and a press or drag that does not end in the usual way. Presses are made by calling the
 * pointer handlers directly and stepping UpdateWidget by hand, after a real pause longer than the
 * threshold.
 */
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine.EventSystems;

namespace Screen.Tests.Lists;

public sealed class TagTests : ListStage
{
    [Fact]
    public void The_newest_count_holds_and_each_click_is_told_once()
    {
        var group = Make<ZTagGroup>(canvas, "tags", ("assetAddress", "ui/parts/tab"), ("onClickEvent_", new ZVeltEvent<int>()));
        // The second time the template is there, so that the first call is done before the next one.
        foreach (var expected in new int[][] { [0, 2], [4, 0, 2] })
        {
            var (told, ended) = (new List<int>(), new List<int>());
            Get<ZVeltEvent<int>>(group, "onClickEvent_").AddListener(told.Add);
            group.SetCount(5, 4, () => ended.Add(5));
            group.SetCount(3, 0, () => ended.Add(3));
            Until(() => told.Count > 0);
            Frames(5);
            group.items[2].button.OnPointerClick(new PointerEventData(null));
            // In the first pass the count of 5 is overtaken before it selects anything, so only 0
            // and the click on 2 are told. In the second it is done at once and tells its 4 first.
            Assert.Equal(expected, told);
            Assert.Equal(2, group.selected);
            // Whoever waits for the older one goes on, too.
            Assert.Equal([3, 5], ended.Order());
            group.ClearAll();
            Assert.Empty(group.items);
        }
    }

    [Fact]
    public void A_long_press_that_ended_beside_the_cell_leaves_the_next_one_alone()
    {
        var item = Make<ZLoopListViewItem>(canvas, "item", ("longPressThreshold_", 0.01f));
        var (pointer, began) = (new PointerEventData(null), 0);
        item.OnLongPressEvent.AddListener(() => began++);
        for (var press = 1; press <= 2; press++)
        {
            item.OnPointerDown(pointer);
            Thread.Sleep(20);
            item.UpdateWidget(0.02f);
            // A second step within the same press must not begin it again, so began rises by one
            // for each press.
            item.UpdateWidget(0.02f);
            item.OnPointerUp(pointer);
            Assert.Equal(press, began);
        }
    }

    [Fact]
    public void What_goes_away_while_it_is_held_is_let_go()
    {
        var item = Make<ZLoopListViewItem>(canvas, "item", ("longPressThreshold_", 0.01f));
        var list = MakeView<ZLoopListView>();
        var (pointer, began) = (new PointerEventData(null), 0);
        item.OnLongPressEvent.AddListener(() => began++);
        item.OnPointerDown(pointer);
        list.OnBeginDrag(pointer);
        foreach (var node in new[] { item.Scenode, list.Scenode })
        {
            // Had the press outlived this, the pause and the step below would begin a long press.
            node.SetActive(false);
            node.SetActive(true);
        }
        Thread.Sleep(20);
        item.UpdateWidget(0.02f);
        Assert.Equal(0, began);
        Assert.False(list.IsDraging);
    }
}
