/*
 * Gathers constants with two kinds of data that are filled at start: four movement curves and the
 * table of elemental restraints. InitAsync borrows the curves from ZCurveMgr and turns each row of
 * ElementalRestraintTableBase into one line of the map; UnInit gives the curves back. Both kinds
 * are static, so readers need no instance, but before InitAsync the curves are null and the map
 * holds only its enum's zero value.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Settings that stay the same while the game runs: sizes and intervals, how moves end, which element is strong against which.</summary>
public sealed class ZGameConfig : ZSingleton<ZGameConfig>, ILifecycle, IInitAsync
{
    public const float FACE_HEIGHT = 0.24f, MAX_NORMAL_HEIGHT = 1.6f;

    /// <summary>Seconds between reports to the server.</summary>
    public const float MOVE_SYNC_INTERVAL = 0.2f, MOVE_CHANGE_SYNC_INTERVAL = 0.1f;

    public const float DefaultFade = 0.25f, DefaultBattleFade = 0.1f;

    /// <summary>
    /// InitAsync loads the curves of DashEnd, ClimbTopBraceUp and the two StiffStandUpQuick names;
    /// those of WalkEnd and RunEnd are only named here.
    /// </summary>
    public const string WalkEndCurveName = "curve/as_f_base_walkendbs.bytes", RunEndCurveName = "curve/as_f_base_runendbs.bytes",
        DashEndCurveName = "curve/as_f_base_dashend.bytes", ClimbTopBraceUpCurveName = "curve/as_f_base_climb_up_end.bytes",
        StiffStandUpQuickUCurveName = "curve/as_f_base_standupquick_u.bytes", StiffStandUpQuickDCurveName = "curve/as_f_base_standupquick_d.bytes";

    /// <summary>
    /// Names only: this class neither borrows these curves nor returns them in UnInit.
    /// </summary>
    public const string PedalWallMoveLeftBreakCurveName = "curve/as_f_base_reso_parkourstate_stepwall_moveleft_brake.bytes",
        PedalWallMoveRightBreakCurveName = "curve/as_f_base_reso_parkourstate_stepwall_moveright_brake.bytes",
        PedalWallMoveUpBreakCurveName = "curve/as_f_base_reso_parkourstate_stepwall_moveforward_brake.bytes",
        PedalWallHangLeftMoveLeftStartCurveName = "curve/as_f_base_reso_parkourstate_stepwall_hang_left_moveleft_start.bytes",
        PedalWallHangLeftMoveRightStartCurveName = "curve/as_f_base_reso_parkourstate_stepwall_hang_left_moveright_start.bytes",
        PedalWallHangLeftMoveUpStartCurveName = "curve/as_f_base_reso_parkourstate_stepwall_hang_left_moveforward_start.bytes",
        PedalWallHangRightMoveLeftStartCurveName = "curve/as_f_base_reso_parkourstate_stepwall_hang_right_moveleft_start.bytes",
        PedalWallHangRightMoveRightStartCurveName = "curve/as_f_base_reso_parkourstate_stepwall_hang_right_moveright_start.bytes",
        PedalWallHangRightMoveUpStartCurveName = "curve/as_f_base_reso_parkourstate_stepwall_hang_right_moveforward_start.bytes";

    /// <summary>
    /// Elements is the length of both sides of the map. NoRestraint is the table value at which an
    /// attack is neither raised nor lowered.
    /// </summary>
    const int Elements = 10, NoRestraint = 10_000;

    /// <summary>
    /// Borrowed from ZCurveMgr between InitAsync and UnInit. A curve added here needs a line in
    /// both.
    /// </summary>
    static ZCurvePos? dashEndCurve_, climbTopBraceUpCurve_, stiffStandUpQuickUCurve_, stiffStandUpQuickDCurve_;

    /// <summary>Null without such a curve, as with the following ones.</summary>
    public static ZCurvePos? DashEndCurve => dashEndCurve_;
    public static ZCurvePos? ClimbTopBraceUpCurve => climbTopBraceUpCurve_;
    public static ZCurvePos? StiffStandUpQuickUCurve => stiffStandUpQuickUCurve_;
    public static ZCurvePos? StiffStandUpQuickDCurve => stiffStandUpQuickDCurve_;

    /// <summary>By the element of the attack, then by that of the defence.</summary>
    public static EElementalRestraint[,] ElementalRestraintMap { get; } = new EElementalRestraint[Elements, Elements];

    public void Init() { }

    /// <summary>
    /// All the work is done before the method returns; the task it hands back is already complete.
    /// </summary>
    public VeltTask InitAsync()
    {
        var curves = ZCurveMgr.Instance;
        curves.TryGetCurvePos(DashEndCurveName, out dashEndCurve_, true);
        curves.TryGetCurvePos(ClimbTopBraceUpCurveName, out climbTopBraceUpCurve_, true);
        curves.TryGetCurvePos(StiffStandUpQuickUCurveName, out stiffStandUpQuickUCurve_, true);
        curves.TryGetCurvePos(StiffStandUpQuickDCurveName, out stiffStandUpQuickDCurve_, true);
        foreach (var (_, row) in ElementalRestraintTableBase.Rows)
            TakeRow(row);
        return VeltTask.Completed;
    }

    /// <summary>
    /// The fields go by ref, so ReturnCurvePos works on the field itself and not on a copy of the
    /// reference. The restraint map stays filled.
    /// </summary>
    public void UnInit()
    {
        var curves = ZCurveMgr.Instance;
        curves.ReturnCurvePos(ref dashEndCurve_);
        curves.ReturnCurvePos(ref climbTopBraceUpCurve_);
        curves.ReturnCurvePos(ref stiffStandUpQuickUCurve_);
        curves.ReturnCurvePos(ref stiffStandUpQuickDCurve_);
    }

    /// <summary>
    /// Fills the line of one attacking element. A second row with the same PropertyID would
    /// overwrite the first.
    /// </summary>
    static void TakeRow(ElementalRestraintTableBase row)
    {
        // The cast catches both ends with one test: 10 is too large, and -1 becomes 4294967295.
        // Such a row is logged and skipped, and the rest are still read.
        if ((uint)row.PropertyID >= Elements)
        {
            ZDebug.LogError("row {0} of ElementalRestraintTable names an unknown element {1}", row.Id, row.PropertyID);
            return;
        }
        // The position in this list is the second index of the map, so the order matters: General
        // is 0, Fire 1, Dark 8. There are nine values for ten columns; column 9 is not written and
        // keeps the enum's zero value.
        ReadOnlySpan<int> defences =
        [
            row.DefenseGeneral, row.DefenseFire, row.DefenseWater, row.DefenseElectricity, row.DefenseWood, row.DefenseWind, row.DefenseRock, row.DefenseLight, row.DefenseDark,
        ];
        // Only the side of 10000 counts, not the distance: 12000 gives Up, 8000 gives Down, and
        // exactly 10000 gives None.
        for (var defence = 0; defence < defences.Length; defence++)
            ElementalRestraintMap[row.PropertyID, defence] = defences[defence].CompareTo(NoRestraint) switch
            {
                < 0 => EElementalRestraint.Down,
                > 0 => EElementalRestraint.Up,
                _ => EElementalRestraint.None,
            };
    }
}
