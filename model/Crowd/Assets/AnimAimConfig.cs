/*
 * Carries aiming settings on a component: an angle range, -90 to 90 unless set, and three weighted
 * bones.
 */
namespace Orvex.ZGame;

public sealed class AnimAimConfig : VeltBehaviour
{
    public float angleLimitMin = -90, angleLimitMax = 90;
    public WeightedTransform spine = new(), chest = new(), head = new();
}
