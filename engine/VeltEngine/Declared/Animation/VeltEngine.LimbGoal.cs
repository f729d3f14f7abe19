/*
 * Numbers the four limbs, feet at 0 and 1, hands at 2 and 3.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public enum LimbGoal { LeftFoot = 0, RightFoot = 1, LeftHand = 2, RightHand = 3 }
