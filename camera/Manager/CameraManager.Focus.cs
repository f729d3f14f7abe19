/*
 * Sets depth of field and radial blur on their volumes. Callers set single values through
 * SetDofValue and SetDepthTogValue, while UpdateDof takes those that the camera templates have put
 * into the context and passes them through the same two methods. Sharpness is given either by a
 * distance or by a place, and blurType says which counts, so whichever was set last wins.
 */
using Halvor.Rendering;
using VeltEngine;

namespace Orvex.ZGame;

// Depth of field, and blur out of a point.
partial class CameraManager
{
    ZDofVolume? dof_;
    ZRadialBlurVolume? radialBlur_;

    public bool IsDofActive() => UsePostProcess && dof_ is { Active: true };

    public void SetDofValue(bool enabled, EFrameCtrType frameCtrType, float value, Vector3 v3Value = default)
    {
        if (Switch(dof_, enabled))
            SetDofValue(frameCtrType, value, v3Value);
    }

    public void SetDofValue(EFrameCtrType frameCtrType, float value, Vector3 v3Value = default)
    {
        // While the effect is off, values are dropped, not kept for later: switch it on first, as
        // the overload with enabled does.
        if (!IsDofActive())
            return;
        var dof = dof_!;
        dof.blurIntensity.Override(1);
        // Only the first two cases choose the blurType; the others adjust whichever is in use.
        // FocusTargetPos reads v3Value and ignores value, and the rest do the reverse.
        switch (frameCtrType)
        {
            case EFrameCtrType.Focus:
                dof.focus.Overridden = true;
                dof.blurType.Override(BlurType.Bokeh);
                dof.FocusDistance.Override(value);
                break;
            case EFrameCtrType.FocusTargetPos:
                dof.blurType.Override(BlurType.BokehTarget);
                dof.focusTargetPos.Override(v3Value);
                break;
            case EFrameCtrType.Aperture: dof.Aperture.Override(value); break;
            case EFrameCtrType.BlurRadius: dof.blurRadius.Override(value); break;
            case EFrameCtrType.NearBlend: dof.NearBlend.Override(value); break;
            case EFrameCtrType.FarBlend: dof.FarBlend.Override(value); break;
        }
    }

    /// <summary>Switches the blur, or says whether a distance or a place is sharp.</summary>
    public void SetDepthTogValue(EDepthTog depthTog, bool value)
    {
        if (dof_ is not { } dof)
            return;
        if (depthTog == EDepthTog.Depth)
            dof.Active = value;
        else
            (depthTog == EDepthTog.Focus ? (VolumeParameter)dof.focus : dof.focusTargetPos).Overridden = value;
        // Depth gives BokehTarget, on or off. Otherwise, turning one kind off selects the other:
        // Focus true gives Bokeh and Focus false BokehTarget, while FocusTarget true gives
        // BokehTarget and FocusTarget false Bokeh.
        dof.blurType.Override(depthTog == EDepthTog.Depth || value == (depthTog == EDepthTog.FocusTarget) ? BlurType.BokehTarget : BlurType.Bokeh);
    }

    /// <summary>What the templates want to be sharp.</summary>
    internal void UpdateDof(CameraFsmContext context)
    {
        // Comes before the check below, so a template that switches the blur on has its other
        // values applied in the same call.
        if (context.GetContextMemberUse(EContextMember.DofActive))
            SetDepthTogValue(EDepthTog.Depth, context.GetContextMember(EContextMember.DofActive) > 0);
        if (!IsDofActive())
            return;
        Set(EFrameCtrType.Aperture, EContextMember.DofAperture);
        Set(EFrameCtrType.NearBlend, EContextMember.DofNearBlend);
        Set(EFrameCtrType.FarBlend, EContextMember.DofFarBlend);
        // A place needs its three coordinates; with one missing, the previous place stays.
        if (context.GetContextMemberUse(EContextMember.DofTargetPosX) && context.GetContextMemberUse(EContextMember.DofTargetPosY) && context.GetContextMemberUse(EContextMember.DofTargetPosZ))
            SetDofValue(EFrameCtrType.FocusTargetPos, 0, new(context.GetContextMember(EContextMember.DofTargetPosX), context.GetContextMember(EContextMember.DofTargetPosY),
                context.GetContextMember(EContextMember.DofTargetPosZ)));

        void Set(EFrameCtrType type, EContextMember member)
        {
            // A member that no template uses leaves the volume's value alone instead of writing a
            // 0.
            if (context.GetContextMemberUse(member))
                SetDofValue(type, context.GetContextMember(member));
        }
    }

    /// <param name="paramAttr">the kind of mask and its four numbers</param>
    public void UpdateRadialBlur(bool enabled, float intensity, float distance, float positionX, float positionY, ReadOnlySpan<float> paramAttr)
    {
        if (!Switch(radialBlur_, enabled))
            return;
        var blur = radialBlur_!;
        blur.Intensity.Override(intensity);
        blur.Blur.Override(distance);
        blur.positionX.Override(positionX);
        blur.positionY.Override(positionY);
        // paramAttr must hold at least five numbers, or the indexing throws with the values above
        // already written. The cast cuts off fractions, so 2.9 selects mask 2.
        blur.MaskType.Override((RadiaoBlurMaskType)paramAttr[0]);
        blur.MaskParms.Override(new(paramAttr[1], paramAttr[2], paramAttr[3], paramAttr[4]));
    }
}
