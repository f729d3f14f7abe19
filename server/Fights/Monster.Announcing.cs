using VexorServer.World;
using Zproto;

namespace VexorServer.Fights;

// Bosses announce their slowest skill, and then keep the time.
sealed partial class Monster
{
    const int BossDBM = 29;

    /// <summary>Before it they begin nothing else, in ms.</summary>
    const long Gathering = 2000;

    /// <summary>Scene time of the announced skill, and when it was announced.</summary>
    long dueAt, announcedAt;

    SkillRule? Announced => rule.Rank >= MonsterRule.Boss && rule.Skills.Length > 1 ? rule.Skills.MaxBy(skill => skill.Pause) : null;

    bool MayUse(SkillRule skill) => Announced is not { } announced || (skill == announced ? Scene.Now >= dueAt : Scene.Now < dueAt - Gathering);

    void Announce()
    {
        if (Announced is not { } skill)
            return;
        announcedAt = Scene.Now;
        dueAt = announcedAt + (long)(skill.Pause * 1000);
        foreach (var enemy in hate.Keys)
            TellAnnounced(enemy);
    }

    void TellAnnounced(Fighter enemy)
    {
        if (Announced is { } skill && dueAt > 0)
            Tell(enemy, skill.Id, (int)skill.Pause, 1);
    }

    /// <summary>For those who don't fight it any more.</summary>
    void CallOff(Fighter enemy)
    {
        if (Announced != null)
            Tell(enemy, 0, 0, 0);
        if (hate.Count == 0)
            dueAt = 0;
    }

    void Tell(Fighter enemy, params ReadOnlySpan<int> numbers)
    {
        var news = new EventData { EventType = BossDBM, LongParams = { announcedAt } };
        foreach (var number in numbers)
            news.IntParams.Add(number);
        (enemy as Player)?.Notify(new WorldNtf.Types.SyncSceneEvents { Evt = new() { Events = { news } } });
    }
}
