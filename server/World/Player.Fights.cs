using VexorServer.Fights;
using Zproto;

namespace VexorServer.World;

// The client says what the character does in a fight. Nothing of it counts unchecked.
public sealed partial class Player
{
    const int StartHealth = 1000;

    /// <summary>The level of all skills so far.</summary>
    const int Learned = 1;

    /// <summary>For how long after a skill's end reports of its hits may come, and of those of its bullets.</summary>
    const float Late = 0.5f, BulletTime = 5;

    /// <summary>Milliseconds by which a client may seem to be ahead. A line that stood still delivers several reports at once.</summary>
    const long Ahead = 1000;

    /// <summary>How much nearer to each other both sides were than the server knows, in metres.</summary>
    const float Tolerance = 3;

    /// <summary>Reports of a movement that were on their way when the character was struck.</summary>
    const long OnTheWay = 300;

    /// <summary>In one report. Everybody waits while they are checked.</summary>
    const int MostHits = 50;

    /// <summary>The blow out of a dash.</summary>
    const int RushBlow = 1106;

    /// <summary>By slot. Whoever holds several uses them one after the other.</summary>
    static readonly (int Slot, int[] Skills)[] slots = [(1, [.. Blows, RushBlow]), (3, [1102]), (4, [1103]), (5, [CallFox])];

    /// <summary>Wounds begin to heal so long after the last blow, by so much every second.</summary>
    const long RestMs = 4000, HealMs = 1000;
    const float Healed = 0.05f;

    /// <summary>Counts blows that follow each other.</summary>
    const int Row = 19;

    long struckAt, pushedUntil, healedAt;

    /// <summary>His client knows of a stun, and not yet that it is over.</summary>
    bool isStunned;

    /// <summary>When all skills are over that have counted so far, at the earliest.</summary>
    long busyUntil;
    int lastSkill;

    protected override bool HasClient => true;

    /// <summary>In the saddle he would stand up.</summary>
    private protected override bool YieldsTo(Reaction reaction) => ride == 0;

    /// <summary>What he began before he knew of it counts no more.</summary>
    bool IsBusy => IsFishing || State == EActorState.ActorStateHomelandEdit;

    bool IsBeyondControl => State is EActorState.ActorStateDead or EActorState.ActorStateResurrection || State == EActorState.ActorStateStiff && Scene.Now - struckAt < OnTheWay || IsBusy;

    /// <summary>Who lies on the ground stays there, and who is still on the way to a scene cannot leave it.</summary>
    internal bool CanTravel => IsInScene && State is not (EActorState.ActorStateDead or EActorState.ActorStateResurrection);

    /// <summary>Whoever loads a scene could not defend himself.</summary>
    internal override bool IsProtected => !IsInScene || base.IsProtected;

    internal EErrorCode Use(UseSkillParam use, int slot)
    {
        if (!IsInScene || IsDead || IsBusy || IsHeld && State != EActorState.ActorStateStiff || use.SkillLevel < 1
            || FightTables.Skill(use.Skillid) is not { } skill || !Array.Exists(slots, one => one.Skills.Contains(use.Skillid) && (slot == 0 || one.Slot == slot)))
            return EErrorCode.ErrInternal;
        // Each blow but the first follows the one before. The last is also the answer to one that was dodged.
        var row = Array.IndexOf(Blows, skill.Id);
        var isAnswer = row == Blows.Length - 1 && State == EActorState.ActorStateRush;
        if (busyUntil > Scene.Now + Ahead || row > 0 && lastSkill != Blows[row - 1] && !isAnswer || !CanPay(skill) || !Spend(skill))
            return EErrorCode.ErrInternal;
        lastSkill = skill.Id;
        Pay(skill);
        if (CooldownOf(skill, Learned) is { } cooldown)
            Tell(cooldown: cooldown);
        if (use.CurPos != null && Place.Of(use.CurPos) is { IsFinite: true } place && place.DistanceTo(Place) < Tolerance)
            Place = Target = place;
        var to = use.TargetPos == null ? Place : Place.Of(use.TargetPos);
        if (!to.IsFinite)
            to = Place;
        (MoveType, Speed) = (EMoveType.MoveIdle, 0);
        var begun = new Cast(use.SkillUuid, skill, Learned, Scene.Now);
        // Blows can be left at any time, so they count once they strike.
        if (row < 0)
            Count(begun);
        Begin(begun, use.TargetUuid, new() { X = to.X, Y = to.Y, Z = to.Z }, to.Dir);
        OnCast(use.Skillid);
        return EErrorCode.ErrSuccess;
    }

    partial void OnCast(int skill);

    internal EErrorCode Stop(int skillId)
    {
        if (State == EActorState.ActorStateSkill)
            Enter(EActorState.ActorStateDefault);
        EndCast();
        return EErrorCode.ErrSuccess;
    }

    internal void EndStage(int skillUuid, int next)
    {
        if (CastOf(skillUuid, 0) is { } running && (!running.Skill.Logic.Has(next) || running.Skill.Logic.LeadsTo(running.Stage, next)))
            Continue(skillUuid, next);
    }

    internal void MoveInSkill(Position? at, Position? to)
    {
        if (State != EActorState.ActorStateSkill || at == null || Place.Of(at) is not { IsFinite: true } place)
            return;
        var target = to == null ? place : Place.Of(to);
        (Place, Target) = (place, target.IsFinite ? target : place);
    }

    /// <summary>Whom the character has struck, as its client saw it.</summary>
    internal void ReportHits(IEnumerable<ClientHitInfo> hits)
    {
        foreach (var hit in hits.Take(MostHits))
            if (hit.AttackUuid == Uuid && Scene.Find(hit.TargetUuid) is Monster { IsDead: false } target && Strike(this, target, hit))
                AddBuff(Row, 1, null);
    }

    /// <summary>Who has struck the character, as its client saw it.</summary>
    internal void ReportBlows(IEnumerable<ClientHitInfo> hits)
    {
        foreach (var hit in hits.Take(MostHits))
            if (hit.TargetUuid == Uuid && !IsDead && !hit.IsDodgeSuccess && Scene.Find(hit.AttackUuid) is Monster { IsDead: false } attacker)
                Strike(attacker, this, hit);
    }

    static bool Strike(Fighter from, Fighter target, ClientHitInfo hit)
    {
        var isBullet = hit.SourceType is EDamageSource.Bullet or EDamageSource.FakeBullet;
        if (from.CastOf(hit.SkillUuid, isBullet ? BulletTime : Late) is not { } cast || !isBullet && hit.Id != cast.Skill.Id)
            return false;
        var owner = isBullet ? hit.Id : cast.Skill.EffectId;
        // A bullet counts its tests where a skill names its hit.
        if (FightTables.Blow(hit.SourceType, owner, isBullet ? 0 : hit.EventId) is not { } blow || (isBullet ? cast.Skill.Logic.RhythmOf(hit.Id) : cast.Skill.Logic.RhythmOf(hit.Stage, hit.EventId)) is not { } rhythm
            || from.Place.DistanceTo(target.Place) > cast.Skill.Range + Tolerance || from is Player player && !player.IsDue(cast, rhythm)
            || !(isBullet ? cast.Shoot(target.Uuid, hit.Id) : cast.Strike(target.Uuid, hit.Stage, hit.EventId, rhythm, from.Scene.Now)))
            return false;
        target.Suffer(from, blow, hit.SourceType, hit.Id, cast.Level, hit.Stage, hit.EventId, hit.DamagePos);
        return true;
    }

    /// <summary>Whether a hit can have happened by now.</summary>
    bool IsDue(Cast cast, in HitRhythm hit)
    {
        if ((cast.CountsFrom ?? Math.Max(cast.BegunAt, busyUntil)) + hit.Earliest * 1000 > Scene.Now + Ahead)
            return false;
        if (cast.CountsFrom == null)
            Count(cast);
        return true;
    }

    void Count(Cast cast)
    {
        cast.CountsFrom = Math.Max(cast.BegunAt, busyUntil);
        busyUntil = cast.CountsFrom.Value + (long)(cast.Skill.Logic.LeastTime * 1000);
    }

    protected override void Move(float seconds)
    {
        base.Move(seconds);
        StepCompany();
        // Those whom it carries are where it is.
        if (vehicle != null)
            (Place, Target) = (vehicle.Place, vehicle.Target);
        Regain();
        if (IsDead || IsFighting || Health == MaxHealth || Scene.Now < struckAt + RestMs || Scene.Now < healedAt + HealMs)
            return;
        healedAt = Scene.Now;
        SetHealth(Health + (int)(MaxHealth * Healed));
    }

    private protected override void OnStruck(Fighter from, int damage, BlowRule blow)
    {
        struckAt = Scene.Now;
        if (State == EActorState.ActorStateSelfPhoto)
            ChangeState(EActorState.ActorStateDefault);
    }

    /// <summary>Its own client leads the character, but not when it is struck down. How a stun ends is the client's affair again.</summary>
    protected override void Enter(EActorState state, float seconds = 0)
    {
        if (state != EActorState.ActorStateDefault || IsDead || State == EActorState.ActorStateResurrection)
            Happening.Attrs.Attrs.Add(Attributes.Of(EAttrType.AttrState, (int)state));
        isStunned |= state == EActorState.ActorStateStiff;
        base.Enter(state, seconds);
    }

    protected override void OnPushed(Place to, float seconds) => (pushedUntil, MoveType, Speed) = (Scene.Now + (long)(seconds * 1000), EMoveType.MoveIdle, 0);

    /// <summary>He walks again. What he told soon after the blow may have been on its way before, and would end the stun.</summary>
    void EndStun()
    {
        const long surely = 2000;
        if (!isStunned || State != EActorState.ActorStateDefault || Scene.Now - struckAt <= surely)
            return;
        isStunned = false;
        Tell(new() { Uuid = Uuid, Attrs = new AttrCollection().With(EAttrType.AttrState, (int)State) });
    }

    protected override void OnEnemiesChanged()
    {
        if (IsInScene)
            Tell();
    }

    protected override void Die(Fighter? killer)
    {
        const float lying = 5;
        base.Die(killer);
        EndRides();
        StopFishing();
        Scene.After(lying, Rise);
    }

    void Rise()
    {
        const float soon = 0.5f, longestWay = 20;
        if (!IsDead)
            return;
        if (Session != null && !IsInScene)
        {
            // A client that loads the scene cannot be led to another place.
            Scene.After(soon, Rise);
            return;
        }
        Revive();
        Teleport(Scene.Around(Refuge));
        Enter(EActorState.ActorStateResurrection, longestWay);
        AddBuff(Protected, 1, null);
    }

    /// <summary>The client shows the place by now. Who has fallen gets up there.</summary>
    internal void EndTransfer()
    {
        if (State == EActorState.ActorStateResurrection)
            Enter(EActorState.ActorStateDefault);
    }

    internal void Give(int kind, int count)
    {
        var items = Data.ItemPackage.Packages[Bag].Items;
        if (!items.TryGetValue(kind, out var item))
            items.Add(kind, item = new() { Uuid = kind, ConfigId = kind });
        item.Count += count;
    }

    void PrepareForFights()
    {
        GrowUp();
        SetStrength(FullEnergy);
        // Clients take no word for yes.
        Set(EAttrType.AttrInsightFlag, 0);
        Arm();
        var data = new SlotData();
        foreach (var (slot, skills) in slots)
            data.Slots.Add(slot, new() { Id = slot, SkillId = skills[0] });
        Set(EAttrType.AttrSlot, data);
        Set(EAttrType.AttrSkillLevelIdList, slots.SelectMany(one => one.Skills).Select(skill => new SkillLevelInfo { SkillId = skill, CurrentLevel = Learned }));
    }
}
