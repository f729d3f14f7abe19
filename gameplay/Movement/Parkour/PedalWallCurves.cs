/*
 * Gives the paths of the curve files for stopping on a wall and for setting off from hanging. The
 * paths are put together once, when the class is first used, into arrays of three that IndexOf
 * picks from by direction.
 */
namespace Orvex.ZGame;

/// <summary>The curves of runs on walls.</summary>
static class PedalWallCurves
{
    const string Folder = "curve/as_f_base_reso_parkourstate_stepwall_", Suffix = ".bytes";

    static readonly string[] breaks_ = Of("move{0}_brake");
    static readonly string[] hangLeftStarts_ = Of("hang_left_move{0}_start");
    static readonly string[] hangRightStarts_ = Of("hang_right_move{0}_start");

    /// <summary>How a run ends when the stick is let go.</summary>
    public static string GetPedalWallBreakCurveName(EPedalWallDirectionType dirType) => breaks_[IndexOf(dirType)];

    /// <summary>How it goes on from hanging there.</summary>
    public static string GetPedalWallHangStartCurveName(EPedalWallHangState hangState, EPedalWallDirectionType dirType) =>
        (hangState == EPedalWallHangState.HangLeft ? hangLeftStarts_ : hangRightStarts_)[IndexOf(dirType)];

    /// <summary>
    /// The order forward, left, right must match the indices 0, 1, 2 of IndexOf. With left, the
    /// brake path ends in stepwall_moveleft_brake.bytes.
    /// </summary>
    static string[] Of(string format) => Array.ConvertAll(["forward", "left", "right"], direction => Folder + string.Format(format, direction) + Suffix);

    /// <summary>
    /// Diagonals share the sideways curves; up and anything else take the forward one.
    /// </summary>
    static int IndexOf(EPedalWallDirectionType dirType) => dirType switch
    {
        EPedalWallDirectionType.LeftUp or EPedalWallDirectionType.Left => 1,
        EPedalWallDirectionType.RightUp or EPedalWallDirectionType.Right => 2,
        _ => 0,
    };
}
