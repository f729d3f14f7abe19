/*
 * Runs a LuaCode delegate, whose return value becomes the result count.
 */
namespace VeltEngine.Lua;

sealed class CodeInvoker(LuaCode code) : Invoker
{
    public override int Invoke(LuaStack stack) => code(stack);
}
