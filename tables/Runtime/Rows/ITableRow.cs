namespace Halvor.Table;

public interface ITableRow
{
    /// <summary>Writes the column with this number into the script's table, under the name that scripts know.</summary>
    void FillLuaTable(int order, ILuaTable tbl);
}
