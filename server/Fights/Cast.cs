namespace VexorServer.Fights;

/// <summary>One use of a skill.</summary>
/// <param name="Uuid">as the one who uses it calls it</param>
/// <param name="BegunAt">scene time, ms</param>
sealed record Cast(int Uuid, SkillRule Skill, int Level, long BegunAt)
{
    readonly Dictionary<(long Target, int Stage, int Event), (int Count, long At)> struck = [];

    /// <summary>How many of the skill's bullets of each kind have struck somebody.</summary>
    readonly Dictionary<(long Target, int Bullet), int> shot = [];

    /// <summary>How often each stage has begun.</summary>
    readonly Dictionary<int, int> visits = new() { [0] = 1 };

    public int Stage
    {
        get;
        set => visits[field = value] = visits.GetValueOrDefault(value) + 1;
    }

    /// <summary>Whom the skill is meant for, or 0.</summary>
    public long Target { get; set; }

    public int StageCount { get; set; } = 1;

    public long StageBegunAt { get; set; } = BegunAt;

    public long EndedAt { get; set; }

    /// <summary>When it began if it took all the time that it needs; null as long as it doesn't count.</summary>
    public long? CountsFrom { get; set; }

    /// <summary>Counts a hit, unless it comes too often or too soon.</summary>
    public bool Strike(long target, int stage, int eventId, in HitRhythm rhythm, long now)
    {
        // Reports of two frames may arrive together.
        const float early = 0.5f;
        var (count, at) = struck.GetValueOrDefault((target, stage, eventId));
        if (count >= rhythm.Count * Math.Max(visits.GetValueOrDefault(stage), 1) || count > 0 && now - at < rhythm.Interval * 1000 * early)
            return false;
        struck[(target, stage, eventId)] = (count + 1, now);
        return true;
    }

    /// <summary>Counts a hit by a bullet, unless all of its kind that were shot so far have struck.</summary>
    public bool Shoot(long target, int bullet)
    {
        var count = shot.GetValueOrDefault((target, bullet));
        if (count >= Skill.Logic.Bullets.Where(one => one.Id == bullet).Sum(one => visits.GetValueOrDefault(one.Stage)))
            return false;
        shot[(target, bullet)] = count + 1;
        return true;
    }
}
