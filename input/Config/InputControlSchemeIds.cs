namespace Orvex.ZInput;

/// <summary>Tables of bindings, of which one holds at a time.</summary>
public static class InputControlSchemeIds
{
    public const int Play = 1, UI = 2, TakePhotoCommon = 3, Expression = 4, Fishing = 5, Default = 6;
}
