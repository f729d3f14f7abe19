/*
 * Draws the inspector in immediate mode: the choice buttons, two lists of methods, the message
 * list and the chosen message's text. Drawing and input happen in the same calls, so a click
 * changes the shared state at once through Show, Select, Clear or Save. The method rows come from
 * ListMethods, which runs once the method tables are loaded. Messages are read from the list that
 * TakePending fills, and that happens only at the end of a painting pass.
 */
using System.Globalization;
using VeltEngine;
using VeltEngine.UI.Immediate;

namespace Orvex.Development;

public sealed partial class ProtocolInspectShare
{
    static readonly Color hovered = new(0, 1, 0, 0.1f), chosen = new(0.15555556f, 0.3288889f, 0.48f), line = new(0.5f, 0.5f, 0.5f);

    /// <summary>Only methods whose name is contained in it, or contains it, are listed.</summary>
    public string MethodSearch = "";

    readonly GuiStyle plain, heading, button, sent, slow, failed;
    /// <summary>
    /// Label is what the row shows, Method the key into the shown choices. One name can stand in
    /// several rows, and ticking one ticks them all.
    /// </summary>
    readonly List<(string Method, string Label)> callRows = [], notificationRows = [];
    Vector2 callScroll, notificationScroll, messageScroll, detailScroll;
    string showCountText = "50";

    public void DrawChoices(Gui gui)
    {
        using var row = gui.Row(gui.Skin.Box);
        if (gui.Button("全选", button))
            ShowAll(static _ => true);
        if (gui.Button("取消全选", button))
            ShowAll(static _ => false);
        if (gui.Button("反选", button))
            ShowAll(static isShown => !isShown);
    }

    public void DrawCalls(Gui gui, float height) => DrawMethods(gui, "client 2 server", callRows, ref callScroll, height);
    public void DrawNotifications(Gui gui, float height) => DrawMethods(gui, "server 2 client", notificationRows, ref notificationScroll, height);

    public void DrawMessages(Gui gui)
    {
        if (DrawTools(gui))
            return;
        // Starts so that only the last ShowCount messages are drawn: with 120 messages and a count
        // of 50, indexes 70 to 119.
        using (gui.Scroll(ref messageScroll))
            for (var i = Math.Max(messages.Count - ShowCount, 0); i < messages.Count; i++)
                DrawMessage(gui, messages[i]);
        // Pending messages join after the loop and only while painting, so the list does not grow
        // while it is being walked.
        if (gui.IsPainting)
            TakePending();
    }

    public void DrawDetail(Gui gui, Rect place)
    {
        using var area = gui.Area(place, gui.Skin.Window);
        if (gui.Button("复制", button))
            SystemClipboard.Text = Detail;
        using var view = gui.Scroll(ref detailScroll);
        gui.Label(Detail, plain);
    }

    /// <returns>whether the list was emptied</returns>
    bool DrawTools(Gui gui)
    {
        using var row = gui.Row(gui.Skin.Box);
        if (gui.Button("清除数据", button))
        {
            Clear();
            return true;
        }
        if (gui.Button("保存数据", button))
            Save();
        gui.Label("显示数量:", plain);
        // Text that is no number, or that equals the present count, is left as typed.
        if (gui.TextField("ShowCount", ref showCountText, null, 48) && int.TryParse(showCountText, CultureInfo.InvariantCulture, out var count) && count != ShowCount)
        {
            ShowCount = count;
            // The setter may change the value, so the box is filled again from the property and
            // not from what was typed.
            showCountText = ShowCount.ToString(CultureInfo.InvariantCulture);
        }
        if (gui.Button("暂停", IsPaused ? button with { Background = chosen } : button))
            IsPaused = !IsPaused;
        gui.Label($"数量:{messages.Count}", plain);
        gui.Label(SavedFile, plain);
        return false;
    }

    void DrawMessage(Gui gui, MessageItem message)
    {
        // The first match wins: a sent message has its own colour, and a reply both slow and
        // failed shows as slow. A null IsValid draws plain, since only false counts as failed.
        var style = message.MsgType == MessageTypeInspect.Send ? sent : message.IsSlow ? slow : message.IsValid == false ? failed : plain;
        var place = gui.Next(height: gui.LineHeight(style.FontSize));
        if (message == Selected)
            gui.Fill(place, chosen);
        if (gui.Button(place, message.MsgType == MessageTypeInspect.Send ? $"{message.MessageTitle}[{ReturnOf(message)}]" : message.MessageTitle, style))
            Select(message);
        // A rule one unit high that stops 100 short of the row's width, but is never narrower than
        // 1.
        gui.Fill(gui.Next(Math.Max(place.Width - 100, 1), 1), line);
    }

    /// <summary>
    /// Return types are known only from the script method table, so messages from compiled code, or
    /// of methods not in it, show "void".
    /// </summary>
    string ReturnOf(MessageItem message) =>
        message.IsLua && scriptMethods.TryGetValue(message.Uuid, out var methods) && methods.TryGetValue(message.MethodName, out var method) ? method.Ret : "void";

    void DrawMethods(Gui gui, string title, List<(string Method, string Label)> rows, ref Vector2 scroll, float height)
    {
        gui.Label($"========================{title}========================", heading);
        // Takes off the heading and its spacing, so that heading and list together fit the height
        // the caller gave.
        height -= gui.LineHeight(heading.FontSize) + 2 * gui.Skin.Spacing;
        var (rowHeight, hidden, y) = (gui.LineHeight(plain.FontSize), 0f, 0f);
        using var view = gui.Scroll(ref scroll, height: height);
        foreach (var (method, label) in rows)
        {
            if (!IsWanted(method))
                continue;
            // There are hundreds, of which few are in view.
            var step = rowHeight + gui.Skin.Spacing;
            // Here y is the bottom of the row, counted over wanted rows only. With a step of 24, a
            // scroll of 100 and a height of 200, rows 1 to 4 end at 96 or less and are skipped,
            // row 5 ends at 120 and is drawn, and row 14 ends at 336, past the limit of 324.
            if ((y += step) < scroll.Y || y > scroll.Y + height + step)
            {
                hidden += step;
                continue;
            }
            // One gap stands in for the skipped rows above, so the drawn row sits where it would
            // with all of them present.
            gui.Space(hidden);
            hidden = 0;
            DrawMethod(gui, method, label, gui.Next(height: rowHeight));
        }
        // Skipped rows at the end still take up room; without this the scroll range would shrink
        // to the rows drawn so far.
        if (hidden > 0)
            gui.Next(1, hidden);
    }

    void DrawMethod(Gui gui, string method, string label, Rect row)
    {
        var isShown = IsShown(method);
        gui.Fill(new Rect(row.X, row.Y + 2, row.Height - 4, row.Height - 4), isShown ? plain.TextColor : line);
        if (gui.Button(new Rect(row.X + row.Height, row.Y, row.Width - row.Height, row.Height), label, plain))
            Show(method, !isShown);
        if (gui.IsHovered(row))
            gui.Fill(row, hovered);
    }

    /// <summary>
    /// Matching works both ways and ignores case, so a pasted "[GetInfo](lua)" still finds GetInfo.
    /// An empty search matches every method.
    /// </summary>
    bool IsWanted(string method) =>
        method.Contains(MethodSearch, StringComparison.OrdinalIgnoreCase) || MethodSearch.Contains(method, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Reads the finished tables and appends, so it must run once, after both kinds of methods are
    /// found. Compiled calls come before script calls.
    /// </summary>
    void ListMethods()
    {
        foreach (var (_, methods) in compiledMethods)
            callRows.AddRange(methods.Values.Select(method => (method.Name, $"{method.Name}[{method.DeclaringType!.Name}](cs)")));
        foreach (var (_, methods) in scriptMethods)
            callRows.AddRange(methods.Values.Select(method => (method.Name, $"[{method.Name}{method.ProxyName}](lua)")));
        notificationRows.AddRange(notifications.Select(method => (method.Name, $"{method.Name}[{method.DeclaringType!.Name}](cs)")));
    }
}
