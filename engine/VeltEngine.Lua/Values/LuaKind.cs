namespace VeltEngine.Lua;

/// <summary>What a script value is, numbered as in the library.</summary>
public enum LuaKind
{
    None = -1,
    Nil,
    Boolean,
    Pointer,
    Number,
    String,
    Table,
    Function,
    Object,
    Coroutine,
}
