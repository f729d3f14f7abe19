/*
 * Resets to 0 and shows the bare number as its text.
 */
namespace Weftwright.Logic;

public partial class VariableInt
{
    public override void Reset() => Value = default;

    public override string ToString() => Value.ToString();
}
