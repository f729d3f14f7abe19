using System.Linq.Expressions;
using System.Reflection;

namespace Halvor.Rendering;

/// <summary>
/// Copies many fields from one object to another by their names, which code would else repeat for each. Parameters of volumes
/// stand for their value; curves and gradients for their value at a time.
/// </summary>
public static class FieldMap
{
    /// <param name="names">"a&gt;b" leads from a to b, "a" to the field of the same name.</param>
    public static Action<TFrom, TTo> Copy<TFrom, TTo>(ReadOnlySpan<string> names)
    {
        ParameterExpression from = Expression.Parameter(typeof(TFrom)), to = Expression.Parameter(typeof(TTo));
        return Expression.Lambda<Action<TFrom, TTo>>(Steps(names, (source, target) => Assign(Value(to, target), Value(from, source))), from, to).Compile();
    }

    /// <summary>The same backwards.</summary>
    public static Action<TTo, TFrom> CopyBack<TFrom, TTo>(string[] names) => Copy<TTo, TFrom>(Array.ConvertAll(names, name => string.Join('>', name.Split('>').Reverse())));

    /// <summary>Numbers, colours and vectors of a third object become a mixture of those of two others.</summary>
    public static Action<T, T, T, float> Blend<T>(ReadOnlySpan<string> names)
    {
        ParameterExpression a = Expression.Parameter(typeof(T)), b = Expression.Parameter(typeof(T)), into = Expression.Parameter(typeof(T)), t = Expression.Parameter(typeof(float));
        return Expression.Lambda<Action<T, T, T, float>>(Steps(names, (name, _) =>
            Assign(Value(into, name), Mixed(Value(a, name), Value(b, name)))), a, b, into, t).Compile();

        // Compiled code calls even the shortest methods.
        Expression Mixed(Expression first, Expression second) => first.Type == typeof(float)
            ? Expression.Add(first, Expression.Multiply(Expression.Subtract(second, first), t)) : Expression.Call(typeof(FieldMap), nameof(Mix), null, first, second, t);
    }

    /// <summary>Evaluates curves at an hour and gradients at a share of the day.</summary>
    public static Action<TFrom, TTo, float, float> Evaluate<TFrom, TTo>(ReadOnlySpan<string> names)
    {
        ParameterExpression from = Expression.Parameter(typeof(TFrom)), to = Expression.Parameter(typeof(TTo)), hour = Expression.Parameter(typeof(float)), day = Expression.Parameter(typeof(float));
        return Expression.Lambda<Action<TFrom, TTo, float, float>>(Steps(names, (source, target) =>
        {
            Expression curve = Field(from, source);
            return Assign(Value(to, target), Expression.Call(curve, nameof(CustomGradient.Evaluate), null, curve.Type == typeof(CustomGradient) ? day : hour));
        }), from, to, hour, day).Compile();
    }

    /// <summary>
    /// Lets a volume's parameters have the values of the fields that bear their names, at an hour and while it is on. Beside a field, "OverrideState"
    /// says whether it counts at all, and "EnableCurve" that its "Curve" over the day holds in its place.
    /// </summary>
    public static Action<TFrom, TTo, float, bool> Override<TFrom, TTo>() where TTo : VolumeComponent
    {
        ParameterExpression from = Expression.Parameter(typeof(TFrom)), to = Expression.Parameter(typeof(TTo)), hour = Expression.Parameter(typeof(float)), isOn = Expression.Parameter(typeof(bool));
        var steps = new List<Expression>();
        foreach (var parameter in typeof(TTo).GetFields().Where(field => field.FieldType.IsAssignableTo(typeof(VolumeParameter))))
        {
            var target = Expression.Property(Expression.Field(to, parameter), "Value");
            if (FieldLike(parameter.Name) is not { } field || !target.Type.IsAssignableFrom(field.FieldType))
                continue;
            Expression value = Expression.Field(from, field), counts = isOn;
            if (FieldLike(field.Name + "OverrideState") is { } state)
                counts = Expression.AndAlso(isOn, Expression.Field(from, state));
            if (FieldLike(field.Name + "EnableCurve") is { } curved)
                value = Expression.Condition(Expression.Field(from, curved), Expression.Call(Field(from, field.Name + "Curve"), nameof(KeyframeCurve.Evaluate), null, hour), value);
            steps.Add(Expression.Assign(Expression.Property(Expression.Field(to, parameter), nameof(VolumeParameter.Overridden)), counts));
            steps.Add(Assign(target, value));
        }
        return Expression.Lambda<Action<TFrom, TTo, float, bool>>(Expression.Block(typeof(void), steps), from, to, hour, isOn).Compile();

        static FieldInfo? FieldLike(string name) => typeof(TFrom).GetField(name) ?? typeof(TFrom).GetField(name, BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase);
    }

    /// <summary>Sets a field by its name: a number, a switch, a colour, or one part of a vector, as "size.x". Null if there is none.</summary>
    public static Action<T, Vector4>? Setter<T>(string name)
    {
        var (owner, value, parts) = (Expression.Parameter(typeof(T)), Expression.Parameter(typeof(Vector4)), name.Split('.'));
        if (typeof(T).GetField(parts[0]) is not { } field)
            return null;
        var target = Expression.Field(owner, field);
        if (parts.Length > 1)
            target = Expression.Field(target, field.FieldType.GetField(parts[1], BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase)!);
        Expression number = Expression.Field(value, nameof(Vector4.X));
        if (target.Type == typeof(bool))
            number = Expression.NotEqual(number, Expression.Constant(0f));
        else if (target.Type == typeof(Color) || target.Type == typeof(int))
            number = Expression.Convert(target.Type == typeof(int) ? number : value, target.Type);
        return target.Type == number.Type ? Expression.Lambda<Action<T, Vector4>>(Expression.Assign(target, number), owner, value).Compile() : null;
    }

    /// <summary>All public fields of a class and its bases.</summary>
    public static string[] Names(Type type) => [.. type.GetFields(BindingFlags.Public | BindingFlags.Instance).Select(field => field.Name)];

    /// <summary>Those that can be blended.</summary>
    public static string[] Blendable(Type type, params string[] except) =>
        [.. type.GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Where(field => field.FieldType == typeof(float) || field.FieldType == typeof(Color) || field.FieldType == typeof(Vector2) || field.FieldType == typeof(Vector3) || field.FieldType == typeof(Vector4))
            .Select(field => field.Name).Except(except)];

    static BlockExpression Steps(ReadOnlySpan<string> names, Func<string, string, Expression> step)
    {
        var steps = new List<Expression>();
        foreach (var name in names)
        {
            var parts = name.Split('>');
            steps.Add(step(parts[0], parts[^1]));
        }
        return Expression.Block(typeof(void), steps);
    }

    static MemberExpression Value(Expression owner, string name)
    {
        var field = Field(owner, name);
        return field.Type.IsAssignableTo(typeof(VolumeParameter)) ? Expression.Property(field, "Value") : field;
    }

    // By its exact name: some differ only in their first letter.
    static MemberExpression Field(Expression owner, string name) => Expression.Field(owner, owner.Type.GetField(name)!);

    static BinaryExpression Assign(MemberExpression target, Expression value) => Expression.Assign(target, value.Type == target.Type ? value : Expression.Convert(value, target.Type));

    static Color Mix(Color a, Color b, float t) => Color.Lerp(a, b, t);
    static Vector2 Mix(Vector2 a, Vector2 b, float t) => Vector2.Lerp(a, b, t);
    static Vector3 Mix(Vector3 a, Vector3 b, float t) => Vector3.Lerp(a, b, t);
    static Vector4 Mix(Vector4 a, Vector4 b, float t) => Vector4.Lerp(a, b, t);
}
