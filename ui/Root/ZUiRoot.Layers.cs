using Orvex.Utility;
using Orvex.ZGame;

namespace Orvex.ZUi;

partial class ZUiRoot
{
    const long HideId = 1002, ClearId = 201;

    public void SetLayerTrans(Scenode? go, EUiLayer uiLayer) => SetLayerTrans(go, (int)uiLayer);

    /// <summary>Puts a view into a layer, over those that are there.</summary>
    public void SetLayerTrans(Scenode? go, int uiLayer)
    {
        if (!go)
        {
            ZDebug.LogError("[UI] SetLayerTrans go is Null");
            return;
        }
        if (UILayerManager.GetLayerInfo(uiLayer) is not { } layer)
            return;
        go!.SetParent(layer.RectTransform, worldPositionStays: false, resetTrans: true);
        // Others may have gone since they got their orders.
        for (var i = 0; i < layer.RectTransform.ChildCount; i++)
            layer.RectTransform.GetChild(i).GetComponent<ZUIDepth>()?.UpdateViewDepth(uiLayer);
    }

    /// <summary>A picture of the world that fills the screen, in front of the views of the layer.</summary>
    public void LayOver(Scenode go, int uiLayer)
    {
        go.GetOrAddComponent<ZUIDepth>();
        SetLayerTrans(go, uiLayer);
        if (go.Transform is RectTransform rect)
            (rect.AnchoredPosition, rect.SizeDelta) = (Vector2.Zero, Vector2.Zero);
    }

    public void TakeDown(Scenode go) => go.GetComponent<ZPanel>()?.UnInit();

    public RectTransform? GetLayerTrans(int uiLayer) => UILayerManager.GetLayerInfo(uiLayer)?.RectTransform;

    /// <summary>A whole view fills its layer, in front of the others there.</summary>
    public void ResetViewTrans(Scenode go)
    {
        go.Transform.SetAsLastSibling();
        ((RectTransform)go.Transform).SizeDelta = Vector2.Zero;
        ResetPlace(go.Transform);
    }

    public void ResetSubViewTrans(Scenode go, Transform parent)
    {
        go.SetParent(parent);
        ResetPlace(go.Transform);
    }

    /// <summary>Hides layers on behalf of a source, or shows them again: all without a list. Who hides a layer twice shows it twice.</summary>
    public void SetLayersIgnore(EUiLayer[]? layers, bool ignore, EIgnoreMaskSource source)
    {
        if (layers is { Length: > 0 })
            foreach (var layer in layers)
                SetLayerIgnore(layer, ignore, source, false);
        else
            for (var layer = EUiLayer.UILayerBottom; layer < EUiLayer.UILayerCount; layer++)
                SetLayerIgnore(layer, ignore, source, false);
        UpdateCamera();
    }

    public void SetLayerIgnore(EUiLayer uiLayer, bool ignore, EIgnoreMaskSource source = EIgnoreMaskSource.EDefault, bool isUpdateCamera = true)
    {
        if (uiLayer == EUiLayer.UILayerCount)
            return;
        ZIgnoreMgr.Instance.AddIgnore(EIgnoreType.UILayer, (int)uiLayer, (int)source, ignore ? 1 : -1, HideId);
        ShowUnlessIgnored(uiLayer);
        if (isUpdateCamera)
            UpdateCamera();
    }

    /// <summary>Forgets what the sources hide, by the bits of their numbers.</summary>
    public void ClearUIIgnoreBySource(int ignoreSourceMask)
    {
        ZIgnoreMgr.Instance.ClearAllIgnore(ignoreSourceMask, 1 << (int)EIgnoreType.UILayer, ClearId);
        for (var layer = EUiLayer.UILayerBottom; layer < EUiLayer.UILayerCount; layer++)
            ShowUnlessIgnored(layer);
        UpdateCamera();
    }

    public bool GetLayerVisible(int uiLayer) => uiLayer == (int)EUiLayer.UILayerCount || UILayerManager.GetLayerInfo(uiLayer)!.IsVisible;

    /// <summary>Screens of the platform go below it.</summary>
    public Scenode GetSDKRootLayer() => UILayerManager.GetLayerInfo(EUiLayer.UILayerSDK)!.Canvas.Scenode;

    void ShowUnlessIgnored(EUiLayer layer) =>
        UILayerManager.GetLayerInfo(layer)?.SetVisible(!ZIgnoreMgr.Instance.IsIgnore(EIgnoreType.UILayer, (int)layer));

    static void ResetPlace(Transform trans)
    {
        var rect = (RectTransform)trans;
        rect.AnchoredPosition = Vector2.Zero;
        rect.LocalPosition = new(rect.LocalPosition.X, rect.LocalPosition.Y, 0);
        rect.LocalScale = Vector3.One;
        rect.LocalRotation = Quaternion.Identity;
    }

    /// <summary>The scripts switch the scene's camera off behind views that cover it.</summary>
    static void UpdateCamera() => CallLuaBridge.SendEvent("UI_UPDATE_CAMERA_STATE");
}
