using MemoryPack;

namespace VeltEngine.Behaviors;

/// <summary>A value in a tree's file. Which of the members counts follows from the field that takes it.</summary>
[MemoryPackable]
public readonly partial record struct TreeValue(long Whole = 0, float Part = 0, [property: WholeText] string? Text = null, Vector3 Vector = default, int[]? Numbers = null)
{
    /// <exception cref="InvalidDataException">No file can hold such a value.</exception>
    public object? As(Type type)
    {
        if (type.IsEnum)
            return Enum.ToObject(type, Whole);
        return type switch
        {
            _ when type == typeof(int) => (int)Whole,
            _ when type == typeof(uint) => (uint)Whole,
            _ when type == typeof(long) => Whole,
            _ when type == typeof(bool) => Whole != 0,
            _ when type == typeof(float) => Part,
            _ when type == typeof(string) => Text,
            _ when type == typeof(Vector3) => Vector,
            _ when type == typeof(List<int>) => new List<int>(Numbers ?? []),
            _ => throw new InvalidDataException($"no file holds a {type.Name}"),
        };
    }
}
