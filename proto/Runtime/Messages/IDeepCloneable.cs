namespace Zproto;

public interface IDeepCloneable<out T>
{
    /// <summary>A rented copy that shares nothing with this object but immutable texts.</summary>
    T Clone();
}
