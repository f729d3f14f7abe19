/*
 * Names the bones of one limb for AnimIKConfig; each is null until set.
 */
namespace Orvex.ZGame;

[Serializable]
public sealed class TwoBoneTransform
{
    public Transform? upper, mid, hint, toe;
}
