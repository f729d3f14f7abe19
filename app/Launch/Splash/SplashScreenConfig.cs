using VeltEngine;

namespace Orvex.ZGame;

/// <summary>What is shown before the logo, in this order.</summary>
public sealed class SplashScreenConfig : DataAsset
{
    public List<SplashData?> splashScreenDataList = [];
}
