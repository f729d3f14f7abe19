/*
 * Builds the module's table from open and the result codes that scripts compare with what the
 * database and statement methods return.
 */
using static SQLitePCL.raw;

namespace VeltEngine.Lua.Modules;

/// <summary>"lsqlite": <c>lsqlite.open(file)</c> gives a <see cref="ScriptDatabase"/>.</summary>
public static class SqliteModule
{
    public static int Open(LuaStack stack)
    {
        // Selects the native SQLite provider; without one, the calls into raw throw, so this comes
        // before a script can open a file.
        SQLitePCL.Batteries_V2.Init();
        stack.State.RegisterHidden(typeof(ScriptDatabase));
        stack.State.RegisterHidden(typeof(ScriptStatement));
        stack.NewTable();
        stack.PushFunction(s => { s.Push(new ScriptDatabase(s.ReadString(1))); return 1; }, "open");
        stack.SetField(-2, "open");
        foreach (var (name, code) in ((string, int)[])[("OK", SQLITE_OK), ("ROW", SQLITE_ROW), ("DONE", SQLITE_DONE)])
        {
            stack.Push(code);
            stack.SetField(-2, name);
        }
        return 1;
    }
}
