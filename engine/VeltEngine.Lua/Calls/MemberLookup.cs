/*
 * Turns a type, a member name and a kind of use into a Member, which holds an invoker's number or
 * a constant. Find keeps each answer, misses too, so later lookups skip the reflection. For reads,
 * Look tries the enumeration conversion, constructors, methods and array items; then, for reads
 * and writes alike, properties, fields and events; and last the life events. Combine wraps methods
 * as Signatures and yields one invoker for them, and Accessible registers that invoker with
 * Invoker.Add.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace VeltEngine.Lua;

/// <summary>
/// The public members of a type as scripts see them, with the events of a component's life. Each is looked up at its first
/// use, which makes registering a type next to free.
/// </summary>
static class MemberLookup
{
    const string Constructor = "New", NumberToEnumeration = "IntToEnum";

    /// <summary>
    /// A name that was not found is stored as the default Member, whose Kind is Missing because
    /// that is the first value of MemberKind.
    /// </summary>
    static readonly ConcurrentDictionary<(Type, string, MemberUse), Member> found = new();

    /// <summary>
    /// Threads that race for a new key may each run Look, but GetOrAdd gives them all the same
    /// stored Member.
    /// </summary>
    public static Member Find(Type type, string name, MemberUse use) => found.GetOrAdd((type, name, use), static key => Look(key.Item1, key.Item2, key.Item3));

    /// <summary>The invoker of all public methods with the name, or null.</summary>
    public static Invoker? MethodOf(Type type, string name, BindingFlags scope) =>
        Combine([.. type.GetMember(name, MemberTypes.Method, scope | BindingFlags.Public | BindingFlags.FlattenHierarchy).Cast<MethodInfo>()], name);

    static Member Look(Type type, string name, MemberUse use)
    {
        var isStatic = use is MemberUse.ReadStatic or MemberUse.WriteStatic;
        var isRead = use is MemberUse.Read or MemberUse.ReadStatic;
        var scope = isStatic ? BindingFlags.Static : BindingFlags.Instance;
        if (isRead)
        {
            if (isStatic && type.IsEnum && name == NumberToEnumeration)
                return Accessible(MemberKind.Method, new CodeInvoker(stack => { stack.Push(stack.Read<long>(1)); return 1; }) { Name = name });
            // A structure without callable constructors can still be created with its default
            // value; a class without them is Missing, and the search ends here.
            if (isStatic && name == Constructor && !type.IsAbstract)
                return Accessible(MemberKind.Method, Combine(Constructors(type), name) ?? (type.IsValueType ? Default(type) : null));
            // A class also offers its instance methods, to be called with the object as first argument.
            if (FromAncestors(type, t => MethodOf(t, name, isStatic ? scope | BindingFlags.Instance : scope)) is { } method)
                return Accessible(MemberKind.Method, method);
            if (type.IsArray && name is "get_Item" or "set_Item")
                return Accessible(MemberKind.Method, ArrayItems.Invoker(name));
        }
        // Null from Variable lets the search go on to the life events, which can only be read; the
        // default at the end means Missing.
        return FromAncestors(type, t => Variable(t, name, scope, isRead)) ?? (isRead && LifeEvent(type, name) is { } life ? Accessible(MemberKind.Method, Combine([life], name)) : default);
    }

    /// <summary>Scripts may call what the engine calls by itself, such as Update.</summary>
    static MethodInfo? LifeEvent(Type type, string name) =>
        type.GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic, []) is { } method && method.GetBaseDefinition().DeclaringType == typeof(VeltBehaviour) ? method : null;

    static Member? Variable(Type type, string name, BindingFlags scope, bool isRead)
    {
        foreach (var member in type.GetMember(name, MemberTypes.Property | MemberTypes.Field | MemberTypes.Event, scope | BindingFlags.Public | BindingFlags.FlattenHierarchy))
        {
            switch (member)
            {
                // Indexers are passed over because they need arguments. A property whose setter is
                // not public matches no case when written, so it ends as Missing.
                case PropertyInfo property when property.GetIndexParameters().Length == 0 && (isRead ? property.GetMethod : property.SetMethod) is { IsPublic: true } accessor:
                    return Combine([accessor], name) is { } invoker ? Accessible(MemberKind.Accessor, invoker) : null;
                // A constant is read once and kept in the Member, so no invoker is needed for it.
                case FieldInfo { IsLiteral: true } constant when isRead:
                    return new(MemberKind.Constant, Constant: constant.GetValue(null));
                case FieldInfo field when isRead || !field.IsInitOnly:
                    return Accessible(MemberKind.Accessor, new FieldCall(field, isRead) { Name = name, HasSelf = !field.IsStatic });
                case EventInfo e:
                    return Accessible(MemberKind.Accessor, isRead ? ScriptEvent.Reader(e) : ScriptEvent.Writer(e));
            }
        }
        return null;
    }

    /// <summary>Interfaces do not inherit what their bases declare.</summary>
    static T? FromAncestors<T>(Type type, Func<Type, T?> look)
    {
        var own = look(type);
        // For a class the first look is final, since reflection already searched its base classes.
        if (own is not null || !type.IsInterface)
            return own;
        // object is added so that scripts reach methods such as ToString through an interface.
        foreach (var ancestor in type.GetInterfaces().Append(typeof(object)))
            if (look(ancestor) is { } inherited)
                return inherited;
        return default;
    }

    static Member Accessible(MemberKind kind, Invoker? invoker) => invoker == null ? default : new(kind, Invoker.Add(invoker));

    static ConstructorInfo[] Constructors(Type type) => type.GetConstructors();

    static CodeInvoker Default(Type type) => new(stack => { stack.PushObject(Activator.CreateInstance(type)); return 1; });

    static Invoker? Combine(MethodBase[] methods, string name)
    {
        // If a class hides M(int) of its base, both share the key "System.Int32False", and the one
        // declared deeper stays. IsStatic is in the key so that a static and an instance method
        // are not merged.
        Signature[] signatures =
        [
            .. methods.Where(Signature.IsCallable)
                // A method that hides one of a base has the same parameters.
                .GroupBy(m => string.Join(',', m.GetParameters().Select(p => p.ParameterType)) + m.IsStatic)
                .Select(same => same.MaxBy(m => Depth(m.DeclaringType!))!)
                .Select(m => new Signature(m, name)),
        ];
        // A single method with defaults needs OverloadCall too, because that goes through
        // Signature.Invoke, which fills in omitted arguments; the bare invoker would not.
        return signatures switch
        {
            [] => null,
            [{ HasDefaults: false } only] => only.Invoker,
            _ => new OverloadCall(signatures) { Name = name, HasSelf = signatures[0].Invoker.HasSelf },
        };
    }

    /// <summary>
    /// Counts the steps up to object: 0 for object itself, 1 for a class directly below it.
    /// </summary>
    static int Depth(Type type) => type.BaseType == null ? 0 : Depth(type.BaseType) + 1;
}
