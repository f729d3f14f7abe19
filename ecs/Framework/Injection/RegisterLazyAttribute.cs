namespace Orvex.ZGame.DI;

/// <summary>Consumers can take a <see cref="Lazy{T}"/> of this interface instead of the service itself.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false, AllowMultiple = true)]
public sealed class RegisterLazyAttribute(Type type) : Attribute
{
    public Type Type => type;
}
