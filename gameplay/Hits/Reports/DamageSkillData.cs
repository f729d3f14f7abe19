namespace Orvex.ZGame;

/// <summary>What one blow did, for scripts. They keep the sums themselves.</summary>
public struct DamageSkillData()
{
    /// <summary>Health of the one who was struck, or of the part before it was.</summary>
    public long nowHp = 0;

    /// <summary>Of the skill, buff or bullet.</summary>
    public int skillUuid = 0;
    public int count = 1;
    public int hitConut = 0;
    public long hit = 0;
    public long hpLessenValue = 0;
    public long shieldLessenValue = 0;
    public int radio = 0;
    public long higHit = 0;
    public int time = 0;
    public int hitSource = 0;
    public int hitType = 0;
    public bool isDeda = false;
    public long damageId = 0;
    public long actualValue = 0;
}
