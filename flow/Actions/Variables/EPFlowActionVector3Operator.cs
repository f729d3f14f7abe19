/*
 * Changes a vector variable, or measures it into a float variable, and finishes. Operate reads its
 * operands first and then runs two switches, one for the new vector and one for the float. An
 * operation that only one of them knows passes through the other without effect.
 */
namespace Weftwright.Logic;

public partial class EPFlowActionVector3Operator
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (CurrentFlow!.GetVar<VariableVector3>(vector3OperatorRes!.target) is { } target)
            Operate(CurrentFlow, vector3OperatorRes, target);
        SetToFinish();
    }

    static void Operate(EPFlow flow, Vector3OperatorResObject record, VariableVector3 target)
    {
        // The vector as it was before the change; the second switch reads it too.
        var (value, position, other, param) = (target.Value, record.position, flow.GetVarVector3Unite(record.otherPosition), flow.GetVarFloatUnite(record.param));
        // Setting one axis keeps the others: SetX with position (1, 2, 3) turns (7, 8, 9) into (1,
        // 8, 9). Divide by 0 falls through to the old value.
        target.Value = record.operation switch
        {
            VectorOperation.SetVector => position,
            VectorOperation.SetFromOther => other,
            VectorOperation.SetX => new(position.X, value.Y, value.Z),
            VectorOperation.SetY => new(value.X, position.Y, value.Z),
            VectorOperation.SetZ => new(value.X, value.Y, position.Z),
            VectorOperation.Add => value + other,
            VectorOperation.Substract => value - other,
            VectorOperation.Scale => value * param,
            VectorOperation.Divide when param != 0 => value / param,
            VectorOperation.New => new(Component(record.newVector3X), Component(record.newVector3Y), Component(record.newVector3Z)),
            _ => value,
        };
        // Dot normalizes both vectors first, so it depends on their directions and not on their
        // lengths.
        float? measured = record.operation switch
        {
            VectorOperation.GetX => value.X,
            VectorOperation.GetY => value.Y,
            VectorOperation.GetZ => value.Z,
            VectorOperation.Dot => Vector3.Dot(value.Normalized, other.Normalized),
            _ => null,
        };
        if (measured is { } component && flow.GetVar<VariableFloat>(record.outComponent) is { } result)
            result.Value = component;

        // A variable that is not found counts as 0.
        float Component(VariableFloat? variable) => flow.GetVar<VariableFloat>(variable)?.Value ?? 0;
    }
}
