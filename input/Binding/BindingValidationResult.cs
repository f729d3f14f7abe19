namespace Orvex.ZInput;

/// <summary>Whether a key may take the place of another.</summary>
public readonly record struct BindingValidationResult(BindingValidationError Error, ConflictInfo? ConflictInfo = null)
{
    public bool IsValid => Error == BindingValidationError.None;
}
