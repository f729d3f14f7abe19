/*
 * Makes objects of one class for a scope. The constructor looks up by reflection once what Make
 * needs at each call: the public constructor, its parameters and the properties marked with
 * Inject. Make gets the arguments from the scope, invokes the constructor and then has Fill set
 * the properties.
 */
using System.Reflection;

namespace VeltEngine.Container;

/// <summary>The one constructor of a class and the properties to fill after it. What a parameter with a default asks for may be missing.</summary>
sealed class Construction
{
    readonly Type type;
    readonly ConstructorInvoker invoker;
    readonly ParameterInfo[] parameters;
    readonly PropertyInfo[] properties;

    public Construction(Type type)
    {
        this.type = type;
        var constructors = type.GetConstructors();
        if (type.IsAbstract || constructors.Length != 1)
            throw new InvalidOperationException($"{type} needs exactly one public constructor to be made by the container.");
        invoker = ConstructorInvoker.Create(constructors[0]);
        parameters = constructors[0].GetParameters();
        properties = InjectedProperties(type);
    }

    public object Make(Scope scope)
    {
        var arguments = parameters.Length == 0 ? [] : new object?[parameters.Length];
        for (var i = 0; i < arguments.Length; i++)
            arguments[i] = parameters[i].HasDefaultValue
                ? scope.GetService(parameters[i].ParameterType) ?? parameters[i].DefaultValue
                : scope.Need(parameters[i].ParameterType, type, parameters[i].Name!);
        var made = invoker.Invoke(arguments.AsSpan());
        // Runs after the constructor, which therefore cannot use injected properties yet.
        Fill(made, properties, scope);
        return made;
    }

    public static void Fill(object target, PropertyInfo[] properties, Scope scope)
    {
        foreach (var property in properties)
            property.SetValue(target, scope.Need(property.PropertyType, target.GetType(), property.Name));
    }

    /// <summary>Properties of base classes come first.</summary>
    public static PropertyInfo[] InjectedProperties(Type type)
    {
        List<PropertyInfo>? found = null;
        // Asking each level for its declared properties also reaches private ones of base classes,
        // which a single search from the derived class would miss.
        for (var t = type; t != null && t != typeof(object); t = t.BaseType)
        {
            var own = t.GetProperties(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly);
            for (var i = own.Length - 1; i >= 0; i--)
                if (own[i].IsDefined(typeof(InjectAttribute), false))
                    (found ??= []).Add(own[i]);
        }
        // Both loops ran backwards: a class with b1, b2 whose base has a1, a2 gave b2, b1, a2, a1,
        // and turning that round gives a1, a2, b1, b2.
        found?.Reverse();
        return found?.ToArray() ?? [];
    }
}
