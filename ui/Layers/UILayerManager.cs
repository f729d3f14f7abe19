/*
 * Creates a full-size canvas node under the given root for each layer and keeps its info by layer
 * number. Init fills the orders and the infos; the getters then only look them up. Views find
 * their layer and its first sorting order here.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Builds the layers that views are placed in, one canvas each.</summary>
public sealed class UILayerManager
{
    /// <summary>
    /// Layer number 2 starts at 600 and has the orders up to 899 before the next begins.
    /// </summary>
    const int OrdersOfLayer = 300;

    readonly Dictionary<EUiLayer, int> layerOrderDic_ = [];
    readonly UIBaseLayerInfo?[] layerInfos_ = new UIBaseLayerInfo[(int)EUiLayer.UILayerCount];

    /// <summary>Once: layers stay for the whole run.</summary>
    public void Init(Transform rootTrans)
    {
        for (var layer = EUiLayer.UILayerBottom; layer < EUiLayer.UILayerCount; layer++)
        {
            // Entered before Build, which reads it. Add throws for a layer that is already there,
            // so a second Init fails.
            layerOrderDic_.Add(layer, (int)layer * OrdersOfLayer);
            layerInfos_[(int)layer] = Build(layer, rootTrans);
        }
    }

    /// <summary>
    /// Only the infos are forgotten; the nodes and the orders remain.
    /// </summary>
    public void UnInit() => Array.Clear(layerInfos_);

    public UIBaseLayerInfo? GetLayerInfo(EUiLayer uiLayer) => GetLayerInfo((int)uiLayer);

    /// <summary>Null before the layers are built, and for a number that is none.</summary>
    public UIBaseLayerInfo? GetLayerInfo(int uiLayer) => (uint)uiLayer < (uint)layerInfos_.Length ? layerInfos_[uiLayer] : null;

    /// <summary>
    /// Gives 0 for a layer that has no entry, as before Init.
    /// </summary>
    public int GetLayerSortingOrder(EUiLayer uiLayer) => layerOrderDic_.GetValueOrDefault(uiLayer);

    UIBaseLayerInfo Build(EUiLayer layer, Transform root)
    {
        var node = new Scenode(layer.ToString(), typeof(Canvas), typeof(GraphicRaycaster), typeof(CanvasGroup)) { Layer = ZUiRoot.UI_LAYER };
        node.SetParent(root, worldPositionStays: false);
        var rect = (RectTransform)node.Transform;
        (rect.AnchorMin, rect.AnchorMax, rect.OffsetMin, rect.OffsetMax) = (Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.Zero);
        var info = new UIBaseLayerInfo(layer, layerOrderDic_[layer], node);
        info.Raycaster.BlockingMask = ZUiRoot.UI_LAYER_MASK;
        // A canvas nested in another follows its parent's order unless it overrides sorting, so
        // the next line depends on this.
        info.Canvas.OverrideSorting = true;
        info.Canvas.SortingOrder = info.Order;
        info.Canvas.AdditionalChannels = ShaderChannels.Uv1 | ShaderChannels.Uv2 | ShaderChannels.Uv3;
        return info;
    }
}
