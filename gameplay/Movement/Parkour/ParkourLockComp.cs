/*
 * Turns eight of the host's attributes into flags that say which parkour moves it may use. The
 * flags are a snapshot, taken on creation and again by each call of OnLockUpdate, so a changed
 * attribute shows only after that call.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>The moves that the player has learned.</summary>
public sealed class ParkourLockComp : ZComponent
{
    public bool IsFallenJumpUnlocked { get; private set; }
    public bool IsShimmyJumpUnlocked { get; private set; }
    public bool IsKickWallJumpUnlocked { get; private set; }
    public bool IsFiveJumpUnlocked { get; private set; }
    public bool IsLazyJumpUnlocked { get; private set; }
    public bool IsParkourRunUnlocked { get; private set; }
    public bool IsPedalWallUnlocked { get; private set; }
    public bool IsLevitationUnlocked { get; private set; }

    public override void OnCreate() => OnLockUpdate();

    public void OnLockUpdate()
    {
        IsFallenJumpUnlocked = Has(EAttrType.AttrParkourFallenJump);
        IsShimmyJumpUnlocked = Has(EAttrType.AttrParkourShimmyJump);
        IsKickWallJumpUnlocked = Has(EAttrType.AttrParkourKickWallJump);
        IsFiveJumpUnlocked = Has(EAttrType.AttrParkourFiveJump);
        IsLazyJumpUnlocked = Has(EAttrType.AttrParkourLazyJump);
        IsParkourRunUnlocked = Has(EAttrType.AttrParkourRun);
        IsPedalWallUnlocked = Has(EAttrType.AttrParkourPedalWall);
        IsLevitationUnlocked = Has(EAttrType.AttrParkourLevitation);
    }

    /// <summary>
    /// Levels count as well as plain switches: 1 or 3 unlocks the move, 0 or less locks it.
    /// </summary>
    bool Has(EAttrType attr) => Host.GetAttr<int>(attr, true) > 0;
}
