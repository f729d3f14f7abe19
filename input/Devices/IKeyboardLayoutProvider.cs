namespace Orvex.ZInput;

/// <summary>Which layout a keyboard has, for scripts that show keys by their letters.</summary>
public interface IKeyboardLayoutProvider
{
    int LayoutId { get; }
}
