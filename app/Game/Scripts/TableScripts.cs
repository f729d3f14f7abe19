/*
 * Connects the configuration tables to the scripts' table manager module. Require loads that
 * module and has to run before RegManager and ClearCache, which throw without it. Both look their
 * function up anew for each call and dispose of it afterwards.
 */
using Halvor.Table;
using VeltEngine.Lua;

namespace Orvex.Core;

/// <summary>Tells the scripts which configuration tables there are. Their module reads the rows when a script asks for them.</summary>
sealed class TableScripts : ITableScripts
{
    const string Module = "utility.table_manager";

    sealed class Table(LuaState state, int reference) : LuaTable(state, reference), ILuaTable;

    LuaTable? module;

    /// <summary>
    /// Registers how an ILuaTable is wrapped before any instance exists, so that CreateTable can
    /// ask for a table of that type.
    /// </summary>
    static TableScripts() => LuaTable.Kinds[typeof(ILuaTable)] = (state, reference) => new Table(state, reference);

    public void Require()
    {
        // The reference to the previous module is given back before a repeated call replaces it.
        module?.Dispose();
        module = LuaClient.GetMainState().Require(Module) ?? throw new LuaScriptException($"the module '{Module}' returns no table");
    }

    public ILuaTable CreateTable() => LuaClient.GetMainState().NewTable<ILuaTable>();

    public void RegManager(ITable table, string manager, ILuaTable fields)
    {
        using var register = Function("reg_manager");
        register.Call(table, manager, fields);
    }

    public void ClearCache(string manager)
    {
        using var clear = Function("ClearCache");
        clear.Call(manager);
    }

    LuaFunction Function(string name) => module?.Get<LuaFunction>(name) ?? throw new LuaScriptException($"the module '{Module}' has no function '{name}'");
}
