namespace VeltEngine.Entities;

/// <summary>Names a thing of an <see cref="EntityStore"/>. The empty value names none.</summary>
public readonly record struct Entity(int Index, int Version)
{
    public static readonly Entity Null;
}
