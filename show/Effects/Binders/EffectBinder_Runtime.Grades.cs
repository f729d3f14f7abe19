/*
 * Decides which grades of an effect show, from a mask with one bit per grade. updateGradeHandle
 * works the mask out from the camera's distance, and UpdateGrades stores it and applies it, by
 * layers or by switching objects as ZEffectManager is set. SetVisible leaves the mask alone and
 * goes by layers.
 */
using Orvex.Core;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZEffect;

// Grades that don't show lie in a layer that no camera sees, since switching objects off and on costs more.
partial class EffectBinder_Runtime
{
    public void SetVisible(bool isVisible)
    {
        if (isVisible == visible_)
            return;
        visible_ = isVisible;
        // The argument is the mask that showed before. Zero on coming back makes updateGrades
        // start the director, trails and particles again.
        updateGrades(isVisible ? 0 : gradeMask_);
    }

    public void UpdateGrades(uint gradeMask)
    {
        if (gradeMask == gradeMask_)
            return;
        // Kept because updateGrades has to know whether anything showed before the change.
        var last = gradeMask_;
        gradeMask_ = gradeMask;
        if (ZEffectManager.IsDeActiveOnCloseGrade)
            updateGradesForActive();
        else
            updateGrades(last);
    }

    /// <summary>For things of the scene: what shows depends on the camera's distance.</summary>
    static void updateGradeHandle(object o, bool culling)
    {
        if (o is not EffectBinder_Runtime binder)
            return;
        var mask = 0u;
        // A culled effect counts as farther than ordinary distances reach, so its mask comes out
        // as 0.
        var distance = culling ? float.MaxValue : Vector3.Distance(GlobalParameters.CameraPosition, binder.PositionWS);
        // With distances of 64, 48, 32, 16 and 8, a camera 20 away sets bits 0, 1 and 2, a mask of
        // 7.
        for (var i = 0; i < binder.gradeDistances_.Length; i++)
            if (binder.gradeDistances_[i] >= distance)
                mask |= 1u << i;
        binder.UpdateGrades(mask);
    }

    void updateGrades(uint lastGradeMask)
    {
        if (!visible_ || gradeMask_ == 0)
        {
            foreach (var grade in grades_)
                Move(grade, ZLayerUtils.LAYER_INVISIBLE);
            switchEffect(false);
            return;
        }
        // Nothing showed before, so what the branch above switched off has to come on again first.
        if (lastGradeMask == 0)
        {
            switchDirector(true);
            switchTrail(true);
        }
        var shown = Scenode.Layer;
        for (var i = 0; i < grades_.Length; i++)
        {
            if (grades_[i] is not { } grade || !grade)
                continue;
            if ((gradeMask_ & (1u << i)) == 0)
            {
                // Particles are switched off only when the part really moved, so a grade already
                // hidden isn't switched again.
                if (Move(grade, ZLayerUtils.LAYER_INVISIBLE))
                    switchParticleSystemByGrade(i, false);
                continue;
            }
            // Coming from a mask of 0, the particles are switched on even if the layer is already
            // right.
            if (grade.Scenode.Layer != shown || lastGradeMask == 0)
            {
                grade.Scenode.Layer = shown;
                switchParticleSystemByGrade(i, true);
            }
            // Children get their layers one by one, so that player-only parts stay hidden in an
            // effect that isn't the player's.
            for (var child = 0; child < grade.ChildCount; child++)
                Move(grade.GetChild(child), !isBelongPlayer_ && playerOnly_?.Holds(grade.GetChild(child)) == true ? ZLayerUtils.LAYER_INVISIBLE : shown);
        }
    }

    void updateGradesForActive()
    {
        for (var i = 0; i < grades_.Length; i++)
        {
            if (grades_[i] is not { } grade || !grade)
                continue;
            var isOn = visible_ && (gradeMask_ & (1u << i)) != 0;
            // Compared with the object's present state, so particles start only when a grade comes
            // on.
            if (grade.Scenode.ActiveSelf != isOn)
            {
                grade.Scenode.SetActive(isOn);
                if (isOn)
                    switchParticleSystemByGrade(i, true);
            }
            // Runs only for grades that are on; player-only children then follow isBelongPlayer_,
            // and the others are left as they are.
            for (var child = 0; isOn && child < grade.ChildCount; child++)
                if (playerOnly_?.Holds(grade.GetChild(child)) == true)
                    grade.GetChild(child).Scenode.SetActive(isBelongPlayer_);
        }
    }

    static bool Move(Transform? part, int layer)
    {
        // False for a missing part or one already in the layer, which tells updateGrades that
        // nothing changed.
        if (!part || part!.Scenode.Layer == layer)
            return false;
        ZLayerUtils.SetLayerRecursive(part, layer, false);
        return true;
    }
}
