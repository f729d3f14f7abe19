namespace Orvex.SDK;

/// <summary>A page in a screen of the game.</summary>
public interface IBrowser
{
    void SendDataToJavascript(string data);

    /// <param name="jsCallback">Hears what the page's script sends.</param>
    void SetData(string url, string title, Action? closeCallback, Action<string>? jsCallback);
}
