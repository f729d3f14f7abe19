/*
 * A wanderer with fixed health and level that looks at the nearest player. Notice stores that
 * player's uuid, Course makes a change of it count as news in Actor.Step, and Movement then sends
 * it along.
 */
using Zproto;

namespace VexorServer.World;

sealed class Monster(int id, int tableId, Place home, Random random) : Wanderer(home, EMoveType.MoveWalk, WalkSpeed, Range, random)
{
    const int Health = 100;
    const float WalkSpeed = 1.5f, Range = 8, Sight = 8;

    long noticed;

    public override EEntityType Type => EEntityType.EntMonster;

    public override long Id => id;

    /// <summary>
    /// Boxed numbers compare by value, so the same player noticed again is no news.
    /// </summary>
    protected override object? Course => noticed;

    /// <summary>Keeps an eye on who is nearest.</summary>
    public void Notice(IEnumerable<Player> players) =>
        noticed = players.Where(player => player.IsPresent && player.Place.DistanceTo(Place) < Sight).MinBy(player => player.Place.DistanceTo(Place))?.Uuid ?? 0;

    protected override AttrCollection Movement() => base.Movement().With(EAttrType.AttrTargetUuid, noticed);

    protected override void Describe(AttrCollection attrs) => attrs
        .With(EAttrType.AttrId, tableId).With(EAttrType.AttrTableUid, id).With(EAttrType.AttrLevel, 1)
        .With(EAttrType.AttrHp, Health).With(EAttrType.AttrMaxHp, Health);
}
