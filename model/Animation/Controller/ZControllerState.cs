/*
 * Keeps a state enum and a clip name side by side for the base, upper and additive layers, and
 * works out from them whether a layer is in use and whether the arms are free. For the upper and
 * additive layers either source is enough to count as playing; for the base layer a clip name
 * outranks the enum. The properties read the fields and change nothing, so a copy of the struct
 * answers for the moment at which it was taken.
 */
using Orvex.ZAnim;

namespace Orvex.ZGame;

/// <summary>What the layers of a body were last asked to play.</summary>
public struct ZControllerState
{
    /// <summary>
    /// Counts while baseClipName is set; without a named clip IsBlendableState goes by its list of
    /// enum values instead.
    /// </summary>
    public bool isManualClipBlendable;
    public EAnimBase baseStateEnumLast, baseStateEnum;
    public string? baseClipNameLast, baseClipName;
    public float baseFadeDuration;
    public bool baseStayLastFrame;
    public Vector2 baseParam;
    public float baseStateSpeed;
    public EAnimUpper upperStateEnumLast, upperStateEnum;
    public string? upperClipNameLast, upperClipName;
    public EAnimAddi addiStateEnumLast, addiStateEnum;
    public string? addiClipNameLast, addiClipName;

    /// <summary>
    /// A clip played by name leaves the enum at ENone, so the name has to be asked as well; null
    /// and empty both mean no clip.
    /// </summary>
    public readonly bool IsPlayingUpper => upperStateEnum != EAnimUpper.ENone || !string.IsNullOrEmpty(upperClipName);
    public readonly bool IsPlayingAdditive => addiStateEnum != EAnimAddi.ENone || !string.IsNullOrEmpty(addiClipName);

    /// <summary>The arms may do something else meanwhile.</summary>
    public readonly bool IsBlendableState => !string.IsNullOrEmpty(baseClipName) ? isManualClipBlendable : baseStateEnum is
        EAnimBase.EIdle or EAnimBase.EBattleIdle or EAnimBase.EAlertMove or EAnimBase.EAimMove or EAnimBase.EAnimSelfPhoto or EAnimBase.EAnimSelfPhotoRot
        or EAnimBase.EBattleDodge or EAnimBase.EBattleRushEnd or EAnimBase.ERot or EAnimBase.EBattleJump or EAnimBase.EBattleJump2nd or EAnimBase.EBattleJumpFall
        or EAnimBase.EBattleJumpEnd or EAnimBase.EBattleRunEnd or EAnimBase.EJump or EAnimBase.EJump2nd or EAnimBase.EJumpFall or EAnimBase.EJumpEnd
        or EAnimBase.EParkourRun or EAnimBase.EWalk or EAnimBase.ERun or EAnimBase.EDash or EAnimBase.EWalkEnd or EAnimBase.EBattleWalk or EAnimBase.EBattleRun
        or EAnimBase.EBattleDash or EAnimBase.EDodge or EAnimBase.EDashEnd or EAnimBase.ERunEnd or EAnimBase.EWalkStartL or EAnimBase.EWalkStartR
        or EAnimBase.ERideIdle or EAnimBase.ERideJump or EAnimBase.ERideJumpFall or EAnimBase.ERideJumpEnd or EAnimBase.ERideWalk or EAnimBase.ERideRun or EAnimBase.ESitLoop;

    /// <summary>What the arms do takes the whole body.</summary>
    public readonly bool IsBlendOverrideState => baseStateEnum is EAnimBase.EIdle or EAnimBase.EBattleIdle or EAnimBase.EBattleRunEnd or EAnimBase.ERunEnd;
}
