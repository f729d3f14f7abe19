using Orvex.Module;

namespace Orvex.ZGame;

/// <summary>A short note over somebody who got a buff.</summary>
/// <param name="IsNormal">the buff itself; else one of the attributes that it changes</param>
public readonly record struct OnHudBuffTipsData(bool IsUp, bool IsNormal, string Icon, string Tips)
{
    public static readonly OnHudBuffTipsData Default = new(true, false, "", "");

    public static string TextOf(bool isGain, string attribute) => string.Format(StringPoolManager.Lang(isGain ? "BuffTipsUp" : "BuffTipsDown"), attribute);
}
