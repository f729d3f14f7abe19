using DAraz.Interface;

namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class MountComp : MountCompBase, ILateUpdate
{
    /// <summary>Those who follow bones of what hangs there see their new places.</summary>
    public void LateUpdate(float deltaTime)
    {
        foreach (var piece in Pieces)
            (piece?.Body as ZModelScenode)?.CallBoneActions();
    }
}
