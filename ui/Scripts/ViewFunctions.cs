/*
 * Makes the functions for the tables of views once in each script state and hands out the same set
 * afterwards. The table builders of ZUiLuaBind call Of and store the functions they need, so views
 * do not each get new ones.
 */
using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>The functions that all tables of views share in one script state.</summary>
sealed class ViewFunctions
{
    public LuaFunction SetContainerVisible { get; private set; } = null!;
    public LuaFunction SetWidgetVisible { get; private set; } = null!;
    public LuaFunction Init { get; private set; } = null!;
    public LuaFunction UnInit { get; private set; } = null!;

    public static ViewFunctions Of(LuaStack stack)
    {
        var functions = stack.State.Shared<ViewFunctions>();
        if (functions.Init != null)
            return functions;
        functions.SetContainerVisible = Make(ZUiLuaBind.setContainerVisible, ZUiLuaBind.SET_VISIBLE_NAME);
        functions.SetWidgetVisible = Make(ZUiLuaBind.setWidgetVisible, ZUiLuaBind.SET_VISIBLE_NAME);
        functions.UnInit = Make(ZUiLuaBind.unInit, ZUiLuaBind.UNINIT_NAME);
        // Comes last because the check above takes a filled Init as the sign of a complete set. If
        // an earlier Make throws, the next call starts over.
        functions.Init = Make(ZUiLuaBind.init, ZUiLuaBind.INIT_NAME);
        return functions;

        LuaFunction Make(LuaCode code, string name)
        {
            stack.PushFunction(code, name);
            var function = stack.Read<LuaFunction>(-1);
            // The caller's unfinished table lies below on this stack, so its height must be as
            // before.
            stack.Pop();
            return function;
        }
    }
}
