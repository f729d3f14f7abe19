/*
 * Rebuilds the attribute lines of the selected entity in every LateUpdate and draws them in the
 * right window, all of them or those that match the search. cache_ owns the lines between two
 * updates; drawing and sending just read them. With a server set, the entity list goes out before
 * the rebuild and the attributes after it.
 */
using System.Buffers;
using VeltEngine;
using VeltEngine.UI.Immediate;

namespace Orvex.Development;

/// <summary>Shows the attributes of the chosen entity, or sends them to a tool.</summary>
public sealed partial class RuntimeAttrDebugView : EntityListDebgugView
{
    const int HeightOfMatch = 20;

    readonly OrderedDictionary<uint, LogAttrItem> cache_ = [];
    readonly List<uint> parrenItems_ = [];
    readonly List<FilterItem> filterItems = [];
    GuiStyle? copyStyle;

    protected override void LateUpdate()
    {
        if (Server)
            SendEntities();
        // The lines go back to the pool before the dictionary lets go of them, or the pool would
        // never see them again.
        foreach (var line in cache_.Values)
            line.Recycle();
        cache_.Clear();
        // Without a target or a model cache_ stays empty, and a tool then receives an empty array.
        if (selectTarget?.Model is { } model)
        {
            AttrDebugViewUtils.GetCurAttrs(cache_, model.EntityAttrs, false);
            AttrDebugViewUtils.GetCurAttrs(cache_, model.Attrs, true);
        }
        if (Server)
            SendAttributes();
    }

    protected override void OnRightWindowGUI(Gui gui, Rect viewRect)
    {
        if (selectTarget is null)
        {
            gui.Label("选中一个实体查看属性", LabelStyleNomal);
            return;
        }
        base.OnRightWindowGUI(gui, viewRect);
        AttrDebugViewUtils.PatternMatching(parrenItems_, searchPatternRight, cache_, filterItems);
        // Keeps the position within the matches: 5 of them allow 0 to 100, so a position far down
        // the full list doesn't leave them out of view.
        if (searchPatternRight != "" && parrenItems_.Count > 0)
            rightScrollPos.Y = Math.Clamp(rightScrollPos.Y, 0, HeightOfMatch * parrenItems_.Count);
        using (gui.Scroll(ref rightScrollPos))
            if (searchPatternRight == "")
                foreach (var line in cache_.Values)
                    drawItem(gui, line, viewRect.Width);
            else
                foreach (var key in parrenItems_)
                    drawItem(gui, cache_[key], viewRect.Width);
        HandleScrollDrag(gui, viewRect, ref rightScrollPos);
    }

    void drawItem(Gui gui, LogAttrItem line, float width)
    {
        using (gui.Row())
        {
            if (gui.Button("Copy", copyStyle ??= gui.Skin.Button with { FontSize = entFontSize - 8, Padding = 4 }, height: entFontSize - 4))
                SystemClipboard.Text = line.ToString();
            // The text is copied to a rented array to spare a string for each line and frame. The
            // array can be longer than asked for, hence the slice by written.Length.
            var written = line.Write();
            var text = ArrayPool<char>.Shared.Rent(written.Length);
            written.CopyTo(0, text, written.Length);
            gui.Label(text.AsSpan(0, written.Length).TrimEnd('\n'), LabelStyleNomal, height: entFontSize - 4);
            ArrayPool<char>.Shared.Return(text);
        }
        DrawLine(gui, width, 2);
    }
}
