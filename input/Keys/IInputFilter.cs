namespace Orvex.ZInput;

/// <summary>Keeps changes of keys from all actions.</summary>
public interface IInputFilter
{
    /// <summary>For whoever installs several: they are asked in the order in which they came.</summary>
    int Priority { get; }

    bool ShouldFilter(InputKey key, float currentTime);
}
