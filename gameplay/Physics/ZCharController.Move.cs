/*
 * Moves the capsule in three steps: a level cast against bosses, the mover itself, and a floor at
 * height 0. It uses the ground and overlaps that CheckForUpdate gathered, so that has to run first
 * in the frame.
 */
using Orvex.Physx.Character;
using Orvex.Utility;
using Orvex.ZGame;
using ZPhysx;

namespace Orvex.ZAnim;

public partial class ZCharController
{
    /// <summary>Moves it by the way of one frame, as far as the world lets it. Bosses stop it too, unless they are ignored.</summary>
    public void Move(Vector3 motion, bool ignoreBoss)
    {
        var before = Position;
        MoveContact? boss = null;
        if (!ignoreBoss && ZEntityMgr.Instance.CheckHasBoss() && motion != Vector3.Zero
            && ZPhysics.CheckCollideCapsuleCast(before, before + new Vector3(motion.X, 0, motion.Z), Height, Radius, ZLayerUtils.LAYER_MASK_BOSS, out var hit, false, false))
        {
            boss = new(hit.Point, hit.Normal, PhysxExt.GetCollider(hit));
            motion = new(0, motion.Y, 0);
        }
        charMover_.Move(motion, IsGrounded, groundInfo_, overlapCount_, overlaps_, moveContacts_, out contactCount_);
        if (boss is { } contact)
        {
            // With the array full, the boss takes the place of the last contact.
            if (contactCount_ < moveContacts_.Length)
                contactCount_++;
            moveContacts_[contactCount_ - 1] = contact;
        }
        var after = Position;
        if (after.Y < 0)
            Position = after = new(after.X, 0, after.Z);
        // The motion is what the boss check left of it, so a purely level move that a boss stopped
        // does not count as stuck.
        IsStuckInPlace = !IsGrounded && !ZMathExtension.V3IsZero(motion) && ZMathExtension.V3Equal(after, before);
    }
}
