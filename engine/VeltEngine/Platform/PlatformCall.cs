using System.Globalization;
using System.Reflection;

namespace VeltEngine.Platform;

/// <summary>Finds members of stand-ins by name and number of arguments.</summary>
static class PlatformCall
{
    /// <summary>
    /// NonPublic finds members that are not public too, and FlattenHierarchy adds inherited public
    /// and protected static ones.
    /// </summary>
    const BindingFlags Members = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy;

    public static object? Invoke(object standIn, string method, object?[] args)
    {
        var type = standIn as Type ?? standIn.GetType();
        // The first match wins. A static method ignores its target, so a Type can be passed as
        // one. DoNotWrapExceptions lets an exception reach the caller as thrown, not inside a
        // TargetInvocationException.
        foreach (var found in type.GetMethods(Members))
            if (found.Name == method && found.GetParameters() is var parameters && parameters.Length == args.Length)
                return found.Invoke(standIn, BindingFlags.DoNotWrapExceptions, null, Fit(args, parameters), null);
        // Only an EmptyObject, or a class derived from it such as Activity, takes unknown methods.
        return standIn is EmptyObject ? new EmptyObject() : throw new PlatformException($"{type.Name} has no method {method} with {args.Length} arguments.");
    }

    public static object Create(string className, object?[] args)
    {
        var standIn = PlatformBridge.Find(className);
        // A registered object is shared by all who ask, and the arguments are ignored. Only a type
        // gives a new instance, through a public constructor with as many parameters.
        if (standIn is not Type type)
            return standIn;
        foreach (var constructor in type.GetConstructors())
            if (constructor.GetParameters() is var parameters && parameters.Length == args.Length)
                return constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, Fit(args, parameters), null);
        throw new PlatformException($"{className} cannot be made from {args.Length} arguments.");
    }

    public static object? Read(object standIn, string field)
    {
        var type = standIn as Type ?? standIn.GetType();
        // A field goes before a property of the same name.
        return type.GetField(field, Members) is { } found ? found.GetValue(standIn)
            : type.GetProperty(field, Members) is { } property ? property.GetValue(standIn)
            : throw new PlatformException($"{type.Name} has no field {field}.");
    }

    /// <summary>An object of the platform comes in its wrapping, and numbers in the kind that the caller wants.</summary>
    public static T To<T>(object? value) => value switch
    {
        null => default!,
        T same => same,
        _ when typeof(T) == typeof(PlatformObject) => (T)(object)new PlatformObject(value),
        EmptyObject => default!,
        _ => (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture),
    };

    /// <summary>
    /// Needs as many parameters as arguments, which the callers have checked.
    /// </summary>
    static object?[] Fit(object?[] args, ParameterInfo[] parameters)
    {
        var fitting = new object?[args.Length];
        for (var i = 0; i < args.Length; i++)
        {
            var arg = args[i] is PlatformObject wrapped ? wrapped.StandIn : args[i];
            var type = parameters[i].ParameterType;
            // Converts numbers and texts of another type, so an int 5 becomes 5L for a long
            // parameter. Null and other objects pass unchanged.
            fitting[i] = arg is IConvertible && !type.IsInstanceOfType(arg) ? Convert.ChangeType(arg, type, CultureInfo.InvariantCulture) : arg;
        }
        return fitting;
    }
}
