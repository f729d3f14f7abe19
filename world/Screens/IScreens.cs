using Orvex.ZUi;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>What the world asks of the screens in front of it.</summary>
public interface IScreens
{
    /// <summary>Null while there are none.</summary>
    static IScreens? Current { get; set; }

    Camera? UICam { get; }
    RectTransform? RectTransformUIRoot { get; }
    Vector2 ScreenDesignSize { get; }
    Vector2 CurCanvasSize { get; }
    float ScreenRatio { get; }

    RectTransform? GetLayerTrans(int uiLayer);
    void SetLayerTrans(Scenode? go, int uiLayer);

    /// <summary>Covers the screen with something that is no view, until <see cref="TakeDown"/>.</summary>
    void LayOver(Scenode go, int uiLayer);

    void TakeDown(Scenode go);

    /// <summary>Hides layers on behalf of a source, or shows them again: all without a list. Who hides a layer twice shows it twice.</summary>
    void SetLayersIgnore(EUiLayer[]? layers, bool ignore, EIgnoreMaskSource source);
}
