namespace VeltEngine.Lua;

/// <summary>An error in a script. The trace begins with that of the script.</summary>
public sealed class LuaScriptException(string message, string scriptTrace = "", Exception? cause = null) : Exception(message, cause)
{
    public override string? StackTrace => scriptTrace.Length == 0 ? base.StackTrace : $"{scriptTrace}{Environment.NewLine}{base.StackTrace}";
}
