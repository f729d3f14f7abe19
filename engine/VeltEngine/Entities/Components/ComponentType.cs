/*
 * Wraps a Type with value equality; a plain Type converts implicitly.
 */
namespace VeltEngine.Entities;

public readonly record struct ComponentType(Type Type)
{
    public static implicit operator ComponentType(Type t) => new(t);
}
