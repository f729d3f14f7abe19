/*
 * Starts and ends the camera of a great skill, and sizes its moves to the player's body by scaling
 * the parent of the virtual camera.
 */
using Halvor;
using VeltEngine;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

// Great skills have a camera of their own.
partial class CameraManager
{
    /// <summary>Of the body for which its moves were made.</summary>
    const float UsualHeight = 1.84f;

    Transform? SkillRoot => Machine?.GetStateInstance(ECameraState.Skill)?.VirtualCamera is { } camera ? camera.Transform.Parent : null;

    public void StartBigSkillCamera(long skillEffectId)
    {
        Machine!.StartBigSkillCamera(skillEffectId);
        // A body of 0.92 gives a scale of 0.5. Without the row, its flag or a model, the scale
        // stays as it was.
        if (SkillRoot is { } root && SkillEffectTableBase.Rows.TryGetValue((int)skillEffectId, out var row, false) && row.NeedScaleCamera
            && ZEntityMgr.Instance.PlayerEnt?.Model is { } body)
            root.LocalScale = Vector3.One * (body.GetAttrGoNormalHeight() / UsualHeight);
    }

    public void EndBigSkillCamera()
    {
        // Undone whether or not the start scaled it, so the next skill begins at full size.
        if (SkillRoot is { } root)
            root.LocalScale = Vector3.One;
        StateMachineContext!.ToStateBit[(int)ECameraState.Skill] = false;
    }
}
