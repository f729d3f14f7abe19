namespace Orvex.ZGame;

/// <summary>A component that holds the values of several attributes, each at its index.</summary>
public interface IPackAttrComponent<T>
{
    T this[int index] { get; set; }
}
