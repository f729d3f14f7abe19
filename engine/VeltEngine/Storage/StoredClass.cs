using System.Collections.Concurrent;
using System.Reflection;

namespace VeltEngine;

/// <summary>
/// The stored fields of a component, data asset or record. Templates keep them, and copies get them; all other fields stay as
/// the constructor left them.
/// </summary>
sealed class StoredClass
{
    /// <summary>Compiling a copier costs about as much as this many copies by reflection.</summary>
    const int CopiesBeforeCompiling = 400;

    static readonly ConcurrentDictionary<Type, StoredClass> All = new();

    volatile Action<object, object>? compiled;
    int copies;

    StoredClass(Type type)
    {
        Type = type;
        var found = new List<StoredField>();
        for (var at = type; at != null && at != typeof(VeltObject) && at != typeof(object); at = at.BaseType)
        {
            var own = at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(f => IsMarked(f) && StoredType.Of(f.FieldType) != null)
                .Select(f => new StoredField(f, StoredType.Of(f.FieldType)!));
            found.InsertRange(0, own);
        }
        Fields = [.. found];
    }

    public Type Type { get; }

    /// <summary>Those of base classes first.</summary>
    public StoredField[] Fields { get; }

    public static StoredClass Of(Type type) => All.TryGetValue(type, out var known) ? known : All.GetOrAdd(type, t => new(t));

    public StoredField? Find(string name) => Array.Find(Fields, f => f.Name == name);

    /// <summary>Public fields and marked ones, whatever their type.</summary>
    public static bool IsMarked(FieldInfo field) =>
        (field.IsPublic || field.IsDefined(typeof(SerializeFieldAttribute))) && !field.IsInitOnly && !field.IsDefined(typeof(NonSerializedAttribute));

    public void Copy(object from, object to)
    {
        if (compiled is { } copier)
        {
            copier(from, to);
            return;
        }
        foreach (var field in Fields)
            field.Info.SetValue(to, field.Type.Copy(field.Info.GetValue(from)));
        // A structure is boxed here, and compiled code would write to a copy of it.
        if (!Type.IsValueType && Interlocked.Increment(ref copies) == CopiesBeforeCompiling)
            Task.Run(() => compiled = CopierCompiler.Compile(this));
    }
}
