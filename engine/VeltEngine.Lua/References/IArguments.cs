namespace VeltEngine.Lua;

/// <summary>What a script function is called with. One type for each number of arguments, so that none is boxed.</summary>
public interface IArguments
{
    void PushTo(LuaStack stack);
}
