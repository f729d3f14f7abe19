using System.Globalization;
using System.Text.RegularExpressions;
using static Orvex.ZGame.ECalculatorOperator;

namespace Orvex.ZGame;

/// <summary>
/// Reads formulas as content writes them: numbers, names of what the camera knows, and operators, as in
/// "(CurZoom + CameraRollDelta) max 2 min 8". A cached value is written #key.
/// </summary>
public static partial class FormulaReader
{
    static readonly Dictionary<string, ECalculatorOperator> operators = new()
    {
        ["("] = LeftParenthesis, [")"] = RightParenthesis, ["and"] = And, ["or"] = Or, ["not"] = Not, [">"] = Big, ["<"] = Small, [">="] = BigOrEqual, ["<="] = SmallOrEqual,
        ["=="] = Equal, ["!="] = Unequal, ["+"] = Add, ["-"] = Subtract, ["anglesub"] = AngleSub, ["*"] = Multiply, ["/"] = Divide, ["max"] = Max, ["min"] = Min,
    };

    /// <exception cref="FormatException">The text has a word that nobody knows.</exception>
    public static List<CalculatorItem> Read(string text) => Calculator.ParseSuffixExpression([.. Words().Matches(text).Select(word => Item(word.Value))]);

    static CalculatorItem Item(string word) =>
        operators.TryGetValue(word, out var operation) ? new() { Operator = operation }
        : float.TryParse(word, CultureInfo.InvariantCulture, out var number) ? new() { Value = number }
        : word[0] == '#' ? new() { ContextMember = EContextMember.CacheValue, Value = int.Parse(word[1..], CultureInfo.InvariantCulture) }
        : Enum.TryParse<EContextMember>(word, out var member) ? new() { ContextMember = member }
        : throw new FormatException($"\"{word}\" is nothing that a formula knows");

    [GeneratedRegex(@"[0-9.]+|#?\w+|[<>=!]=|\S")]
    private static partial Regex Words();
}
