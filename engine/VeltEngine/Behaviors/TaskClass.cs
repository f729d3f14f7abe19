using System.Collections.Concurrent;
using System.Reflection;

namespace VeltEngine.Behaviors;

/// <summary>A class of tasks with its fields. Files can name no others.</summary>
public sealed class TaskClass
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<string, TaskClass?> all = new();

    readonly ConstructorInvoker create;
    readonly Dictionary<string, FieldInfo> open;

    TaskClass(Type type)
    {
        Type = type;
        create = ConstructorInvoker.Create(type.GetConstructor(Type.EmptyTypes)!);
        open = type.GetFields().Where(field => !field.IsInitOnly).ToDictionary(field => field.Name);
        for (var at = type; at != typeof(TreeTask) && at != null; at = at.BaseType)
            Fields = [.. Fields, .. at.GetFields(Own).Where(field => !field.IsInitOnly)];
    }

    public Type Type { get; }

    /// <summary>All in which a task keeps something.</summary>
    internal FieldInfo[] Fields { get; } = [];

    /// <param name="name">with the namespace</param>
    public static TaskClass? Find(string name) => all.GetOrAdd(name, static name => AppDomain.CurrentDomain.GetAssemblies()
        .Select(assembly => assembly.GetType(name))
        .FirstOrDefault(type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(TreeTask)) && type.GetConstructor(Type.EmptyTypes) != null) is { } found ? new(found) : null);

    internal static TaskClass Of(TreeTask task) => Find(task.GetType().FullName!)!;

    /// <summary>One that files may set; null if there is none.</summary>
    public FieldInfo? Field(string name) => open.GetValueOrDefault(name);

    internal TreeTask Create() => (TreeTask)create.Invoke()!;
}
