namespace Orvex.ZGame;

/// <summary>What is played just now, and for whom. Every info that it starts keeps a copy.</summary>
public struct ZShowContext()
{
    public bool HurtIsFromPlayer, IsPassiveSkill;
    /// <summary>The cast, the buff or the bullet; 0 for hits.</summary>
    public long ShowUuid;
    public long ShowId;
    /// <summary>The stage.</summary>
    public int CategoryId;
    public int EffectBindPartId;
    public Vector3 TargetPoint;
    public Vector2 AnimParam;
    public long AttackerUuid;
    /// <summary>How fast the stage goes: delays and durations are shorter by it.</summary>
    public float Speed = 1;
    /// <summary>Seconds of the stage that were over when it was told.</summary>
    public float PassedTime;
    public ZBuffShow.ProtocolParam? ProtocolParam;
    public EBattleSourceType SourceType;
}
