using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.SDK;

partial class ZWebView
{
    const string BROWSER_TMPLET_PATH = "ui/tmplets/webview/webview_popup";
    const int LoadingPriority = 7000, AboveParent = 100;

    static ZBrowser? browser;

    /// <summary>The one that is open.</summary>
    public static ZBrowser? Browser => browser;

    public static void CreateBrowser(string url, string title, Scenode parent, Action<IBrowser>? loadCallback, Action? closeCallback, Action<string>? jsCallback)
    {
        if (browser)
            CloseBrowser();
        Load().Forget();

        async VeltTask Load()
        {
            if (await LoadPopup() is not { } popup)
                return;
            Place(popup, parent);
            browser = popup.GetComponentInChildren<ZBrowser>(includeInactive: true)!;
            browser.SetData(url.Trim(), title, closeCallback, jsCallback);
            loadCallback?.Invoke(browser);
        }
    }

    public static void CloseBrowser()
    {
        if (!browser)
        {
            ZDebug.LogError("[ZWebView]browser is null. Please call CreateBrowser function");
            return;
        }
        var popup = browser!.Scenode;
        browser = null;
        ZResLoader.Instance.ReleaseInstance(ref popup!, false, false, false);
    }

    static async VeltTask<Scenode?> LoadPopup()
    {
        try
        {
            return await ZResLoader.Instance.CreateInstanceAsync(BROWSER_TMPLET_PATH, ZCancelSource.NeverCancelToken, LoadingPriority);
        }
        catch (OperationCanceledException)
        {
            return null;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
            throw;
        }
    }

    /// <summary>Over all that lies below the parent.</summary>
    static void Place(Scenode popup, Scenode parent)
    {
        var place = (RectTransform)popup.Transform;
        place.SetParent(parent.Transform);
        place.SetAsLastSibling();
        place.SizeDelta = place.AnchoredPosition = Vector2.Zero;
        place.LocalPosition = place.LocalPosition with { Z = 0 };
        (place.LocalScale, place.LocalRotation) = (Vector3.One, Quaternion.Identity);
        if (popup.GetComponent<Canvas>() is { } own && parent.GetComponent<Canvas>() is { } above)
            own.SortingOrder = above.SortingOrder + AboveParent;
    }
}
