using MemoryPack;

namespace VeltEngine.Behaviors;

/// <summary>A tree as files hold it.</summary>
[MemoryPackable]
public sealed partial class TreeData
{
    public VariableData[] Variables = [];

    /// <summary>Each behind its parent.</summary>
    public TaskData[] Tasks = [];

    /// <param name="Kind">one of <see cref="TreeSource.VariableKinds"/></param>
    [MemoryPackable]
    public sealed partial record VariableData([property: WholeText] string Name, [property: WholeText] string Kind, TreeValue Value);

    /// <param name="Class">with its namespace</param>
    /// <param name="Parent">-1 for the root</param>
    [MemoryPackable]
    public sealed partial record TaskData([property: WholeText] string Class, int Parent, FieldData[] Fields);

    /// <param name="Variable">that stands for the field; null for a value</param>
    [MemoryPackable]
    public readonly partial record struct FieldData([property: WholeText] string Name, [property: WholeText] string? Variable, TreeValue Value);
}
