/*
 * Builds the lists, grids and templates that the tests in this namespace work on. MakeColumn and
 * PutRow switch the node off, add the list and its content, write the private fields and only then
 * switch it on, so the list starts with everything in place. MakeView leaves its node on, since
 * its views begin only when the test initialises them. Set and Get reach fields by name through
 * reflection, and Seen tells which cells are visible.
 */
using Engine.Tests;
using Orvex.ZUi;
using Screen.Tests.Widgets;
using VeltEngine;
using VeltEngine.UI;

namespace Screen.Tests.Lists;

/// <summary>Lists of 200 x 200 units in the middle of the canvas.</summary>
public abstract class ListStage : WidgetStage
{
    /// <summary>
    /// Ten rows fill the view exactly.
    /// </summary>
    protected const int View = 200, RowHeight = 20;

    /// <param name="source">Where the cells come from; by default they are there at once.</param>
    /// <param name="fields">What a template would have stored in the list.</param>
    protected ZLoopVerticalScrollRect MakeColumn(ZLoopScrollTmpletSource? source = null, int columns = 1, params (string Name, object Value)[] fields)
    {
        var node = Add<Image>(canvas, "list", w: View, h: View).Scenode;
        // An active node would start the list as soon as it is added, before it has content or a
        // template.
        node.SetActive(false);
        var list = node.AddComponent<ZLoopVerticalScrollRect>();
        var content = Add<RectTransform>(node, "content", w: 0);
        (content.AnchorMin, content.AnchorMax, content.Pivot, content.AnchoredPosition) = (new(0, 1), new(1, 1), new(0.5f, 1), default);
        if (columns == 1)
            content.Scenode.AddComponent<ZVerticalLayoutGroup>();
        else
        {
            // Several columns share the width by whole-number division: three get 66 units each.
            var grid = content.Scenode.AddComponent<ZGridLayoutGroup>();
            (grid.Constraint, grid.ConstraintCount, grid.CellSize) = (Constraint.FixedColumnCount, columns, new(View / columns, RowHeight));
        }
        // The content grows with its cells, so its height follows from those that exist just now.
        content.Scenode.AddComponent<ZContentSizeFitter>().verticalFit = ZContentSizeFitter.ZFitMode.PreferredSize;
        Set(list, "content_", content);
        Set(list, "horizontal_", false);
        Set(list, "scrollSensitivity_", 10f);
        list.TmpletSource = source ?? new ZLoopScrollTmpletSource();
        // A source handed in gets its template here too, so callers need not set one.
        Set(list.TmpletSource, "itemTmplet_", MakeCell());
        // These come after the defaults above and so can replace them, for instance
        // scrollSensitivity_.
        foreach (var (name, value) in fields)
            Set(list, name, value);
        node.SetActive(true);
        // The pointer has to be over the list for the wheel and for drags to reach it.
        UiDriver.MoveTo(new(200, 150));
        return list;
    }

    /// <summary>A list from left to right with cells of 20 x 20 units.</summary>
    protected static ZLoopHorizontalScrollRect PutRow(Scenode node)
    {
        node.SetActive(false);
        var row = node.AddComponent<ZLoopHorizontalScrollRect>();
        var content = Add<RectTransform>(node, "content", w: 0, h: 0);
        (content.AnchorMin, content.AnchorMax, content.Pivot, content.AnchoredPosition) = (new(0, 0), new(0, 1), new(0, 0.5f), default);
        content.Scenode.AddComponent<ZHorizontalLayoutGroup>();
        content.Scenode.AddComponent<ZContentSizeFitter>().horizontalFit = ZContentSizeFitter.ZFitMode.PreferredSize;
        var cell = MakeTmplet("cell", 20, 20);
        cell.AddComponent<ZLoopScrollRectItem>();
        Set(row, "content_", content);
        Set(row, "vertical_", false);
        // The row keeps the source that it made itself; only the template is added.
        Set(row.TmpletSource, "itemTmplet_", cell);
        node.SetActive(true);
        return row;
    }

    /// <summary>A view of one list or grid with a scroll rect beside it.</summary>
    protected T MakeView<T>(params (string Name, object Value)[] fields) where T : LoopViewBase
    {
        var node = Add<Image>(canvas, "view", w: View, h: View).Scenode;
        var scroll = node.AddComponent<ScrollRect>();
        // The scroll rect and its content are there before the view is added beside them.
        scroll.Content = Add<RectTransform>(node, "content", w: View);
        scroll.Horizontal = false;
        var view = node.AddComponent<T>();
        foreach (var (name, value) in fields)
            Set(view, name, value);
        UiDriver.MoveTo(new(200, 150));
        return view;
    }

    /// <summary>
    /// A template is switched off and has no parent, so it is never seen itself and only serves to
    /// be copied.
    /// </summary>
    protected static Scenode MakeTmplet(string name, float width, float height)
    {
        var node = new Scenode(name, typeof(RectTransform), typeof(Image));
        ((RectTransform)node.Transform).SizeDelta = new(width, height);
        node.SetActive(false);
        return node;
    }

    /// <summary>
    /// The value goes straight into the field, past any property setter, so nothing reacts to it by
    /// itself.
    /// </summary>
    protected static void Set(object target, string field, object? value) => FieldOf(target.GetType(), field).SetValue(target, value);

    protected static T Get<T>(object target, string field) => (T)FieldOf(target.GetType(), field).GetValue(target)!;

    /// <summary>Indices of the cells that lie in the view, if only in part, from top to bottom.</summary>
    protected static int[] Seen(ZLoopScrollRect list)
    {
        // A cell counts when its top is above the view's lower edge and its bottom below the upper
        // one. The margin of 0.01 leaves out cells that only touch: in a view from -100 to 100, a
        // cell with its top at -100 is not seen. The order is that of the children.
        var view = list.ViewRect.Rect;
        return [.. list.Content!.Cast<RectTransform>()
            .Select(cell => (cell, top: list.ViewRect.InverseTransformPoint(cell.TransformPoint(new Vector3(0, cell.Rect.Y + cell.Rect.Height))).Y))
            .Where(at => at.top > view.Y + 0.01f && at.top - at.cell.Rect.Height < view.Y + view.Height - 0.01f)
            .Select(at => at.cell.GetComponent<ZLoopScrollRectItem>()!.Index)];
    }

    /// <summary>
    /// Unlike MakeTmplet it adds the item component, from which Seen reads the index.
    /// </summary>
    static Scenode MakeCell()
    {
        var cell = new Scenode("cell", typeof(RectTransform), typeof(Image), typeof(ZLoopScrollRectItem));
        ((RectTransform)cell.Transform).SizeDelta = new(View, RowHeight);
        cell.SetActive(false);
        return cell;
    }
}
