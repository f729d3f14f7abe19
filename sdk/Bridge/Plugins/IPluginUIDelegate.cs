namespace Halvor.Plugins;

/// <summary>Shows the game's own dialogs for a plugin, which has none.</summary>
public interface IPluginUIDelegate
{
    void ShowDialog(string title, string content, string buttonTitle, Action onClose);

    /// <param name="onClose">gets true for yes</param>
    void ShowDialog(string title, string content, string yesButtonTitle, string noButtonTitle, Action<bool> onClose);
}
