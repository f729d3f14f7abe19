/*
 * Pairs a bone, null until set, with a weight that starts at 1, for AnimAimConfig.
 */
namespace Orvex.ZGame;

[Serializable]
public sealed class WeightedTransform
{
    public Transform? bone;
    public float weight = 1;
}
