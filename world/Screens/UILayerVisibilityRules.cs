using static Orvex.ZUi.EUiLayer;

namespace Orvex.ZUi;

/// <summary>The layers that make room for what the game shows in their place.</summary>
public static class UILayerVisibilityRules
{
    public static EUiLayer[] CutSceneHideUILayers = [UILayerBottom, UILayerMain, UILayerFunc, UILayerFuncPopup, UILayerTipTop];
    public static EUiLayer[] TalkHideUILayers = [UILayerBottom, UILayerMain, UILayerFunc, UILayerFuncPopup];
    public static EUiLayer[] InteractionHideUILayers = [UILayerBottom, UILayerMain, UILayerFunc, UILayerFuncPopup, UILayerTipTop];
}
