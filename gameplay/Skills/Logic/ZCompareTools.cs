/*
 * Decides whether two values stand in the relation that an ECompareType names: whole numbers and
 * floats go through CompareTo and Holds, texts are compared directly.
 */
using Zproto;

namespace Orvex.ZGame;

public static class ZCompareTools
{
    public static bool GetCompareRes(ECompareType compareType, int a, int b) => Holds(compareType, a.CompareTo(b));

    /// <summary>What is no number is unequal to all others, and nothing else.</summary>
    public static bool GetCompareRes(ECompareType compareType, float a, float b) =>
        float.IsNaN(a) || float.IsNaN(b) ? compareType == ECompareType.EUnequal : Holds(compareType, a.CompareTo(b));

    /// <summary>Texts are equal or not.</summary>
    public static bool GetCompareRes(ECompareType compareType, string? a, string? b) =>
        compareType is ECompareType.EEqual or ECompareType.EUnequal && a == b == (compareType == ECompareType.EEqual);

    /// <summary>
    /// Only the sign of order counts: 3 against 5 gives a negative one, so ELess, ELessAndEqual and
    /// EUnequal hold. A type that is not listed holds for no pair.
    /// </summary>
    static bool Holds(ECompareType compareType, int order) => compareType switch
    {
        ECompareType.EEqual => order == 0,
        ECompareType.EUnequal => order != 0,
        ECompareType.EGreater => order > 0,
        ECompareType.EGreaterAndEqual => order >= 0,
        ECompareType.ELess => order < 0,
        ECompareType.ELessAndEqual => order <= 0,
        _ => false,
    };
}
