/*
 * Turns Data into linked tasks and shared variables, and can later put their values back. Build
 * makes the variables first, because Set looks them up by name while each task is made, and then
 * hangs each task below its parent. SaveOrReset works on the result: its first call after a build
 * takes the snapshot, since Build clears saved.
 */
using System.Reflection;

namespace VeltEngine.Behaviors;

// Makes the tasks, and brings them back to what they were.
partial class TreeSource
{
    /// <summary>Each level of a tree takes some of the stack.</summary>
    const int Deepest = 64;

    Saved[]? saved;
    List<SharedVariable> values = [];

    /// <summary>What files call the types of variables.</summary>
    public static IReadOnlyDictionary<string, Type> VariableKinds { get; } = new Dictionary<string, Type>
    {
        ["int"] = typeof(int), ["long"] = typeof(long), ["float"] = typeof(float), ["bool"] = typeof(bool), ["string"] = typeof(string),
        ["vector"] = typeof(Vector3), ["ints"] = typeof(List<int>),
    };

    /// <param name="force">even if it has been built</param>
    /// <exception cref="InvalidDataException">The data makes no tree.</exception>
    public void Build(bool force)
    {
        if (tasks.Length > 0 && !force)
            return;
        // The old tasks must end before they are dropped. tasks stays empty until all data has
        // been accepted, so after an exception Tick finds nothing to run.
        Stop();
        (tasks, saved, hasAborts) = ([], null, false);
        variables.Clear();
        foreach (var variable in Data.Variables)
            variables.Add(variable.Name, Make(variable));
        var built = new TreeTask[Data.Tasks.Length];
        var depths = new int[built.Length];
        for (var i = 0; i < built.Length; i++)
        {
            var data = Data.Tasks[i];
            built[i] = Make(data);
            // Only task 0 may have a negative parent; the others must name an earlier ParentTask,
            // which is checked before its depth is read. Parents -1, 0, 1 give depths 0, 1, 2;
            // depth 64 still passes, 65 does not.
            if (data.Parent >= i || data.Parent < 0 != (i == 0) || i > 0 && built[data.Parent] is not ParentTask || i > 0 && (depths[i] = depths[data.Parent] + 1) > Deepest)
                throw new InvalidDataException($"task {i} ({data.Class}) has no place in the tree");
            if (i > 0)
                ((ParentTask)built[data.Parent]).Children.Add(built[i]);
            hasAborts |= built[i] is CompositeTask { Abort: not AbortKind.None };
        }
        tasks = built;
        // Waits until the whole tree is linked, so OnAwake can already see children and variables.
        foreach (var task in tasks)
            task.OnAwake();
    }

    /// <summary>The first call remembers all fields of the tasks and all variables, each later one brings them back.</summary>
    public void SaveOrReset()
    {
        if (saved != null)
        {
            // TaskClass.Fields leaves out what TreeTask itself declares, so this does not change
            // whether a task is active. A field that holds an object gets the same reference back,
            // not its earlier contents.
            foreach (var (task, field, value) in saved)
                field.SetValue(task, value);
            values.ForEach(variable => variable.Restore());
            return;
        }
        saved = [.. tasks.SelectMany(task => TaskClass.Of(task).Fields.Select(field => new Saved(task, field, field.GetValue(task))))];
        // Variables that belong to a single task are found through its fields; Distinct drops
        // those that several fields share.
        values = [.. variables.Values.Concat(saved.Select(one => one.Value).OfType<SharedVariable>()).Distinct()];
        values.ForEach(variable => variable.Save());
    }

    TreeTask Make(TreeData.TaskData data)
    {
        var kind = TaskClass.Find(data.Class) ?? throw new InvalidDataException($"there is no task {data.Class}");
        var task = kind.Create();
        task.Source = this;
        foreach (ref readonly var field in data.Fields.AsSpan())
            Set(task, kind.Field(field.Name) ?? throw new InvalidDataException($"{data.Class} has no member {field.Name}"), field);
        return task;
    }

    void Set(TreeTask task, FieldInfo field, in TreeData.FieldData data)
    {
        if (data.Variable is { } name)
        {
            if (!variables.TryGetValue(name, out var variable) || !field.FieldType.IsInstanceOfType(variable))
                throw new InvalidDataException($"{field.DeclaringType!.Name}.{field.Name} cannot be the variable {name}");
            // Tasks that name the same variable get the same object, so each sees what another
            // writes.
            field.SetValue(task, variable);
        }
        else if (field.GetValue(task) is SharedVariable own)
            own.Take(data.Value);
        else
            field.SetValue(task, data.Value.As(field.FieldType));
    }

    /// <summary>
    /// Kind "int" with Whole 5 becomes a SharedVariable&lt;int&gt; whose Value is 5.
    /// </summary>
    static SharedVariable Make(TreeData.VariableData data)
    {
        var type = VariableKinds.GetValueOrDefault(data.Kind) ?? throw new InvalidDataException($"there are no variables of the kind {data.Kind}");
        var variable = (SharedVariable)Activator.CreateInstance(typeof(SharedVariable<>).MakeGenericType(type))!;
        variable.Name = data.Name;
        variable.Take(data.Value);
        return variable;
    }

    readonly record struct Saved(TreeTask Task, FieldInfo Field, object? Value);
}
