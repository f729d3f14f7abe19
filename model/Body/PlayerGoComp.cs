/*
 * Hands the player's position and look-at point to the plant parameters in every late update.
 * OnLoaded binds the look-at bone and OnUnload frees it.
 */
using DAraz.Interface;
using Halvor.Rendering;

namespace Orvex.ZGame;

/// <summary>Lets small plants give way to the player.</summary>
public sealed class PlayerGoComp : ZModelComp, ILateUpdate
{
    BoneTransformBinder lookAtTransformBinder_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;
    public override bool IsValid => Model is { IsPlayer: true };

    protected override void OnLoaded() => Model.ModelGoComp?.TryBindTransform("lookat_point", ref lookAtTransformBinder_);

    protected override void OnUnload() => lookAtTransformBinder_.Unbind();

    public void LateUpdate(float deltaTime)
    {
        // While no bone is bound, the body's own look-at point serves, which is its position if it
        // lacks that point.
        if (IsLoadedCompleted && Model.ModelGoComp is { } body && ZGlobalParamsMono.instance is { } plants)
            plants.UpdateSnakePoint(body.Position, lookAtTransformBinder_.IsBound ? lookAtTransformBinder_.Position : body.LookAtPos);
    }
}
