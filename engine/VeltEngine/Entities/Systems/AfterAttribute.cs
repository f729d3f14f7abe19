namespace VeltEngine.Entities;

/// <summary>The system updates after another one of its group.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class AfterAttribute(Type other) : Attribute
{
    public Type Other => other;
}
