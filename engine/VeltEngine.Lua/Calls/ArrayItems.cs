/*
 * Makes the invokers for array elements: "get_Item" reads, any other name writes.
 */
namespace VeltEngine.Lua;

static class ArrayItems
{
    public static Invoker Invoker(string name) => name == "get_Item"
        ? new FuncInvoker<Array, int, object?>((array, index) => array.GetValue(index)) { Name = name, HasSelf = true }
        : new CodeInvoker(Set) { Name = name, HasSelf = true };

    static int Set(LuaStack stack)
    {
        var array = stack.Read<Array>(1);
        // The array's own element type decides how slot 3 is converted.
        array.SetValue(Converter.Of(array.GetType().GetElementType()!).Read(stack, 3), stack.Read<int>(2));
        return 0;
    }
}
