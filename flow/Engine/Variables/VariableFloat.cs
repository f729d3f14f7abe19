/*
 * Resets to 0; its text follows the current culture, so the decimal sign can differ.
 */
namespace Weftwright.Logic;

public partial class VariableFloat
{
    public override void Reset() => Value = default;

    public override string ToString() => Value.ToString();
}
