/*
 * Turns a script function into a delegate of a requested type. Get looks for a living delegate
 * under type, function and self, and otherwise binds a new LuaCallback to the overload that
 * ShapeOf picks. The cache holds delegates weakly, so it does not prolong their lives, and entries
 * of dead ones are swept out as it grows.
 */
using System.Collections.Concurrent;
using System.Reflection;
using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

/// <summary>Makes delegates from script functions. While one lives, the same function gives the same delegate, so that scripts can take it back.</summary>
sealed class LuaCallbacks
{
    /// <summary>
    /// Shared by all instances, as a shape depends on the delegate type alone; hence the concurrent
    /// dictionary.
    /// </summary>
    static readonly ConcurrentDictionary<Type, MethodInfo> shapes = new();

    const int FirstCleaning = 1024;

    /// <summary>
    /// Self is 0 for a plain function, so one function bound to two tables gives two delegates.
    /// </summary>
    readonly Dictionary<(Type, nint Function, nint Self), WeakReference<Delegate>> made = [];
    int nextCleaning = FirstCleaning;

    /// <param name="self">Place of a table that the function gets as its first argument, or 0.</param>
    public Delegate Get(LuaStack stack, Type type, int function, int self)
    {
        if (stack.KindOf(function) != LuaKind.Function)
            throw stack.Mismatch(function, "function");
        var key = (type, lua_topointer(stack.L, function), self == 0 ? 0 : lua_topointer(stack.L, self));
        if (made.TryGetValue(key, out var weak) && weak.TryGetTarget(out var known))
            return known;
        var target = new LuaCallback(stack.Read<LuaFunction>(function), self == 0 ? null : stack.Read<LuaTable>(self));
        var callback = shapes.GetOrAdd(type, ShapeOf).CreateDelegate(type, target);
        // The threshold follows the survivors: if 800 of 1024 live, the next sweep comes at 1600;
        // if 100 live, at 1024 again. This keeps sweeps rare for large caches.
        if (made.Count >= nextCleaning)
        {
            RemoveDead();
            nextCleaning = Math.Max(FirstCleaning, made.Count * 2);
        }
        // Also replaces an entry whose delegate has died.
        made[key] = new(callback);
        return callback;
    }

    public void RemoveDead()
    {
        // Dictionary allows Remove during its own enumeration.
        foreach (var (key, callback) in made)
            if (!callback.TryGetTarget(out _))
                made.Remove(key);
    }

    static MethodInfo ShapeOf(Type type)
    {
        var signature = type.GetMethod("Invoke")!;
        var types = signature.GetParameters().Select(p => p.ParameterType).ToList();
        // By-ref, ref-like and pointer types cannot be type arguments of Run and Get.
        if (types.Count > LuaCallback.MostArguments || types.Any(t => t.IsByRef || t.IsByRefLike || t.IsPointer))
            throw new NotSupportedException($"a script function cannot become a {type}");
        var hasResult = signature.ReturnType != typeof(void);
        if (hasResult)
            types.Add(signature.ReturnType);
        // For Func<int, string> the list is int, string, so the Get with two type parameters is
        // taken and closed as Get<int, string>.
        var shape = typeof(LuaCallback).GetMember(hasResult ? "Get" : "Run").Cast<MethodInfo>()
            .Single(m => (m.IsGenericMethodDefinition ? m.GetGenericArguments().Length : 0) == types.Count);
        return types.Count == 0 ? shape : shape.MakeGenericMethod([.. types]);
    }
}
