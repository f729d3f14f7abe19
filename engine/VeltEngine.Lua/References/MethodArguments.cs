namespace VeltEngine.Lua;

/// <summary>A method's arguments: the table that it belongs to comes first.</summary>
public readonly struct MethodArguments<TOthers>(LuaTable self, TOthers others) : IArguments where TOthers : struct, IArguments
{
    public void PushTo(LuaStack stack)
    {
        stack.Push(self);
        others.PushTo(stack);
    }
}
