namespace Orvex.ZGame;

/// <summary>Combines two values of a type.</summary>
public interface ICal<T>
{
    T Add(T a, T b);

    T Max(T a, T b);

    T Min(T a, T b);

    T Multiply(T a, T b);
}
