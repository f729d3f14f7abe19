namespace VeltEngine.Entities;

/// <summary>The system updates before another one of its group.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class BeforeAttribute(Type other) : Attribute
{
    public Type Other => other;
}
