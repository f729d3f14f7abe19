namespace Orvex.ZGame.Pure;

/// <summary>Names the storage class of an entity class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ZPureComponentStorageTypeAttribute(Type storageType) : Attribute
{
    public Type Type => storageType;
}
