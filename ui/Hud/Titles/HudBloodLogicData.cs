using VeltEngine;

namespace Orvex.Hud;

/// <summary>Somebody's health, as a bar shows it.</summary>
/// <param name="IsGray">somebody else's prey</param>
public readonly record struct HudBloodLogicData(long Blood, long MaxBlood, long Shield, long Rainbow, bool IsGray)
{
    /// <summary>Who lives never shows an empty bar.</summary>
    const float Least = 0.02f;

    /// <summary>Health and shield share the bar when they are more than it holds.</summary>
    public float BloodShare
    {
        get
        {
            if (MaxBlood <= 0)
                return 0;
            var share = Mathf.Clamp01(Blood / (float)(Shield + Blood > MaxBlood ? MaxBlood + Shield : MaxBlood));
            return Blood != 0 && Shield == 0 ? MathF.Max(share, Least) : share;
        }
    }

    /// <summary>Up to where the shield reaches, behind the health.</summary>
    public float ShieldShare => MaxBlood <= 0 ? 0 : Mathf.Clamp01((Shield + Blood) / (float)MaxBlood);
}
