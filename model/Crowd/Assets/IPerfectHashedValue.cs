namespace Orvex.ZGame;

/// <summary>A key that a <see cref="PerfectHash"/> can place.</summary>
public interface IPerfectHashedValue
{
    uint InitialHash();

    /// <param name="k">gives another hash for each number</param>
    uint HashFunc(int prime, int k);
}
