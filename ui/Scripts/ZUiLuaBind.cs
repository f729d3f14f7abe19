using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>Gives scripts a view as a table of its named parts. The tables show the view as it is at that moment.</summary>
public static partial class ZUiLuaBind
{
    public const string REF_NAME = "Ref";
    public const string GO_REF_NAME = "Go";
    public const string TRANS_REF_NAME = "Trans";
    public const string SET_VISIBLE_NAME = "SetVisible";
    public const string INIT_NAME = "Init";
    public const string UNINIT_NAME = "UnInit";

    /// <summary>For each script state, before its scripts open views.</summary>
    public static void Register(LuaState state)
    {
        state.BeginModule(null);
        state.RegisterFunction("UICompBindLua", uiCompBindLua);
        state.RegisterFunction("UIBinderToLua", uiBinderToLua);
        state.EndModule();
    }

    static int uiCompBindLua(LuaStack stack) => Bind<ZContainer>(stack, "uiCompBindLua go is null", pushRootTable);

    static int uiBinderToLua(LuaStack stack) => Bind<ZUIBinder>(stack, "uiBinderToLua go is null", bindBinderInfoList);

    /// <summary>Scripts go on with what a broken view has, so no failure reaches them.</summary>
    static int Bind<T>(LuaStack stack, string missing, Action<LuaStack, T> push) where T : Component
    {
        const int argument = 1, table = 2;
        try
        {
            var count = stack.Count;
            stack.SetTop(argument);
            if (count != argument)
                throw new ArgumentException("must be one table arg");
            if (stack.Read<Scenode>(argument) is not { } node)
            {
                ZDebug.LogError(missing);
                return 0;
            }
            if (node.GetComponent<T>() is not { } component)
                return 0;
            push(stack, component);
        }
        catch (Exception e)
        {
            ZDebug.LogError("[UI] :" + e.Message);
            // Above the view's own table lies what was on its way into it.
            if (stack.Count < table || stack.KindOf(table) != LuaKind.Table)
                stack.PushNil();
            else
                stack.SetTop(table);
        }
        return 1;
    }

    static void Set<T>(LuaStack stack, int table, string key, T value)
    {
        stack.Push(value);
        stack.SetField(table, key);
    }
}
