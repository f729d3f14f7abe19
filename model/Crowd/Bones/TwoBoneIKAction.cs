namespace Orvex.ZGame;

/// <summary>Says where a limb is to go.</summary>
/// <param name="bottomOffset">how high the end of the limb is above what it stands on</param>
/// <param name="orgHintPos">where its end is now</param>
/// <param name="orgMidPos">where its joint is now</param>
/// <param name="hintPos">where its end goes; zero leaves the limb alone</param>
/// <param name="hintNormal">the slope there</param>
/// <param name="bodyWeight">how much the body gives way</param>
public delegate void TwoBoneIKAction(TwoBoneIKTag ikTag, float bottomOffset, Vector3 orgHintPos, Vector3 orgMidPos,
    ref Vector3 hintPos, ref Vector3 hintNormal, ref Vector3 midPos, ref float bodyWeight);
