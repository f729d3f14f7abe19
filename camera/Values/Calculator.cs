using DAraz;
using System.Runtime.InteropServices;
using Orvex.Utility;
using static Orvex.ZGame.CameraDefine;
using static Orvex.ZGame.ECalculatorOperator;

namespace Orvex.ZGame;

/// <summary>Works out the formulas of camera templates. Anything but 0 is true.</summary>
public static class Calculator
{
    /// <summary>Parts of a formula. Only the longest of all need memory of their own.</summary>
    const int Usual = 32, Long = 256;

    /// <summary>Broken ones: each is told of once.</summary>
    static readonly HashSet<List<CalculatorItem>> faulty = new(ReferenceEqualityComparer.Instance);

    static Func<CalculatorItem, float>? context;

    /// <summary>What operands read from the camera.</summary>
    internal static Func<CalculatorItem, float>? Context
    {
        set
        {
            context = value;
            faulty.Clear();
        }
    }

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

    /// <exception cref="ArgumentException">The formula gives no value or more than one.</exception>
    /// <exception cref="InvalidOperationException">An operator is unknown or has nothing to work on.</exception>
    public static float CalculatePoland(List<CalculatorItem>? suffixExpression)
    {
        if (suffixExpression is not { Count: > 0 })
            return 0;
        // Each evaluation has a stack of its own: what an operand reads may be worked out by another formula.
        Span<float> stack = suffixExpression.Count <= Usual ? stackalloc float[Usual] : suffixExpression.Count <= Long ? stackalloc float[Long] : new float[suffixExpression.Count];
        var count = 0;
        foreach (ref readonly var item in CollectionsMarshal.AsSpan(suffixExpression))
        {
            if (item.Operator == None)
            {
                stack[count++] = item.ContextMember == EContextMember.None ? item.Value : context?.Invoke(item) ?? 0;
                continue;
            }
            var operands = item.Operator == Not ? 1 : 2;
            if (count < operands)
                throw new InvalidOperationException("an operator has nothing to work on");
            count -= operands - 1;
            ref var result = ref stack[count - 1];
            result = item.Operator == Not ? Truth(!IsTrue(result)) : Apply(item.Operator, stack[count], result);
        }
        return count == 1 ? stack[0] : throw new ArgumentException("表达式配置错误");
    }

    /// <summary>For formulas that content brings along. One that fails is told of once and gives no value from then on.</summary>
    /// <param name="fault">What to tell, with places for the state and the template.</param>
    internal static bool TryCalculate(List<CalculatorItem>? formula, string fault, ECameraState state, int id, out float value)
    {
        value = 0;
        if (faulty.Count > 0 && formula != null && faulty.Contains(formula))
            return false;
        try
        {
            value = CalculatePoland(formula);
            return true;
        }
        catch (Exception e) when (e is ArgumentException or InvalidOperationException)
        {
            faulty.Add(formula!);
            ZDebug.LogError(fault, state.ToString(), id);
            return false;
        }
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
