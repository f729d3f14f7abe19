/*
 * Builds the nested tables in which scripts read the conditions, stages and actions of an
 * interaction. The getters by uuid find the template through its host and hand the configured rows
 * to ListOf, which numbers the entries from 1 as Lua does. A missing host, template or
 * configuration gives null. The table returned is the caller's to dispose, while the tables nested
 * in it are disposed here once they have been set.
 */
using DAraz.Pool.Collections;
using Halvor.Table;
using VeltEngine.Lua;

namespace Orvex.ZGame;

// Tables in which scripts get what the configuration says.
partial class ZInteractionMgr
{
    public LuaTable? GetInteractionConditionData(long uuid, int interactionCfgId) =>
        TemplateOf(uuid, interactionCfgId)?.InterCfg is { } config ? GetConditonLuaTable(config.Condition) : null;

    /// <summary>A condition without parameters is an empty table.</summary>
    public static LuaTable? GetConditonLuaTable(Int32Table condition) =>
        condition.Length == 0 ? null : ListOf(condition.Cast<Int32Array>(), static row => ListOf(row.Take(row.Length > 1 ? row.Length : 0), static value => value));

    public LuaTable? GetInteractionActionStageLuaData(long uuid, int interactionCfgId) =>
        TemplateOf(uuid, interactionCfgId)?.InterCfg is { ActionStage: { Length: > 0 } stages }
            ? ListOf(stages, static stage => ListOf(stage.Cast<StringArray>(), static action => ListOf(action, static text => text))) : null;

    public static LuaTable? GetActionLuaTable(StringArray? interAction)
    {
        if (interAction is not { Length: > 0 } || NewTable() is not { } table)
            return null;
        // The first text is the action's number, or 0 if it doesn't parse: "5", "a", "b" becomes
        // Action = 5 and Param = { "a", "b" }.
        table.Set("Action", int.TryParse(interAction[0], out var action) ? action : 0);
        if (interAction.Length < 2)
            return table;
        // This handle is let go on return, after the parent has got the table.
        using var parameters = ListOf(interAction.Skip(1), static text => text);
        table.Set("Param", parameters);
        return table;
    }

    /// <summary>
    /// Searches only what the host's state offers, neither its dynamic interactions nor the parts
    /// of a template.
    /// </summary>
    static InteractionTemplate? TemplateOf(long uuid, int interactionCfgId) =>
        ZEntityMgr.Instance.GetEntity(uuid) is { } host && host.PureComponents.Has<InteractionComponent>()
            && host.GetInteractionDict() is { } templates && templates.TryGetValue(interactionCfgId, out var template) ? (InteractionTemplate)template : null;

    static LuaTable? ListOf<T, TEntry>(IEnumerable<T> items, Func<T, TEntry> write)
    {
        var table = NewTable();
        var place = 0;
        foreach (var item in items)
        {
            // An entry may itself be a table from a nested call, so its handle is disposed as soon
            // as it stands in the parent.
            var entry = write(item);
            table?.Set(++place, entry);
            (entry as LuaTable)?.Dispose();
        }
        return table;
    }
}
