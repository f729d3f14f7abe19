using Halvor.Table;

namespace Orvex.ZGame;

/// <summary>The numbers behind the type of a condition.</summary>
public readonly struct ConditionParameters(TableArray<int> row, int start)
{
    public int Count => row.Length - start;

    public int this[int index] => row[start + index];

    public int GetOr(int index, int missing) => index < Count ? this[index] : missing;

    /// <summary>Flags at the end of a row may be left out.</summary>
    public bool IsSet(int index) => GetOr(index, 0) > 0;

    public bool Contains(int value)
    {
        for (var i = 0; i < Count; i++)
            if (this[i] == value)
                return true;
        return false;
    }
}
