using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace Orvex.SDK;

/// <summary>The frame of a page in the game: a title and a way out. Desktops show pages in the player's browser.</summary>
public sealed class ZBrowser : VeltBehaviour, IBrowser
{
    [SerializeField] Button closeButton_ = null!;
    [SerializeField] SdfText? titleText_ = null;

    public void SendDataToJavascript(string data) { }

    public void SetData(string url, string title, Action? closeCallback, Action<string>? jsCallback)
    {
        if (titleText_)
            titleText_!.text = title;
    }

    protected override void Awake() => closeButton_.OnClick.AddListener(Close);

    protected override void Update()
    {
        if (Input.GetKey(KeyCode.Escape))
            Close();
    }

    protected override void OnDestroy() => closeButton_.OnClick.RemoveListener(Close);

    void Close()
    {
        if (ZWebView.Browser)
            ZWebView.CloseBrowser();
        else
            Destroy(Scenode);
    }
}
