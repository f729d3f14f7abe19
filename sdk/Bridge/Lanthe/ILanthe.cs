using VeltEngine;

namespace Orvex.SDK;

/// <summary>Pages of the publisher's events, which draw into the game's screens. Capability "Lanthe".</summary>
public interface ILanthe
{
    void Open(Dictionary<string, string> userData);
    void Close();
    void OpenApp(string appID, string args);
    void CloseApp(string appID);

    /// <param name="check">Whether the game loads the picture of an address itself.</param>
    void RegistOnImageLoading(Func<string, bool> check, Action<string, Action<Texture>> load, Action<Texture> release);

    void RegistOnGetUserData(Func<Dictionary<string, string>?> getUserData);
    void RegistOnMessage(Action<string> onMsg);
    void RegistOnCreateView(Action<Scenode, string> onCreateView);
    void RegistOnCloseView(Action<Scenode, string> onCloseView);
    void SendMessageToApp(string appID, string json);
    void SetFont(Font font);
}
