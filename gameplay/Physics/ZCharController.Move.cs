using Orvex.Utility;

namespace Orvex.ZAnim;

public partial class ZCharController
{
    /// <summary>Moves it by the way of one frame, as far as the world lets it.</summary>
    public void Move(Vector3 motion, bool ignoreBoss)
    {
        var before = Position;
        charMover_.Move(motion, IsGrounded, groundInfo_, overlapCount_, overlaps_, moveContacts_, out contactCount_);
        var after = Position;
        if (after.Y < 0)
            Position = after = new(after.X, 0, after.Z);
        IsStuckInPlace = !IsGrounded && !ZMathExtension.V3IsZero(motion) && ZMathExtension.V3Equal(after, before);
    }
}
