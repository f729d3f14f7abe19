/*
 * Carries the look of a bursting body, which BreakMaterialBehaviour fills at each moment and reads
 * back when it writes the materials.
 */
using VeltEngine;

namespace Magic;

/// <summary>How far a body has burst.</summary>
public sealed class BreakMatChange : ClipMessage
{
    public Color colour;
    public float offest, dissolution;
    public bool reset, isAttack;
    public int affectRangeFlag;

    /// <summary>
    /// Leaves reset, isAttack and the playable as they are; the caller sets reset itself.
    /// </summary>
    public void Release() => (colour, offest, dissolution, affectRangeFlag) = (Color.White, 0, 0, 0);
}
