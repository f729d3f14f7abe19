/*
 * Looks up the target, computes with it and an operand, and writes to the result variable or, if
 * that is not found, back to the target. Without a result, as after a division by zero, both keep
 * their values.
 */
namespace Weftwright.Logic;

/// <summary>Computes with a variable and a value, and leaves the result in either the variable or another one.</summary>
public partial class EPFlowActionFloatOperator
{
    public override void OnEnter()
    {
        base.OnEnter();
        var (flow, record) = (CurrentFlow!, floatOperatorRes!);
        if (flow.GetVar<VariableFloat>(record.target) is { } target && Compute(target.Value, flow.GetVarFloatUnite(record.value), IsGiven(record.value)) is { } result)
            (flow.GetVar<VariableFloat>(record.result) ?? target).Value = result;
        SetToFinish();
    }

    float? Compute(float target, float value, bool isGiven)
    {
        // Operations on one number prefer the operand: Abs with -3 given yields 3, and with none
        // given it works on the target.
        var single = isGiven ? value : target;
        // Minus_Abs_Divide relates the difference to the target, so target 8 and value 10 give
        // 0.25.
        return floatOperatorRes!.operation switch
        {
            FloatOperation.Set => single,
            FloatOperation.Plus => value + target,
            FloatOperation.Minus => target - value,
            FloatOperation.Multiply => value * target,
            FloatOperation.Divide => value == 0 ? null : target / value,
            FloatOperation.Abs => MathF.Abs(single),
            FloatOperation.Floor => MathF.Floor(single),
            FloatOperation.Ceiling => MathF.Ceiling(single),
            FloatOperation.Round => MathF.Round(single, MidpointRounding.ToEven),
            FloatOperation.Minus_Abs => MathF.Abs(target - value),
            FloatOperation.Minus_Abs_Divide => target == 0 ? null : MathF.Abs(target - value) / target,
            _ => null,
        };
    }

    /// <summary>
    /// A constant counts as given, and so does a named variable.
    /// </summary>
    static bool IsGiven(VariableFloatUnite? value) => value?.floatUniteRes is { useVar: false } or { var: not null };
}
