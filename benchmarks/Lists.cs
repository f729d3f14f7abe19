/*
 * Scrolls a list of 10,000 rows by a page in each frame, once with the engine's looping list and
 * once with Avalonia's virtualizing panel. Both are built and checked before the timing starts, so
 * that neither side can win by showing nothing. Neither toolkit runs a loop of its own here: every
 * frame is driven by hand, through ForceUpdateCanvases on one side and the dispatcher and render
 * timer on the other. Open and Set also serve the map's measure.
 */
using System.Reflection;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Presenters;
using Avalonia.Controls.Templates;
using Avalonia.Headless;
using Avalonia.Threading;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.EventSystems;
using Canvas = VeltEngine.Canvas;

namespace Benchmarks;

static class Lists
{
    /// <summary>
    /// A page holds 300 / 20 = 15 rows, and the whole list is 200,000 high.
    /// </summary>
    const int Rows = 10_000, RowHeight = 20, Page = 300, Width = 400, Frames = 100;

    /// <summary>A long list that goes on by a page in every frame and begins anew at its end.</summary>
    [Measure("ui/list")]
    public static Result Scrolled()
    {
        var (list, peer) = (MakeList(), MakePeer());
        var wheel = new PointerEventData(null) { ScrollDelta = new(0, -Page) };
        list.OnScroll(wheel);
        // One page must bring the list to item 14 at least, 300 / 20 - 1; the one less leaves room
        // for a row kept above the edge.
        global::Assert.True(list.FirstItemIndex >= Page / RowHeight - 1, $"The list shows item {list.FirstItemIndex}.");
        return Result.Compare(() =>
        {
            for (var i = 0; i < Frames; i++)
            {
                list.OnScroll(wheel);
                Canvas.ForceUpdateCanvases();
                if (list.VerticalNormalizedPosition >= 1)
                    list.SetVerticalNormalizedPosition(0);
            }
        }, () =>
        {
            for (var i = 0; i < Frames; i++)
            {
                var next = peer.Offset.Y + Page;
                // The last offset that still fills the page is 199,700. From 199,500 the next
                // would be 199,800, so the peer goes back to 0.
                peer.Offset = new(0, next > Rows * RowHeight - Page ? 0 : next);
                // The jobs lay out the rows for the new offset, and the tick then renders them.
                Dispatcher.UIThread.RunJobs();
                AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            }
        }, Frames);
    }

    static ZLoopVerticalScrollRect MakeList()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        VeltEngine.Screen.SetResolution(Width, Page, false);
        var canvas = new Scenode("canvas", typeof(Canvas));
        var row = new Scenode("row", typeof(RectTransform), typeof(VeltEngine.UI.Image), typeof(ZLoopScrollRectItem));
        ((RectTransform)row.Transform).SizeDelta = new(Width, RowHeight);
        // The row is only the template that the list copies, so it is not shown itself.
        row.SetActive(false);

        var node = new Scenode("list", typeof(RectTransform));
        // Inactive until its private fields are set, so that the list does not wake up without
        // content and template.
        node.SetActive(false);
        node.Transform.SetParent(canvas.Transform, false);
        ((RectTransform)node.Transform).SizeDelta = new(Width, Page);
        var content = (RectTransform)new Scenode("content", typeof(RectTransform), typeof(ZVerticalLayoutGroup), typeof(ZContentSizeFitter)).Transform;
        // The anchors stretch the content along the upper edge and the pivot lies at its top, so
        // it grows downwards as the fitter follows the height of the rows.
        content.SetParent(node.Transform, false);
        (content.AnchorMin, content.AnchorMax, content.Pivot, content.SizeDelta) = (Vector2.Up, Vector2.One, new(0.5f, 1), default);
        content.GetComponent<ZContentSizeFitter>()!.verticalFit = ZContentSizeFitter.ZFitMode.PreferredSize;
        var list = node.AddComponent<ZLoopVerticalScrollRect>();
        Set(list, "content_", content);
        Set(list.TmpletSource, "itemTmplet_", row);
        node.SetActive(true);
        // The count comes after activation, and the step after it lets the first rows appear
        // before the first scroll.
        list.UpdateCount(Rows);
        EngineHost.Step(0.02f);
        return list;
    }

    static ScrollViewer MakePeer()
    {
        // Sets up the platform without a main loop, which is why jobs and ticks have to be run by
        // hand.
        AppBuilder.Configure<Avalonia.Application>().UseHeadless(new AvaloniaHeadlessPlatformOptions()).SetupWithoutStarting();
        var items = new ItemsControl
        {
            ItemsSource = Enumerable.Range(0, Rows).ToArray(),
            ItemsPanel = new FuncTemplate<Panel?>(() => new VirtualizingStackPanel()),
            ItemTemplate = new FuncDataTemplate<int>((_, _) => new Border { Height = RowHeight, Background = Avalonia.Media.Brushes.White }, supportsRecycling: true),
            // Without a theme there are no templates.
            Template = new FuncControlTemplate<ItemsControl>((owner, _) => new ItemsPresenter { [~ItemsPresenter.ItemsPanelProperty] = owner[~ItemsControl.ItemsPanelProperty] }),
        };
        // The scroll viewer finds its presenter by this name in the name scope, so both the name
        // and the registration are needed.
        var scroll = new ScrollViewer
        {
            Content = items,
            Template = new FuncControlTemplate<ScrollViewer>((_, scope) => new ScrollContentPresenter { Name = "PART_ContentPresenter" }.RegisterInNameScope(scope)),
        };
        Open(scroll, Width, Page);
        // A smaller extent than 200,000 would mean that rows are missing or have no height.
        if (scroll.Extent.Height < Rows * RowHeight)
            throw new InvalidOperationException($"The peer shows {scroll.Extent}.");
        return scroll;
    }

    /// <summary>Shows a peer in a window of its own.</summary>
    internal static void Open(Control content, int width, int height)
    {
        new Window
        {
            Width = width, Height = height, Content = content,
            // Without a theme there are no templates.
            Template = new FuncControlTemplate<Window>((owner, scope) => new ContentPresenter { Name = "PART_ContentPresenter", [~ContentPresenter.ContentProperty] = owner[~ContentControl.ContentProperty] }.RegisterInNameScope(scope)),
        }.Show();
        // Runs the layout that Show has queued, so that callers can read sizes at once.
        Dispatcher.UIThread.RunJobs();
    }

    /// <summary>
    /// Fills a private field that an editor would otherwise fill. Reflection does not return the
    /// private fields of base classes, so the search climbs from the object's own type until one
    /// declares the name. Some type must declare it, or the climb runs past object and throws.
    /// </summary>
    internal static void Set(object target, string field, object value)
    {
        var type = target.GetType();
        while (type!.GetField(field, BindingFlags.Instance | BindingFlags.NonPublic) is null)
            type = type.BaseType;
        type.GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(target, value);
    }
}
