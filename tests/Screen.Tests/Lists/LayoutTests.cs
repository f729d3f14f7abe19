/*
 * Checks the size and place that layout components give to rectangles, and the exchange of items
 * by dragging. AddWithChildren makes a parent 300 wide with children 40 high, and Places reads
 * their positions as one flat list of x and y. The flow layouts act when SetLayoutGroup is called,
 * while the size fitter and the drag need Frames to pass. Private settings are written with Set
 * from ListStage.
 */
using Engine.Tests;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI;

namespace Screen.Tests.Lists;

public sealed class LayoutTests : ListStage
{
    /// <summary>
    /// The element asks for at least 40, the fitter allows 100 to 300. Only
    /// PreferredUntilMinOrMaxSize heeds the fitter's limits: 80 becomes 100, 200 stays and 400
    /// becomes 300. Unconstrained leaves the 50 with which the rectangle was made.
    /// </summary>
    [Theory]
    [InlineData(ZContentSizeFitter.ZFitMode.PreferredSize, 400, 400)]
    [InlineData(ZContentSizeFitter.ZFitMode.MinSize, 400, 40)]
    [InlineData(ZContentSizeFitter.ZFitMode.PreferredUntilMinOrMaxSize, 80, 100)]
    [InlineData(ZContentSizeFitter.ZFitMode.PreferredUntilMinOrMaxSize, 200, 200)]
    [InlineData(ZContentSizeFitter.ZFitMode.PreferredUntilMinOrMaxSize, 400, 300)]
    [InlineData(ZContentSizeFitter.ZFitMode.Unconstrained, 400, 50)]
    public void A_rectangle_takes_the_size_that_its_content_asks_for(ZContentSizeFitter.ZFitMode mode, float preferred, float expected)
    {
        var element = Add<LayoutElement>(canvas, "element");
        (element.minHeight, element.preferredHeight) = (40, preferred);
        var fitter = element.Scenode.AddComponent<ZContentSizeFitter>();
        Set(fitter, "minHeight_", 100f);
        Set(fitter, "maxHeight_", 300f);
        fitter.verticalFit = mode;
        Frames(1);
        Assert.Equal(expected, ((RectTransform)fitter.Transform).Rect.Height);
    }

    /// <summary>
    /// OutSide takes the larger ratio: 2160 / 1920 = 1.125 makes 1080 into 1215, and 1200 / 1080
    /// makes 1920 into 2133.3. Inside takes the smaller one, here 1. FitWidth leaves the height of
    /// 50, and None the whole 100 x 50.
    /// </summary>
    [Theory]   // drawn for 1920 x 1080
    [InlineData(ScreenFitType.FullScreenOutSide, 2160, 1080, 2160, 1215)]
    [InlineData(ScreenFitType.FullScreenOutSide, 1920, 1200, 2133, 1200)]
    [InlineData(ScreenFitType.FullScreenInside, 2160, 1080, 1920, 1080)]
    [InlineData(ScreenFitType.FitWidth, 1920, 1200, 1920, 50)]
    [InlineData(ScreenFitType.StretchToScreen, 2160, 1080, 2160, 1080)]
    [InlineData(ScreenFitType.None, 2160, 1080, 100, 50)]
    public void Pictures_of_one_resolution_fit_another(ScreenFitType fit, float width, float height, float expectedWidth, float expectedHeight)
    {
        var before = ZUiRoot.Instance.CurCanvasSize;
        Set(ZUiRoot.Instance, "<CurCanvasSize>k__BackingField", new Vector2(width, height));
        var picture = Make<ZAspectFitter>(canvas, "picture", ("CurFitType", fit));
        // The picture has taken its size while it was made, so the shared root gets its own size
        // back before anything can fail.
        Set(ZUiRoot.Instance, "<CurCanvasSize>k__BackingField", before);
        Assert.Equal((expectedWidth, expectedHeight), (MathF.Floor(((RectTransform)picture.Transform).Rect.Width), MathF.Floor(((RectTransform)picture.Transform).Rect.Height)));
    }

    [Theory]
    [InlineData(250, true, new float[] { 0, 0, 100, 0, 0, -40 }, 250, 80)]
    [InlineData(90, false, new float[] { 0, 0, 0, -40, 100, 0 }, 200, 90)]
    public void Children_flow_into_lines(float limit, bool rows, float[] places, float width, float height)
    {
        var flow = AddWithChildren<ZUnevenGridLayoutEx>(100, 100, 100);
        (flow.MaxWidth, flow.MaxHight, flow.IsHorizontal) = (limit, limit, rows);
        flow.SetLayoutGroup();
        Assert.Equal(places, Places(flow));
        Assert.Equal(new Vector2(width, height), ((RectTransform)flow.Transform).SizeDelta);
    }

    /// <summary>
    /// The second child starts at 10 + 100 + 5 = 115. The third would end at 320, past 300, so it
    /// goes down by 40 + 5. With a block height of 40 there is no room below, and it starts a new
    /// block at 300 + 10 = 310. The width ends one spacing after the last child: 220 or 415.
    /// </summary>
    [Theory]
    [InlineData(0, new float[] { 10, 0, 115, 0, 10, -45 }, 220, 85)]
    [InlineData(40, new float[] { 10, 0, 115, 0, 310, 0 }, 415, 40)]    // beside the full block
    public void Full_blocks_stand_beside_each_other(float blockHeight, float[] places, float width, float height)
    {
        var flow = AddWithChildren<ZUnevenGridLayoutAuto>(100, 100, 100);
        (flow.Left, flow.Right, flow.Spacing, flow.MaxWidth, flow.MaxHight) = (10, 10, 5, 300, blockHeight);
        flow.SetLayoutGroup();
        Assert.Equal(places, Places(flow));
        Assert.Equal(new Vector2(width, height), ((RectTransform)flow.Transform).SizeDelta);
    }

    [Fact]
    public void Rows_take_as_many_items_as_fit()
    {
        var grid = AddWithChildren<ZUnevenGridLayout>(100, 100, 100);
        var row = MakeTmplet("row", 350, 40);
        row.AddComponent<HorizontalLayoutGroup>().Padding = new() { Left = 5, Right = 5 };
        row.GetComponent<HorizontalLayoutGroup>()!.Spacing = 10;
        Set(grid, "itemRootTemplate_", row);
        grid.SetLayoutGroup();
        // Two items need 5 + 100 + 10 + 100 + 5 = 220. Three would need 330, which is more than
        // the grid's 300, though less than the template's 350.
        Assert.Equal([2, 1], grid.Transform.Select(line => line.ChildCount));
        grid.SetLayoutGroup();
        // The first call moved the items into the rows, so the grid's own children were rows, and
        // the second call leaves none of them.
        Assert.Equal(0, grid.Transform.ChildCount);
    }

    /// <summary>An item that is switched off on its way, and one that is drawn while nobody may draw any more.</summary>
    [Fact]
    public void Drawn_items_change_places_and_every_drag_ends()
    {
        var rect = AddWithChildren<ZDragSwitchRect>(50, 50, 50);
        (rect.Content, rect.interactable, rect.Horizontal) = ((RectTransform)rect.Transform, true, true);
        Set(rect, "moveDuration_", 0.1f);
        rect.Scenode.AddComponent<HorizontalLayoutGroup>();
        var items = rect.Transform.Select(child => child.Scenode.AddComponent<ZDragSwitchItem>()).ToArray();
        var layout = rect.GetComponent<HorizontalLayoutGroup>()!;
        Frames(2);

        Draw(items[0], 50);
        // While an item is drawn the layout is off, or it would pull the item back to its place.
        Assert.False(layout.Enabled);
        UiDriver.Release();
        Frames(20);
        Assert.Equal([items[1], items[0], items[2]], rect.Transform.Select(child => child.GetComponent<ZDragSwitchItem>()));
        Assert.True(layout.Enabled);

        Draw(items[0], 10);
        // The drag has begun already, so the release must still end it and switch the layout on
        // again.
        rect.interactable = false;
        UiDriver.Release();
        Frames(20);
        Assert.True(layout.Enabled);

        rect.interactable = true;
        Draw(items[0], 10);
        items[0].Scenode.SetActive(false);
        // Switching off the drawn item ends its drag at once, before the button is released.
        Assert.True(layout.Enabled);
        UiDriver.Release();

        items[0].Scenode.SetActive(true);
        Frames(2);
        Draw(items[0], 50);
        // After the first exchange items[2] stands to the right of items[0], so it is the
        // neighbour whose place is being taken that vanishes here.
        items[2].Scenode.SetActive(false);
        UiDriver.Release();
        Frames(20);
        Assert.True(layout.Enabled);
    }

    /// <summary>
    /// The button stays down, so the caller has to release it.
    /// </summary>
    static void Draw(ZDragSwitchItem item, float by)
    {
        UiDriver.MoveTo(UiDriver.MiddleOf(item));
        UiDriver.Drag(new(by, 0), release: false);
    }

    T AddWithChildren<T>(params float[] widths) where T : Component
    {
        var parent = Add<T>(canvas, "parent", w: 300);
        foreach (var width in widths)
        {
            var child = Add<Image>(parent.Scenode, "child", w: width, h: 40).RectTransform;
            // Anchors and pivot in the upper left corner make positions count from there, with y
            // going negative downwards.
            child.AnchorMin = child.AnchorMax = child.Pivot = new(0, 1);
        }
        return parent;
    }

    /// <summary>
    /// Adding 0 turns a negative zero into a plain one.
    /// </summary>
    static float[] Places(Component flow) => [.. flow.Transform.Cast<RectTransform>().SelectMany(child => new[] { child.AnchoredPosition.X, child.AnchoredPosition.Y + 0 })];
}
