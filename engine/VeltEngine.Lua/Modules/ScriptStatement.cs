/*
 * Wraps one SQLite statement prepared by a ScriptDatabase. Scripts bind the parameters, step and
 * read the current row until DONE, then reset to run it again or finalize to release it. Result
 * codes of bind, step and reset go through the database's Check, which throws for anything but OK,
 * ROW and DONE.
 */
using SQLitePCL;
using static SQLitePCL.raw;

namespace VeltEngine.Lua.Modules;

/// <summary>A prepared statement: bind its parameters, step through its rows. Columns count from 0, parameters from 1.</summary>
public sealed class ScriptStatement
{
    /// <summary>
    /// Check reads the error message from the connection, so the statement keeps its database.
    /// </summary>
    readonly ScriptDatabase database;
    readonly sqlite3_stmt statement;

    internal ScriptStatement(ScriptDatabase database, sqlite3_stmt statement) => (this.database, this.statement) = (database, statement);

    /// <summary>
    /// A bool is stored as 1 or 0 and comes back from get_value as a long.
    /// </summary>
    public int bind(int parameter, object? value) => database.Check(value switch
    {
        null => sqlite3_bind_null(statement, parameter),
        long integer => sqlite3_bind_int64(statement, parameter, integer),
        double number => sqlite3_bind_double(statement, parameter, number),
        bool flag => sqlite3_bind_int(statement, parameter, flag ? 1 : 0),
        string text => sqlite3_bind_text(statement, parameter, text),
        _ => throw new ArgumentException($"a {value.GetType().Name} cannot be stored"),
    });

    /// <summary>"lsqlite.ROW" while there are rows, then "lsqlite.DONE".</summary>
    public int step() => database.Check(sqlite3_step(statement));

    public int columns() => sqlite3_column_count(statement);

    public string get_name(int column) => sqlite3_column_name(statement, column).utf8_to_string();

    /// <summary>
    /// The type is that of the value in the current row, not of the column's declaration. A blob is
    /// copied because SQLite's memory for it lasts only until the next step.
    /// </summary>
    public object? get_value(int column) => sqlite3_column_type(statement, column) switch
    {
        SQLITE_INTEGER => sqlite3_column_int64(statement, column),
        SQLITE_FLOAT => sqlite3_column_double(statement, column),
        SQLITE_TEXT => sqlite3_column_text(statement, column).utf8_to_string(),
        SQLITE_BLOB => sqlite3_column_blob(statement, column).ToArray(),
        _ => null,
    };

    /// <summary>
    /// SQLite keeps the bound values over a reset. It also reports the last step's failure again,
    /// so this throws after a failed step.
    /// </summary>
    public int reset() => database.Check(sqlite3_reset(statement));

    public void finalize() => statement.Dispose();
}
