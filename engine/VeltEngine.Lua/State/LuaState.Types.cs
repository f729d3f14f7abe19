/*
 * Shows C# types, functions and delegates to scripts. Registering a type builds its class table
 * and metatable with the binding's "members" helper, which gets the type's position in a list;
 * FindMember turns that position back into the type when a member is looked up. MetatableOf picks
 * the metatable for an object's type and adds operators and other metamethods the first time it is
 * needed. The Register methods store into the module on top of the main stack, so they belong
 * between BeginModule and EndModule.
 */
using System.Reflection;
using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

public sealed unsafe partial class LuaState
{
    /// <summary>
    /// Static, so all states share these invokers; they reach the right object table through the
    /// stack they are given.
    /// </summary>
    static readonly int release = Invoker.Add(new CodeInvoker(stack => { stack.State.Objects.Release(stack, 1); return 0; }) { Name = "__gc" });
    static readonly int toText = Invoker.Add(new CodeInvoker(stack => { stack.Push(stack.State.Objects.Find(stack, 1)?.ToString() ?? "null"); return 1; }) { Name = "__tostring" });

    static readonly (string Operator, string Metamethod)[] operators =
    [
        ("op_Addition", "__add"), ("op_Subtraction", "__sub"), ("op_Multiply", "__mul"), ("op_Division", "__div"),
        ("op_UnaryNegation", "__unm"), ("op_Equality", "__eq"), ("op_LessThan", "__lt"), ("op_LessThanOrEqual", "__le"),
    ];

    /// <summary>
    /// A type's position is the number its metatable was built with, so entries must not be removed
    /// or reordered.
    /// </summary>
    readonly List<Type> types = [];
    /// <summary>
    /// Registry references to metatables, which may still lack the metamethods that Complete adds.
    /// </summary>
    readonly Dictionary<Type, int> registered = [];
    /// <summary>Complete metatables by the type of the object.</summary>
    readonly Dictionary<Type, int> metatables = [];

    /// <summary>Opens a module of the current one, making it when it is missing; null is the global table.</summary>
    public void BeginModule(string? name)
    {
        // Each call leaves one table on the stack, also for null, and needs its own EndModule.
        Main.Reserve(16);
        if (name == null)
        {
            Main.GetItem(Registry, GlobalsItem);
            return;
        }
        if (Main.GetField(-1, name) == LuaKind.Table)
            return;
        // Whatever else had the name, nil or another value, is taken off and replaced by a new
        // table.
        Main.Pop();
        Main.NewTable();
        // SetField takes the copy and the table itself stays on top as the current module.
        Main.CopyToTop(-1);
        Main.SetField(-3, name);
    }

    public void EndModule() => Main.Pop();

    /// <summary>Shows a class, interface, enumeration or static library to the scripts, in the current module.</summary>
    public void RegisterType(Type type, string? name = null)
    {
        PushClass(type, name ??= TypeNames.Of(type));
        Main.SetField(-2, name);
    }

    /// <summary>For types whose objects scripts get from functions only.</summary>
    public void RegisterHidden(Type type)
    {
        // The class table is dropped, but the metatable lives on in the registry.
        PushClass(type, type.Name);
        Main.Pop();
    }

    /// <summary>A function that makes such a delegate from a script function and, if given, the table it belongs to.</summary>
    public void RegisterDelegate(Type type, string? name = null)
    {
        Main.PushFunction(stack =>
        {
            // Place 1 is the function, place 2 the optional table; a 0 tells Callbacks.Get that
            // there is none.
            if (stack.KindOf(2) is not (LuaKind.None or LuaKind.Nil or LuaKind.Table))
                throw stack.Mismatch(2, "table");
            stack.Push(stack.State.Callbacks.Get(stack, type, 1, stack.KindOf(2) == LuaKind.Table ? 2 : 0));
            return 1;
        }, name ??= TypeNames.Of(type));
        Main.SetField(-2, name);
    }

    public void RegisterFunction(string name, LuaCode f)
    {
        Main.PushFunction(f, name);
        Main.SetField(-2, name);
    }

    /// <summary>The opener runs at the first "require" of the module and pushes what that returns.</summary>
    public void Preload(string module, LuaCode opener)
    {
        using var preload = GetTable("package.preload")!;
        preload.PushTo(Main);
        Main.PushFunction(opener, module);
        Main.SetField(-2, module);
        Main.Pop();
    }

    /// <summary>The type is registered at the first "require" of the module, which returns its class table.</summary>
    public void PreloadLazy(string module, Type t) => Preload(module, stack =>
    {
        BeginModule(null);
        // For "A.B.C" the global table, A and B are opened and C is registered in B. That leaves
        // three tables, as many as there are names, for the Pop below.
        var names = module.Split('.');
        foreach (var name in names.SkipLast(1))
            BeginModule(name);
        RegisterType(t, names[^1]);
        Main.GetField(-1, names[^1]);
        // The "require" may run in a coroutine with a stack of its own, so the class table goes
        // from the main stack to that one through the registry.
        var reference = luaL_ref(Main.L, Registry);
        Main.Pop(names.Length);
        stack.PushReference(reference);
        luaL_unref(stack.L, Registry, reference);
        return 1;
    });

    internal int MetatableOf(Type type)
    {
        if (metatables.TryGetValue(type, out var known))
            return known;
        var shown = ShownAs(type);
        if (!registered.TryGetValue(shown, out var metatable))
        {
            // Happens for types that ShownAs returns unregistered, such as arrays, delegates or
            // plain object.
            RegisterHidden(shown);
            metatable = registered[shown];
        }
        Complete(metatable, shown);
        // Stored under the object's own type, so several types can share the metatable of one
        // base.
        metatables[type] = metatable;
        return metatable;
    }

    /// <summary>Scripts see an object as the closest type that was registered.</summary>
    Type ShownAs(Type type)
    {
        // These keep their exact type, because Complete gives delegates and events metamethods
        // that depend on it.
        if (type.IsArray || type.IsSubclassOf(typeof(Delegate)) || type == typeof(ScriptEvent))
            return type;
        // Base classes go before interfaces: if only B is registered, an object of class C : B is
        // shown as B. Object itself is the last resort.
        for (var t = type; t != null && t != typeof(object); t = t.BaseType)
            if (registered.ContainsKey(t))
                return t;
        return type.GetInterfaces().FirstOrDefault(registered.ContainsKey) ?? typeof(object);
    }

    void PushClass(Type type, string name)
    {
        var stack = Main;
        // Objects may have been shown as a base until now.
        metatables.Clear();
        stack.NewTable();
        stack.PushReference(Helpers.Members);
        // The position that types.Add gives the type below, once the call has succeeded.
        stack.Push(types.Count);
        stack.PushString(name);
        // Passes the class table as third argument, while the first one stays below the call for
        // the caller.
        stack.CopyToTop(-4);
        if (lua_pcallk(stack.L, 3, 1, 0, 0, 0) != 0)
            throw TakeError();
        // Takes the returned metatable off, which leaves the class table on top.
        registered[type] = luaL_ref(stack.L, Registry);
        types.Add(type);
    }

    void Complete(int metatable, Type type)
    {
        var stack = Main;
        stack.Reserve(8);
        stack.PushReference(metatable);
        Set("__gc", release);
        Set("__tostring", toText);
        if (type.IsSubclassOf(typeof(Delegate)))
        {
            // Calling the object in a script calls the delegate.
            Set("__call", Invoker.Add(MemberLookup.MethodOf(type, "Invoke", BindingFlags.Instance)!));
            SetCode("__add", s => Delegate.Combine(s.Read<Delegate>(1), Handler(s, type)));
            // Delegate.Remove compares by equality, so a script function comes off only if
            // Callbacks.Get gives an equal delegate again.
            SetCode("__sub", s => Delegate.Remove(s.Read<Delegate>(1), Handler(s, type)));
        }
        else if (type == typeof(ScriptEvent))
        {
            SetCode("__add", s => s.Read<ScriptEvent>(1) is var e ? e.Add(Handler(s, e.HandlerType)) : null);
            SetCode("__sub", s => s.Read<ScriptEvent>(1) is var e ? e.Remove(Handler(s, e.HandlerType)) : null);
        }
        else
        {
            foreach (var (name, metamethod) in operators)
                if (MemberLookup.MethodOf(type, name, BindingFlags.Static) is { } method)
                    Set(metamethod, Invoker.Add(method));
        }
        stack.Pop();

        // The right operand is either a script function, which is wrapped as the wanted delegate
        // type, or a delegate object.
        static Delegate Handler(LuaStack s, Type handler) =>
            s.KindOf(2) == LuaKind.Function ? s.State.Callbacks.Get(s, handler, 2, 0) : s.Read<Delegate>(2) ?? throw s.Mismatch(2, "function");

        void SetCode(string name, Func<LuaStack, object?> f) =>
            Set(name, Invoker.Add(new CodeInvoker(s => { s.PushObject(f(s)); return 1; }) { Name = name }));

        // Expects the metatable on top of the main stack and leaves it there.
        void Set(string name, int invoker)
        {
            stack.PushInvoker(invoker);
            stack.SetField(-2, name);
        }
    }

    /// <summary>
    /// Script side: find(type position, use, name). Returns nothing for a missing member, otherwise
    /// a word and a value: the constant itself, or the invoker of a method or accessor.
    /// </summary>
    int FindMember(LuaStack stack)
    {
        var type = types[stack.Read<int>(1)];
        // The word must match a MemberUse name in case too, or this throws.
        var use = Enum.Parse<MemberUse>(stack.ReadString(2));
        var member = stack.KindOf(3) == LuaKind.String ? MemberLookup.Find(type, stack.ReadString(3), use) : default;
        switch (member.Kind)
        {
            case MemberKind.Missing:
                return 0;
            case MemberKind.Constant:
                stack.PushString("constant");
                stack.PushObject(member.Constant);
                return 2;
            default:
                stack.PushString(member.Kind == MemberKind.Method ? "method" : "accessor");
                stack.PushInvoker(member.Invoker);
                return 2;
        }
    }
}
