/*
 * Holds at most one callback per limb tag and one for the body, and passes each call on to the one
 * that is set, if any.
 */
namespace Orvex.ZGame;

/// <summary>Who leads the limbs of one body.</summary>
public sealed class BindTwoBoneIKInfo
{
    readonly TwoBoneIKAction?[] limbs = new TwoBoneIKAction?[(int)TwoBoneIKTag.Count];
    BodyIKAction? bodyIKAction_;

    public void SetBodyIKAction(BodyIKAction? callback) => bodyIKAction_ = callback;

    public void SetTwoBoneIKAction(TwoBoneIKTag ikTag, TwoBoneIKAction? callback)
    {
        if (ikTag < TwoBoneIKTag.Count)
            limbs[(int)ikTag] = callback;
    }

    /// <summary>
    /// What the caller had in the ref values is overwritten first, so a limb without a callback
    /// comes out with a zero hintPos and a body weight of 1.
    /// </summary>
    public void OnTwoBoneIKAction(TwoBoneIKTag ikTag, float bottomOffset, Vector3 orgHintPos, Vector3 orgMidPos,
        ref Vector3 hintPos, ref Vector3 hintNormal, ref Vector3 midPos, ref float bodyWeight)
    {
        (hintPos, hintNormal, midPos, bodyWeight) = (default, default, default, 1);
        // Tags from Count on have no slot in the array and are passed over.
        if (ikTag < TwoBoneIKTag.Count)
            limbs[(int)ikTag]?.Invoke(ikTag, bottomOffset, orgHintPos, orgMidPos, ref hintPos, ref hintNormal, ref midPos, ref bodyWeight);
    }

    public void OnBodyAction(float footOffset) => bodyIKAction_?.Invoke(footOffset);
}
