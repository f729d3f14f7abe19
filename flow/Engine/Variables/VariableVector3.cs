namespace Weftwright.Logic;

public partial class VariableVector3
{
    const float SameSquared = 9.9999994e-11f;

    /// <summary>Setting it to nearly the same place changes nothing.</summary>
    public partial Vector3 Value
    {
        get;
        set
        {
            if (!((value - field).SquaredLength < SameSquared))
                field = value;
        }
    }

    public override void Reset() => Value = default;

    public override string ToString() => Value.ToString();
}
