namespace Orvex.ZGame;

/// <summary>A component that holds the value of one attribute.</summary>
public interface IAttrComponent<T>
{
    T Value { get; set; }
}
