/*
 * Checks that a panel scales its descendants along with itself, and that making a preview
 * component logs an error that names its node.
 */
using Data.Tests;
using Orvex.ZUi;
using VeltEngine;

namespace Screen.Tests.Widgets;

public sealed class SizeTests : WidgetStage
{
    [Fact]
    public void A_panel_and_all_in_it_change_their_size_together()
    {
        var spared = Add<RectTransform>(canvas, "spared", w: 30, h: 30);
        var panel = Make<ZUISyncScaleByAnchorPos>(canvas, "panel", ("defaultSize_", new Vector2(200, 100)), ("ignoreGos_", new List<Scenode> { spared.Scenode }));
        var inner = Add<RectTransform>(panel.Scenode, "inner", w: 100, h: 40);
        spared.SetParent(panel.Transform, false);
        var below = Add<RectTransform>(spared.Scenode, "below", w: 10, h: 20);
        // The tree has to be complete before this call gathers the rects that SetSize will scale.
        panel.CollectChildRect();
        panel.SetSize(new(100, 0), false);
        // The width goes from 200 to 100, so inner shrinks from 100 to 50 and below from 10 to 5;
        // the 0 for the height leaves heights alone. The ignored node keeps its 30, though its
        // child is scaled.
        Assert.Equal((new Vector2(50, 40), new Vector2(30, 30), new Vector2(5, 20)), (inner.Rect.Size, spared.Rect.Size, below.Rect.Size));
        panel.ResetSize();
        Assert.Equal((new Vector2(200, 100), new Vector2(100, 40)), (((RectTransform)panel.Transform).Rect.Size, inner.Rect.Size));
    }

    [Fact]
    public void What_only_authors_should_see_is_complained_of() =>
        Assert.Contains("slot", Assert.Single(LoggedErrors.During(() => Make<ZUIPreviewTmpletItemComp>(canvas, "slot"))));
}
