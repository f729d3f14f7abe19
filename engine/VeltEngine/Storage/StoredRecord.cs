using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>A [Serializable] class or structure. Each owner has its own.</summary>
sealed class StoredRecord(Type type) : StoredType(type, StoredKind.Record)
{
    // Records that contain each other in a circle would have no end.
    const int Deepest = 32;

    [ThreadStatic] static int depth;

    StoredClass? fields;

    public StoredClass Fields => fields ??= StoredClass.Of(Type);

    public override object? Copy(object? value)
    {
        if (value is null)
            return null;
        if (depth == Deepest)
        {
            EngineConsole.LogError($"{Type}: stored records are nested more than {Deepest} deep; the rest is left out.");
            return null;
        }
        depth++;
        try
        {
            var copy = Create();
            (value as IStoredCallbacks)?.BeforeStore();
            Fields.Copy(value, copy);
            (copy as IStoredCallbacks)?.AfterLoad();
            return copy;
        }
        finally
        {
            depth--;
        }
    }

    /// <summary>A new one as its constructor leaves it; classes without a plain constructor start empty.</summary>
    public object Create() =>
        Type.IsValueType || Type.GetConstructor(Any, Type.EmptyTypes) != null
            ? Activator.CreateInstance(Type, nonPublic: true)!
            : RuntimeHelpers.GetUninitializedObject(Type);

    const System.Reflection.BindingFlags Any =
        System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.NonPublic;
}
