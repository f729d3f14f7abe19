using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The character of another player.</summary>
[ZPureComponentStorageType(typeof(CharEnt__Storage))]
public sealed partial class CharEnt : ZEntity<CharEnt>
{
    public CharEnt() => (Skill, Buff, Bullet, Anim) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntChar;

    public override int WatchCount => 29;

    /// <summary>Played by the server.</summary>
    public bool IsRobot => (Uuid & 1 << 26) != 0;

    public override void Recycle() => ZObjectPool<CharEnt>.Shared.Recycle(this);
}
