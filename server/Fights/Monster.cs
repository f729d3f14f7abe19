/*
 * Builds a monster at its home from its table rule and adds its own values to what the base class
 * tells of movement and looks. FindEnemy keeps noticed up to date, while Course and Movement pass
 * it on.
 */
using VexorServer.World;
using Zproto;

namespace VexorServer.Fights;

/// <summary>Goes about its home, and for those who come too near or strike it.</summary>
sealed partial class Monster : FreeFighter
{
    const float Range = 8, Interest = 8;

    readonly int id;
    readonly Place home;
    readonly MonsterRule rule;
    Place goal;
    long noticed;

    public Monster(int id, int tableId, Place home, Scene scene, Random random) : base(scene, random)
    {
        (this.id, this.home) = (id, home);
        // A table id without a row gets 100 health, no skills, sight 0 and break time 0, so it
        // neither attacks by itself nor has a guard.
        rule = FightTables.Monster(tableId) ?? new(tableId, 100, 0, [], 1.5f, 3, 0, 0, 0, 0);
        Place = Target = goal = home;
        MoveType = EMoveType.MoveWalk;
        Speed = rule.WalkSpeed;
        guard = MaxGuard;
        SetMaxHealth(rule.Health);
        Set(EAttrType.AttrCamp, rule.Camp);
    }

    public override EEntityType Type => EEntityType.EntMonster;

    public override long Id => id;

    protected override object? Course => noticed;

    protected override AttrCollection Movement() => base.Movement().With(EAttrType.AttrTargetUuid, noticed);

    protected override void Describe(AttrCollection attrs) => attrs
        .With(EAttrType.AttrId, rule.Id).With(EAttrType.AttrTableUid, id).With(EAttrType.AttrLevel, 1);
}
