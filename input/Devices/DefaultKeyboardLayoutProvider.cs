/*
 * Supplies the fixed keyboard layout 0 wherever an IKeyboardLayoutProvider is needed.
 */
namespace Orvex.ZInput;

public sealed class DefaultKeyboardLayoutProvider : IKeyboardLayoutProvider
{
    public int LayoutId => 0;
}
