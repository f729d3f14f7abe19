namespace VeltEngine;

/// <summary>
/// A component beside an animator that says, when the pose of the frame stands, where its limbs and looks should go. What it does
/// not set stays as the clips have it.
/// </summary>
public interface IAnimatorIK
{
    void OnAnimatorIK(int layerIndex);
}
