/*
 * Hands the computed look to a ZAnimLookAt on the animator's object. Update runs the head before
 * the eyes, because the eyes use the target and times the head has just stored. OnLoaded finds or
 * adds the component, and OnUnload switches it off.
 */
using DAraz.Interface;

namespace Orvex.ZGame;

/// <summary>Turns the head of a body that is an object of the scene.</summary>
public sealed class AnimLookAtComp : AnimLookAtCompBase, IUpdate
{
    ZAnimLookAt? animLookAt_;

    ZAnimLookAt? Head => animLookAt_ is { } found && found ? found : null;

    public void Update(float deltaTime)
    {
        if (Head is { } head)
            head.Enabled = UpdateHead();
        UpdateEyes();
    }

    protected override void OnLoaded()
    {
        if ((Model.ModelGoComp as ModelGoComp)?.Human is { } animator)
        {
            animLookAt_ = animator.Scenode.GetComponent<ZAnimLookAt>() ?? animator.Scenode.AddComponent<ZAnimLookAt>();
            // Stays off until UpdateHead reports a look.
            animLookAt_.Enabled = false;
        }
        base.OnLoaded();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        if (Head is { } head)
            head.Enabled = false;
        animLookAt_ = null;
    }

    /// <summary>
    /// The rate fades all weights together: at 0.5 a head weight of 0.6 becomes 0.3, so a look
    /// comes and goes without a jump.
    /// </summary>
    private protected override void syncHeadLookAtData(Vector3 position)
    {
        if (Head is not { } head)
            return;
        head.LookAtWeight = Model.GetAttrLookAtWeight() * lookAtWeightRate_;
        head.LookAtBodyWeight = Model.GetAttrLookAtBodyWeight() * lookAtWeightRate_;
        head.LookAtHeadWeight = Model.GetAttrLookAtHeadWeight() * lookAtWeightRate_;
        head.LookAtEyesWeight = Model.GetAttrLookAtEyesWeight() * lookAtWeightRate_;
        head.LookAtClampWeight = Model.GetAttrLookAtClampWeight() * lookAtWeightRate_;
        head.LookAtPosition = position;
    }
}
