/*
 * Plays the one clip that the EModelAnimObjState attribute names, in place of the three layers of
 * other bodies. Without a clip name nothing is started, but a persist time is still handed on.
 */
using Orvex.Util;

namespace Orvex.ZGame;

/// <summary>A thing of the scene that plays single clips.</summary>
public sealed class AnimObjComp : AnimComp
{
    public override void PlayCurrentState(bool noneFade, bool frozenRecovery)
    {
        if (Controller is not { Enabled: true } player)
            return;
        // The pattern fails for missing data as well as for an empty name. The time gone by counts
        // only while persistTime_ is negative.
        if (Model.GetAttr<AnimObjData>(EAttrModelType.EModelAnimObjState) is { clipName.Length: > 0 } data)
            player.PlayManualClip(data.clipName, EAnimLayer.BaseLayer, noneFade ? 0 : data.fadeDuration, frozenRecovery ? -1 : data.normalizedTime,
                persistTime_ < 0 ? (float)(ZTimeUtils.FrameTime - data.startTime) : 0, false, data.stayLastFrame);
        if (persistTime_ != Running)
            player.SetPersistTime(persistTime_);
    }
}
