/*
 * Answers the calls that scripts make on the tables of views: showing and hiding containers and
 * widgets, starting and ending panels and units. ReadOwner finds the component behind a table
 * through REF_NAME, and SetVisible or Drive acts on it. What the component throws is caught and
 * logged, so it does not reach the script. The returned int says how many values on top of the
 * stack are results.
 */
using Orvex.Module;
using VeltEngine.Lua;

namespace Orvex.ZUi;

// Called as methods of the tables.
partial class ZUiLuaBind
{
    internal static int setContainerVisible(LuaStack stack)
    {
        SetVisible<ZContainer>(stack, "container is null ", "[UILuaBind]: ", static (container, visible) => container.SetVisible(visible, true));
        return 0;
    }

    internal static int setWidgetVisible(LuaStack stack)
    {
        // After a failure the script gets its table back, whereas setContainerVisible returns
        // nothing in both cases.
        if (SetVisible<ZWidget>(stack, "widget is null ", "[UI]: ", static (widget, visible) => widget.SetVisible(visible, true)))
            return 0;
        return ReturnTable(stack);
    }

    internal static int init(LuaStack stack) => Drive(stack, static container => container.Init());

    internal static int unInit(LuaStack stack)
    {
        var results = Drive(stack, static container => container.UnInit());
        // An exception has returned the table, which makes 1, and then no collection is requested.
        // An owner of the wrong kind also gives 0.
        if (results == 0)
            LuaManager.Instance.SetNeedGarbageNextFrame();
        return results;
    }

    /// <returns>False when it failed, which is logged. Only a value that is no boolean is the script's own error.</returns>
    static bool SetVisible<T>(LuaStack stack, string missing, string tag, Action<T, bool> set) where T : Component
    {
        const int arguments = 2;
        var count = stack.Count;
        // With a wrong count nothing is read, so the error about the count is the one that gets
        // logged.
        var visible = count == arguments && stack.Read<bool>(arguments);
        try
        {
            if (count != arguments)
                throw new ArgumentException($"no overload for method 'SetVisible' takes '{count}' arguments");
            // The pattern rejects a null reference, the second test a component that the engine
            // counts as false.
            if (ReadOwner<T>(stack, 1) is { } owner && owner)
                set(owner, visible);
            else
                ZDebug.LogError(missing + getTraceback(stack.State));
            return true;
        }
        catch (Exception e)
        {
            ZDebug.LogError(tag + e.Message);
            ZDebug.LogError(tag + getTraceback(stack.State));
            return false;
        }
        finally
        {
            // Takes off the field that ReadOwner pushed, on success and failure alike, so that
            // ReturnTable finds only the arguments.
            stack.SetTop(count);
        }
    }

    static int Drive(LuaStack stack, Action<ZContainer> drive)
    {
        var count = stack.Count;
        try
        {
            // Takes the last argument as the table, where SetVisible takes the first. Reading it
            // as object lets the log name an owner of the wrong type.
            var owner = ReadOwner<object>(stack, count);
            if (owner is ZPanel or ZUiUnit)
                drive((ZContainer)owner);
            else
                ZDebug.LogError(owner == null ? "Init lua require ZPanel Or ZUiUnit,But args is null" : "Init lua require ZPanel Or ZUiUnit,obj is " + owner);
            stack.SetTop(count);
            return 0;
        }
        catch (Exception e)
        {
            ZDebug.LogError("[UI] :" + e.Message);
            stack.SetTop(count);
            return ReturnTable(stack);
        }
    }

    /// <summary>
    /// Leaves the value of the field on the stack, so callers have to restore the top.
    /// </summary>
    static T? ReadOwner<T>(LuaStack stack, int table) where T : class
    {
        // Index 0 comes from Drive when the script passed no arguments at all.
        if (table == 0 || stack.KindOf(table) != LuaKind.Table)
            throw new ArgumentException("the table of a view is expected, call it with ':'");
        stack.GetField(table, REF_NAME);
        return stack.Read<T?>(-1);
    }

    static int ReturnTable(LuaStack stack)
    {
        // Without arguments there is no first value to copy.
        if (stack.Count == 0)
            return 0;
        stack.CopyToTop(1);
        return 1;
    }

    static string getTraceback(LuaState state)
    {
        // Where the function is missing the trace is empty, and the message is still logged.
        using var traceback = state.GetFunction("debug.traceback");
        return traceback?.Invoke<string>() ?? "";
    }
}
