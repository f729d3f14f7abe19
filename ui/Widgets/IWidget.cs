namespace Orvex.ZUi;

/// <summary>
/// A part of a view that shows or does something. It starts itself when its object wakes and ends itself when that is
/// destroyed or put away; both may be repeated.
/// </summary>
public interface IWidget : ILifecycle
{
    string DefaultName { get; }

    /// <summary>The key of the widget in the script table of its object.</summary>
    string ShortName { get; }

    /// <summary>Cancels what the widget began, releases what it loaded and goes back to how it was authored.</summary>
    void ClearAll();
}
