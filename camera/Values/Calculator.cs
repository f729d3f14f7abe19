using Orvex.Utility;
using static Orvex.ZGame.ECalculatorOperator;

namespace Orvex.ZGame;

/// <summary>Works out the formulas of camera templates. Anything but 0 is true.</summary>
public static class Calculator
{
    static readonly Stack<float> polandStack = new();

    /// <summary>What operands read from the camera.</summary>
    internal static Func<CalculatorItem, float>? Context { get; set; }

    /// <summary>Puts operators behind what they work on, as <see cref="CalculatePoland"/> takes them.</summary>
    public static List<CalculatorItem> ParseSuffixExpression(ReadOnlySpan<CalculatorItem> expressionList)
    {
        var (output, operators) = (new List<CalculatorItem>(expressionList.Length), new Stack<CalculatorItem>());
        foreach (var item in expressionList)
            if (item.Operator == None)
                output.Add(item);
            else if (item.Operator == RightParenthesis)
                while (operators.Pop() is { Operator: not LeftParenthesis } inner)
                    output.Add(inner);
            else
            {
                while (item.Operator != LeftParenthesis && operators.TryPeek(out var before) && Class(before) >= Class(item))
                    output.Add(operators.Pop());
                operators.Push(item);
            }
        output.AddRange(operators);
        return output;

        static int Class(CalculatorItem item) => (int)item.Operator / 20;
    }

    public static float CalculatePoland(List<CalculatorItem>? suffixExpression)
    {
        if (suffixExpression is not { Count: > 0 })
            return 0;
        polandStack.Clear();
        foreach (var item in suffixExpression)
            polandStack.Push(item.Operator switch
            {
                None => item.ContextMember == EContextMember.None ? item.Value : Context?.Invoke(item) ?? 0,
                Not => Truth(!IsTrue(polandStack.Pop())),
                _ => Apply(item.Operator, polandStack.Pop(), polandStack.Pop()),
            });
        return polandStack.Count == 1 ? polandStack.Pop() : throw new ArgumentException("表达式配置错误");
    }

    static float Apply(ECalculatorOperator operation, float right, float left) => operation switch
    {
        And => Truth(IsTrue(left) && IsTrue(right)),
        Or => Truth(IsTrue(left) || IsTrue(right)),
        Big => Truth(left > right),
        Small => Truth(left < right),
        BigOrEqual => Truth(left >= right),
        SmallOrEqual => Truth(left <= right),
        Equal => Truth(!IsTrue(left - right)),
        Unequal => Truth(IsTrue(left - right)),
        Add => left + right,
        Subtract => left - right,
        Multiply => left * right,
        Divide => ZMathExtension.Divide(left, right),
        AngleSub => VeltEngine.Mathf.DeltaAngle(left, right),
        Max => left > right ? left : right,
        Min => left < right ? left : right,
        _ => throw new InvalidOperationException("无法识别符号"),
    };

    static bool IsTrue(float value) => !(MathF.Abs(value) < ZMathExtension.floatDelta);

    static float Truth(bool value) => value ? 1 : 0;
}
