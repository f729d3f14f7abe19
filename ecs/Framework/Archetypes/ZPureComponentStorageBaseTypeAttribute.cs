namespace Orvex.ZGame.Pure;

/// <summary>Names the storage that holds the components common to all entity classes derived from this one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ZPureComponentStorageBaseTypeAttribute(Type storageBaseType) : Attribute
{
    public Type Type => storageBaseType;
}
