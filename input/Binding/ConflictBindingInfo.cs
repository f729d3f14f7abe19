namespace Orvex.ZInput;

/// <summary>The place of a binding.</summary>
public sealed class ConflictBindingInfo
{
    public int SchemeId { get; set; }
    public int ActionId { get; set; }
    public int GroupIndex { get; set; }
    public int BindingIndex { get; set; }
}
