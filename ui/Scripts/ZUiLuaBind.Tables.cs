/*
 * Builds the script tables that mirror a view. A root or container table holds its parts by key,
 * and bindSubTables calls the builders again for the containers inside. NewTable gives a table its
 * component, object and transform, to which the callers add shared functions and parts; binders
 * get theirs from lists of infos. A child is pushed above its parent's table and SetField then
 * moves it into that table, so pushes and stores must stay paired.
 */
using VeltEngine.Lua;

namespace Orvex.ZUi;

// Each of these leaves one new table on the stack.
partial class ZUiLuaBind
{
    /// <summary>
    /// Stack slots reserved anew for each table or array, so that nesting does not use up the room
    /// of the outer ones.
    /// </summary>
    const int ValuesOfTable = 12;

    static void pushRootTable(LuaStack stack, ZContainer container)
    {
        // Six stands for three references and three functions. With 2 container keys and 3 widget
        // keys the table is sized for 11 fields.
        var table = NewTable(stack, container, 6 + CountParts(container));
        var functions = ViewFunctions.Of(stack);
        Set(stack, table, SET_VISIBLE_NAME, functions.SetContainerVisible);
        Set(stack, table, INIT_NAME, functions.Init);
        Set(stack, table, UNINIT_NAME, functions.UnInit);
        bindSubTables(stack, container.SubContainers, container.SubWidgets);
    }

    static void pushContainerTable(LuaStack stack, ZContainer container)
    {
        var table = NewTable(stack, container, 4 + CountParts(container));
        Set(stack, table, SET_VISIBLE_NAME, ViewFunctions.Of(stack).SetContainerVisible);
        bindSubTables(stack, container.SubContainers, container.SubWidgets);
    }

    static void pushWidgetTable(LuaStack stack, ZWidget widget)
    {
        var table = NewTable(stack, widget, 4 + widget.Widgets.Length);
        Set(stack, table, SET_VISIBLE_NAME, ViewFunctions.Of(stack).SetWidgetVisible);
        // Components with the same ShortName share a field, and the last one stays.
        foreach (var component in widget.Widgets)
            Set(stack, table, component.ShortName, component);
    }

    static void bindSubTables(LuaStack stack, ZContainerListDictionary subContainers, ZWidgetListDictionary subWidgets)
    {
        // The parent's table must be on top at entry. Its index is kept because the pushes below
        // move the top.
        var table = stack.Count;
        foreach (var (key, list) in subContainers)
        {
            // A key with a missing or empty list throws, and with it the building of the tables
            // around it ends.
            if (list is not { Count: > 0 })
                throw new InvalidOperationException($"container:{key} bind nothing");
            // One container is stored as its own table, several as an array, so scripts see a
            // different shape for each case.
            if (list.Count == 1)
                pushContainerTable(stack, list[0]);
            else
                PushArray(stack, list, static (_, _) => true, pushContainerTable);
            stack.SetField(table, key);
        }
        foreach (var (key, list) in subWidgets)
        {
            if (list is not { Count: > 0 })
                throw new InvalidOperationException($"widget:{key} bind nothing");
            // The length of the list decides, not the number of widgets with BindLua: of two
            // widgets with one bound, scripts get an array of one.
            if (list.Count > 1)
                PushArray(stack, list, static (list, i) => list[i].BindLua, pushWidgetTable);
            else if (list[0].BindLua)
                pushWidgetTable(stack, list[0]);
            else
                continue;
            // Needs a pushed value, which is why a single widget without BindLua leaves by
            // continue.
            stack.SetField(table, key);
        }
    }

    static void bindBinderInfoList(LuaStack stack, ZUIBinder binder)
    {
        var table = NewTable(stack, binder, 3 + binder.UIBinderList.Count + binder.OverrideUIBinderList.Count);
        pushBinderInfoList(stack, table, binder, binder.UIBinderList);
        // Runs second, so that an entry here replaces one of the same name from the first list.
        pushBinderInfoList(stack, table, binder, binder.OverrideUIBinderList);
    }

    static void pushBinderInfoList(LuaStack stack, int table, ZUIBinder binder, List<UIBinderInfo> list)
    {
        foreach (var info in list)
        {
            if (info == null)
                continue;
            // A null entry is skipped, but one that reports IsNull throws with the binder's name
            // to help find it.
            if (info.IsNull)
                throw new InvalidOperationException("UIBinder exception, please check binderInfo : " + binder.Name);
            // A nested binder becomes a table with lists of its own, to any depth; other
            // components are stored directly.
            if (info.Type == UIBinderType.ZUIBinder)
                bindBinderInfoList(stack, (ZUIBinder)info.Comp!);
            else
                stack.Push(info.Comp);
            stack.SetField(table, info.Name);
        }
    }

    static int NewTable(LuaStack stack, Component owner, int fields)
    {
        stack.Reserve(ValuesOfTable);
        stack.NewTable(0, fields);
        // Counted from the bottom, the index stays right while children are pushed above the
        // table.
        var table = stack.Count;
        Set(stack, table, REF_NAME, owner);
        Set(stack, table, GO_REF_NAME, owner.Scenode);
        Set(stack, table, TRANS_REF_NAME, owner.Transform);
        return table;
    }

    static void PushArray<T>(LuaStack stack, List<T> list, Func<List<T>, int, bool> isShown, Action<LuaStack, T> push)
    {
        stack.Reserve(ValuesOfTable);
        stack.NewTable(list.Count);
        var array = stack.Count;
        // Counts only what is shown, so the array starts at 1 and has no gaps: with the second of
        // three hidden, the third lands at 2.
        var items = 0;
        for (var i = 0; i < list.Count; i++)
            if (isShown(list, i))
            {
                push(stack, list[i]);
                stack.SetItem(array, ++items);
            }
    }

    /// <summary>
    /// Counts keys, not parts, since the parts under one key share one field.
    /// </summary>
    static int CountParts(ZContainer container) => container.SubContainers.Count + container.SubWidgets.Count;
}
