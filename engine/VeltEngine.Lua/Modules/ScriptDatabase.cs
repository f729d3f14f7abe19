using SQLitePCL;
using static SQLitePCL.raw;

namespace VeltEngine.Lua.Modules;

/// <summary>An SQLite file for scripts. Failures are script errors with the library's message.</summary>
public sealed class ScriptDatabase
{
    readonly sqlite3 database;

    internal ScriptDatabase(string file)
    {
        var result = sqlite3_open(file, out database);
        if (result != SQLITE_OK)
            throw new IOException($"{file}: {sqlite3_errstr(result).utf8_to_string()}");
    }

    /// <summary>Runs statements whose rows nobody wants.</summary>
    public int exec(string sql) => Check(sqlite3_exec(database, sql));

    public ScriptStatement prepare(string sql)
    {
        Check(sqlite3_prepare_v2(database, sql, out var statement));
        return new(this, statement);
    }

    public void close() => database.Dispose();

    internal int Check(int result) =>
        result is SQLITE_OK or SQLITE_ROW or SQLITE_DONE ? result : throw new IOException(sqlite3_errmsg(database).utf8_to_string());
}
