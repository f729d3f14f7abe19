/*
 * Names the bones of a human body; HumanBody uses the values as array indices, so they must run
 * from 0 without gaps.
 */
namespace VeltEngine;

public enum HumanBone
{
    Hips, Spine, Chest, UpperChest, Neck, Head, LeftEye, RightEye,
    LeftShoulder, RightShoulder, LeftUpperArm, RightUpperArm, LeftLowerArm, RightLowerArm, LeftHand, RightHand,
    LeftUpperLeg, RightUpperLeg, LeftLowerLeg, RightLowerLeg, LeftFoot, RightFoot, LeftToes, RightToes,
}
