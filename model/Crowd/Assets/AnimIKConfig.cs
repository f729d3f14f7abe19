/*
 * Carries limb settings on a component; body may be null, while the four limbs start as objects
 * without bones.
 */
namespace Orvex.ZGame;

public sealed class AnimIKConfig : VeltBehaviour
{
    public Transform? body;
    public float leftFeetBottomHeight, rightFeetBottomHeight;
    public TwoBoneTransform leftLeg = new(), rightLeg = new(), leftHand = new(), rightHand = new();
}
