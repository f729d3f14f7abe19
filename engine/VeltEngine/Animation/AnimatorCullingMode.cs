namespace VeltEngine;

/// <summary>What an animator spares while no camera sees its body.</summary>
public enum AnimatorCullingMode
{
    AlwaysAnimate = 0,
    /// <summary>Time passes and ends are told, but no bone moves.</summary>
    CullUpdateTransforms = 1,
    CullCompletely = 2,
}
