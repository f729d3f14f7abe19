using Zproto;

namespace VexorServer.Fights;

// The skill that somebody uses just now.
public abstract partial class Fighter
{
    readonly Dictionary<int, SkillUses> uses = [];

    /// <summary>Uses that have ended lately.</summary>
    readonly List<Cast> ended = [];
    Cast? cast;

    /// <param name="target">whom it is meant for, or 0</param>
    private protected void Begin(Cast begun, long target, Vector3? place, float dir)
    {
        EndCast();
        (cast, begun.Target) = (begun, target);
        Set(EAttrType.AttrSkillLevel, begun.Level);
        Set(EAttrType.AttrSkillUuid, begun.Uuid);
        Set(EAttrType.AttrTargetId, target);
        Set(EAttrType.AttrFinalTargetDir, dir);
        if (place != null)
            Set(EAttrType.AttrFinalTargetPos, place);
        Set(EAttrType.AttrSkillId, begun.Skill.Id);
        ShowStage(begun);
        State = EActorState.ActorStateSkill;
    }

    /// <summary>Goes to the next stage, or ends the skill.</summary>
    private protected void Continue(int uuid, int next)
    {
        // Reports do not come as evenly as they were sent.
        const float leastShare = 0.5f;
        if (cast is not { } running || running.Uuid != uuid)
            return;
        if (next < 0 || !running.Skill.Logic.Has(next))
        {
            EndCast();
            if (State == EActorState.ActorStateSkill)
                Enter(EActorState.ActorStateDefault);
            return;
        }
        if (Scene.Now - running.StageBegunAt < running.Skill.Logic.TimeOf(running.Stage) * 1000 * leastShare)
            return;
        (running.Stage, running.StageBegunAt) = (next, Scene.Now);
        running.StageCount++;
        ShowStage(running);
    }

    /// <summary>Clients see the end of a skill by the state.</summary>
    protected void EndCast()
    {
        const long remembered = 5000;
        if (cast == null)
            return;
        cast.EndedAt = Scene.Now;
        ended.RemoveAll(old => Scene.Now - old.EndedAt > remembered);
        ended.Add(cast);
        cast = null;
    }

    /// <summary>The use of a skill that a hit belongs to: it may have ended while the report was on its way, or its bullet still flies.</summary>
    internal Cast? CastOf(int uuid, float seconds) =>
        cast?.Uuid == uuid ? cast : ended.FindLast(old => old.Uuid == uuid) is { } past && Scene.Now - past.EndedAt < seconds * 1000 ? past : null;

    /// <summary>Takes one use out of the store, if there is one.</summary>
    private protected bool Spend(SkillRule skill)
    {
        // The clocks of client and server differ by a little.
        const long tolerance = 200;
        var now = Scene.Now;
        if (!uses.TryGetValue(skill.Id, out var use))
            uses.Add(skill.Id, use = new());
        use.Recoveries.RemoveAll(at => at <= now + tolerance);
        if (use.ReadyAt > now + tolerance || use.Recoveries.Count >= skill.Store)
            return false;
        use.ReadyAt = now + (long)(skill.Pause * 1000);
        // A store fills one by one.
        if (skill.Recovery > 0)
            use.Recoveries.Add(Math.Max(now, use.Recoveries.Count > 0 ? use.Recoveries[^1] : 0) + (long)(skill.Recovery * 1000));
        return true;
    }

    /// <summary>How the client is to count until the skill is there again; null if it is at once.</summary>
    private protected SkillCD? CooldownOf(SkillRule skill, int level)
    {
        var length = (int)((skill.Recovery > 0 ? skill.Recovery : skill.Pause) * 1000);
        if (length == 0 || !uses.TryGetValue(skill.Id, out var use))
            return null;
        var cooldown = new SkillCD { SkillLevelId = skill.Id * 100 + level, BeginTime = Scene.Now, Duration = length };
        if (skill.Recovery > 0 && use.Recoveries is [var next, ..])
            // Those in store count as waited for.
            (cooldown.SkillCDType, cooldown.ValidCDTime) = (ESkillCDType.EskillCdcharge, (skill.Store - use.Recoveries.Count + 1) * length - (int)(next - Scene.Now));
        return cooldown;
    }

    /// <summary>Each client flies the bullet itself; that of the one who shoots tells whom it strikes.</summary>
    void Shoot(Cast running, BulletRule bullet)
    {
        if (cast == running && running.Stage == bullet.Stage && State == EActorState.ActorStateSkill)
            Happening.FakeBullets.Add(new FakeBulletInfo { Uuid = running.Uuid, BulletId = bullet.Id, TargetId = running.Target, Offset = bullet.Offset, Rotate = new() });
    }

    void ShowStage(Cast running)
    {
        Set(EAttrType.AttrSkillStage, running.Stage);
        Set(EAttrType.AttrSkillStageNum, running.StageCount);
        foreach (var bullet in running.Skill.Logic.Bullets.Where(bullet => bullet.Stage == running.Stage))
            Scene.After(bullet.Time, () => Shoot(running, bullet));
        if (!HasClient && Scene.Find(running.Target) is Fighter { HasClient: false } target)
            StrikeSoon(running, target);
    }
}
