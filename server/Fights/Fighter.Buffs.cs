/*
 * Keeps the buffs that lie on a fighter and tells clients of their begin and end through
 * Happening. AddBuff lays one on or renews it, StepBuffs runs with each Move to end it or let it
 * tick, and ticks do their damage through Suffer. Whenever a buff comes or goes, ShowAttributes
 * adds up its attributes anew. Times are scene times in milliseconds.
 */
using Google.Protobuf;
using Zproto;

namespace VexorServer.Fights;

// What lies on somebody for a while.
public abstract partial class Fighter
{
    /// <summary>After a return nobody can be struck.</summary>
    public const int Protected = 13;

    const int TickMs = 1000;

    /// <summary>Clients play what belongs to the buff.</summary>
    static readonly BuffEffectLogicInfo shown = new() { EffectType = EBuffEffectLogicPbType.PlayEffect, RawData = new BuffEffectLogicPlayEffect().ToByteString() };

    /// <summary>
    /// Holds at most one buff of each id, as AddBuff renews the one it finds.
    /// </summary>
    readonly List<Buff> buffs = [];
    int lastBuff;

    /// <summary>
    /// The attribute only has to be there; its value does not matter.
    /// </summary>
    protected bool HasInsight => buffs.Exists(buff => Array.Exists(buff.Rule.Attributes, one => one.Id == EAttrType.AttrInsightFlag));

    internal virtual bool IsProtected => buffs.Exists(buff => buff.Rule.Id == Protected);

    public void AddBuff(int id, int layers, Fighter? from)
    {
        if (FightTables.Buff(id) is not { } rule)
            return;
        var now = Scene.Now;
        if (buffs.Find(held => held.Rule.Id == id) is { } buff)
        {
            // Layers add up to the limit of the rule: 2 and 2 more with a limit of 3 make 3. The
            // buff keeps its uuid, its first giver and its next tick.
            buff.Info.Layer = Math.Min(buff.Info.Layer + layers, rule.Layers);
            buff.Info.CreateTime = now;
        }
        else
            buffs.Add(buff = new(rule, new()
            {
                BuffUuid = ++lastBuff, BaseId = id, TableUuid = id, Level = 1, HostUuid = Uuid, FireUuid = from?.Uuid ?? Uuid, CreateTime = now,
                Layer = Math.Min(layers, rule.Layers), Count = 1, Duration = (int)(rule.Seconds * 1000), LogicEffect = { shown },
            }) { From = from, NextTick = now + TickMs });
        (Happening.BuffInfos ??= new() { Uuid = Uuid }).BuffInfos.Add(buff.Info.Clone());
        ShowAttributes(rule);
    }

    protected override void Describe(Entity snapshot)
    {
        if (buffs.Count > 0)
            snapshot.BuffInfos = new() { Uuid = Uuid, BuffInfos = { buffs.Select(buff => buff.Info) } };
    }

    protected void EndBuffs()
    {
        // Runs backwards, since End takes the buff out of the list.
        for (var i = buffs.Count - 1; i >= 0; i--)
            End(buffs[i]);
    }

    void StepBuffs()
    {
        var now = Scene.Now;
        // A tick can kill, and Die then empties the list in the midst of this loop. The second
        // condition ends it: after a death at index 2, index 1 is no longer below a count of 0.
        for (var i = buffs.Count - 1; i >= 0 && i < buffs.Count; i--)
        {
            var buff = buffs[i];
            // The end goes before the tick, so a tick that falls due together with the end does
            // nothing.
            if (now >= buff.EndsAt)
                End(buff);
            else if (now >= buff.NextTick)
            {
                // Counts from when the tick was due, not from now, so late steps do not shift the
                // rhythm: due at 5000 and done at 5030, the next is due at 6000.
                buff.NextTick += TickMs;
                // Without a giver a buff does no damage. Each layer counts in full: 10 with 3
                // layers strikes with 30, before spread and critical hits.
                if (buff.From is { } from && FightTables.Blow(EDamageSource.Buff, buff.Rule.Id, 0) is { } blow)
                    Suffer(from, blow with { Damage = blow.Damage * buff.Info.Layer }, EDamageSource.Buff, buff.Rule.Id, 1, 0, 0, null);
            }
        }
    }

    void End(Buff buff)
    {
        // Has to go first, so that the sum in ShowAttributes leaves this buff out.
        buffs.Remove(buff);
        // Clients hear of ends first, and would keep a buff that began in the same step.
        if (Happening.BuffInfos is { } begun)
            for (var i = begun.BuffInfos.Count - 1; i >= 0; i--)
                if (begun.BuffInfos[i].BuffUuid == buff.Info.BuffUuid)
                    begun.BuffInfos.RemoveAt(i);
        (Happening.BuffEffect ??= new() { Uuid = Uuid }).BuffEffects.Add(new BuffEffect
        {
            Type = EBuffEventType.BuffEventRemove, BuffUuid = buff.Info.BuffUuid, HostUuid = Uuid, TriggerTime = Scene.Now,
        });
        ShowAttributes(buff.Rule);
    }

    void ShowAttributes(BuffRule changed)
    {
        // Sums over all buffs still held, so 5 from one and 10 from another show 15, and 0 when
        // none is left. Layers do not multiply it.
        foreach (var (id, _) in changed.Attributes)
            Set(id, buffs.Sum(buff => buff.Rule.Attributes.Where(one => one.Id == id).Sum(one => one.Value)));
    }
}
