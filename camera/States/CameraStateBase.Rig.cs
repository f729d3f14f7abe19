/*
 * Carries the values that templates have left in the context over to the rig camera. refreshCamrig
 * does it in a fixed order: the two points, then orbits and axes of the last camera, then the
 * state's own settings through ControlCamrig, which therefore have the last word, and finally the
 * depth of field.
 */
using VeltEngine;
using Orvex.Utility;
using VeltEngine.Camrig;
using static Orvex.ZGame.EContextMember;

namespace Orvex.ZGame;

// What the templates have set reaches the rig.
partial class CameraStateBase
{
    /// <summary>Writes what the templates want of the rig's own settings.</summary>
    protected virtual void ControlCamrig() { }

    /// <summary>
    /// Called once a template's data is in the context, and again on Exit for those that go on.
    /// </summary>
    protected virtual void AddRecenter(CameraMovementConfig config) { }

    /// <summary>
    /// Called while the template still counts as running and its data is still in the context.
    /// </summary>
    protected virtual void OnTemplateRemove(CameraMovementConfig config) { }

    void refreshCamrig()
    {
        Place(VirtualCamera?.LookAt, LookAtPosX, LookAtPosY, LookAtPosZ);
        Place(VirtualCamera?.Follow, FollowPosX, FollowPosY, FollowPosZ);
        if (Context.DataField.InheritLastCameraPos is { IsUse: true, PrimitiveValue: true } && Context.LastVirtualCamera is CamrigFreeLook last && last && VirtualCamera is CamrigFreeLook own)
        {
            last.m_Orbits.CopyTo(own.m_Orbits, 0);
            (own.m_XAxis, own.m_YAxis) = (last.m_XAxis, last.m_YAxis);
        }
        ControlCamrig();
        CameraManager.Instance.UpdateDof(Context);
    }

    void Place(Transform? point, EContextMember x, EContextMember y, EContextMember z)
    {
        // A point moves only if all three coordinates are in use; one or two alone change nothing.
        if (point is { } && Context.GetContextMemberUse(x) && Context.GetContextMemberUse(y) && Context.GetContextMemberUse(z))
            ZMathExtension.SafeSetPosition(point, new(Context.GetContextMember(x), Context.GetContextMember(y), Context.GetContextMember(z)));
    }
}
