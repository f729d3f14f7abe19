using Zproto;

namespace Orvex.ZGame;

/// <summary>A number that tells of damage or healing.</summary>
public struct HudEventDamageData
{
    /// <summary>The last blow of a rare monster.</summary>
    public bool IsRainbow;
    public bool IsFromPlayer;
    public bool IsLucky;
    public int P1, P2, P3;

    /// <summary>Bit 0: critical, bit 1: blocked.</summary>
    public int DamageTypeFlag;
    public long DamageValue;
    public long AttackUuid;

    /// <summary>Of the skill, the bullet or the buff.</summary>
    public long SkillId;
    public EDamageMode DamageMode;
    public EDamageType DamageType;
    public EDamageSource DamageSource;
    public Vector3 HitPos;
    public EDamageHudType HudType;
    public HitHudData HudData;

    public void Init(long damageValue, bool isRainbow, EDamageType damageType, int damageTypeFlag, EDamageSource damageSource, EDamageMode damageMode, Vector3 hitPos,
        EDamageHudType hudType, bool isFromPlayer, int hudP1, int hudP2, int hudP3, long attackUid, long skillId, HitHudData hitHudData, bool isLucky)
    {
        (DamageValue, IsRainbow, DamageType, DamageTypeFlag, DamageSource, DamageMode) = (damageValue, isRainbow, damageType, damageTypeFlag, damageSource, damageMode);
        (HitPos, HudType, IsFromPlayer, P1, P2, P3) = (hitPos, hudType, isFromPlayer, hudP1, hudP2, hudP3);
        (AttackUuid, SkillId, HudData, IsLucky) = (attackUid, skillId, hitHudData, isLucky);
    }
}
