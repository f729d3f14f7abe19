namespace VexorServer.Fights;

/// <summary>When somebody can use a skill again, in scene time.</summary>
sealed class SkillUses
{
    public long ReadyAt { get; set; }

    /// <summary>When each use that is gone from the store comes back.</summary>
    public List<long> Recoveries { get; } = [];
}
