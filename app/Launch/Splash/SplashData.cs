using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A picture or video that fills the screen for some seconds.</summary>
[Serializable]
public sealed class SplashData
{
    public SplashScreenType ShowType;
    public Color BgColor = Color.Black;
    public Scenode? Tmplet;

    /// <summary>Name of the video without its ending.</summary>
    public string VideoPath = "";

    /// <summary>The next one comes after so many seconds at the latest.</summary>
    public float Duration;

    public Vector2 ResourceStandaloneSize = new(1920, 1080);
}
