namespace Orvex.ZGame.Pure;

/// <summary>Entities of this class hold the component. The storage keeps them in the order of these declarations.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class AddPureComponentAttribute(Type component) : Attribute
{
    public Type Type => component;
}
