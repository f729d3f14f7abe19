namespace Orvex.ZGame;

/// <summary>Elements that lie in the order of their keys.</summary>
public interface IBinarySearch<K>
{
    K Key { get; }
}
