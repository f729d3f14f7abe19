namespace Halvor.Plugins.Halcyra;

/// <summary>Limits how long minors play. Capability "AntiAddiction".</summary>
public interface IAntiAddiction
{
    /// <summary>Whether the player has shown who he is.</summary>
    event EventHandler<bool>? OnRealNameResult;

    void OpenAntiAddictionPage(string json);
}
