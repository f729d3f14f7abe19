namespace Halvor.Table;

/// <summary>The scripts' side of the tables, the module "utility.table_manager". Script errors arrive as exceptions.</summary>
public interface ITableScripts
{
    /// <summary>Loads the module.</summary>
    void Require();

    ILuaTable CreateTable();

    /// <summary>Calls "reg_manager": the table, its name for scripts, and the number of each column by name.</summary>
    void RegManager(ITable table, string manager, ILuaTable fields);

    /// <summary>Calls "ClearCache" for a table whose texts changed.</summary>
    void ClearCache(string manager);
}
