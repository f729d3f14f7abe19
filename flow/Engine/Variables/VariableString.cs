/*
 * Resets to null, which prints as string:Null, just as the text "Null" would.
 */
namespace Weftwright.Logic;

public partial class VariableString
{
    public override void Reset() => Value = null;

    public override string ToString() => $"string:{Value ?? "Null"}";
}
