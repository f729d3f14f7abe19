using VexorServer.World;
using Zproto;

namespace VexorServer.Fights;

/// <summary>Somebody who can strike and be struck.</summary>
/// <param name="scene">where it begins</param>
public abstract partial class Fighter(Scene scene) : Actor
{
    /// <summary>Of <see cref="EAttrType.AttrDeadType"/>.</summary>
    const int BySkill = 1;

    /// <summary>A state that is not left by itself, and the scene time at which it ends; 0 for none.</summary>
    (EActorState State, long At) ending;

    readonly HashSet<long> enemies = [];

    public virtual string Name => "";

    public Scene Scene { get; protected set; } = scene;

    public int Health { get; private set; }

    public int MaxHealth { get; private set; }

    public bool IsDead => State == EActorState.ActorStateDead;

    public override EDisappearType Farewell => IsDead ? EDisappearType.EdisappearDead : base.Farewell;

    /// <summary>Struck down, and not yet master of itself again.</summary>
    public bool IsHeld => State is EActorState.ActorStateStiff or EActorState.ActorStateBreaking or EActorState.ActorStateDead or EActorState.ActorStateResurrection;

    protected bool IsFighting => enemies.Count > 0;

    protected IEnumerable<long> Enemies => enemies;

    protected void SetMaxHealth(int value)
    {
        Set(EAttrType.AttrMaxHp, MaxHealth = value);
        SetHealth(value);
    }

    protected void SetHealth(int value) => Set(EAttrType.AttrHp, Health = Math.Clamp(value, 0, MaxHealth));

    protected override void Move(float seconds)
    {
        StepBuffs();
        if (ending.At == 0 || Scene.Now < ending.At)
            return;
        // Players leave some states earlier by themselves.
        var isStill = State == ending.State;
        ending = default;
        if (isStill)
            OnStateEnded();
    }

    /// <summary>Begins a state that ends after some seconds.</summary>
    protected virtual void Enter(EActorState state, float seconds = 0)
    {
        State = state;
        ending = (state, seconds > 0 ? Scene.Now + (long)(seconds * 1000) : 0);
    }

    protected virtual void OnStateEnded()
    {
        if (cast != null)
            EndCast();
        Enter(EActorState.ActorStateDefault);
    }

    protected virtual void Die(Fighter? killer)
    {
        EndCast();
        EndBuffs();
        Set(EAttrType.AttrDeadType, BySkill);
        Set(EAttrType.AttrDeadTime, Scene.Now);
        Speed = 0;
        Target = Place;
    }

    /// <summary>Somebody fights it, or does no more.</summary>
    internal void FightsWith(Fighter enemy, bool isFighting)
    {
        if (isFighting ? !enemies.Add(enemy.Uuid) : !enemies.Remove(enemy.Uuid))
            return;
        Set(EAttrType.AttrCombatState, enemies.Count > 0 ? 1 : 0);
        if (enemies.Count == (isFighting ? 1 : 0))
            Set(EAttrType.AttrCombatStateTime, Scene.Now);
        OnEnemiesChanged();
    }

    protected virtual void OnEnemiesChanged() { }

    protected void Revive()
    {
        Set(EAttrType.AttrDeadType, 0);
        Set(EAttrType.AttrDeadTime, 0);
        Set(EAttrType.AttrStiffType, 0);
        SetHealth(MaxHealth);
    }
}
