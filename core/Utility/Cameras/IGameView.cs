using VeltEngine;

namespace Orvex.Utility;

/// <summary>What the camera system and the UI root show, for the layers below them.</summary>
public interface IGameView
{
    /// <summary>The camera of the scene, once there is one.</summary>
    Camera? MainCamera { get; }

    /// <summary>The camera that draws the UI.</summary>
    Camera? UICam { get; }

    /// <summary>In pixels.</summary>
    Vector2 CurScreenSize { get; }

    /// <summary>In canvas units.</summary>
    Vector2 ScreenDesignSize { get; }

    /// <summary>Canvas units for one pixel.</summary>
    float ScreenRatio { get; }

    /// <summary>Fills the screen with the UI.</summary>
    RectTransform? RectTransformUIRoot { get; }
}
