namespace VeltEngine;

/// <summary>The end of a limb that can be led somewhere: ankles and wrists.</summary>
public enum LimbGoal { LeftFoot = 0, RightFoot = 1, LeftHand = 2, RightHand = 3 }
