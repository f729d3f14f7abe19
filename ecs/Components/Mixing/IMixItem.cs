/*
 * Lets code handle mix items without knowing their value type.
 */
namespace Orvex.ZGame;

public interface IMixItem : IDisposable
{
    bool IsDefault { get; }

    int Count { get; }

    void Reset();

    bool Remove(int index, bool showError);
}
