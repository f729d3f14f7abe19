/*
 * Turns the highest base animation request of a model into one play call on its body. Named clips
 * win over states, and a single entry goes to the single call while more go to the sequence call.
 * Before that, clip names may be swapped for those of the model's gender.
 */
using Orvex.ZAnim;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Bodies play what their attributes say.</summary>
[RegisterService]
public sealed class AnimBaseAttrWatcherSystem : ZSystemBase
{
    const string GENDER_FEMALE = "_f_", GENDER_MALE = "_m_";

    public AnimBaseAttrWatcherSystem(IPureEntityQuery<ModelAttrAnimBaseComponent> query) => query.Follow<ModelAttrAnimBaseComponent>(this, OnAttrChanged);

    static void OnAttrChanged(ZModel model)
    {
        if (model.GetMovingBody() is not { } body || model.GetHighestAnimBase() is not { } data)
            return;
        if (data.checkGender)
            CheckGender(model, data);
        if (data.clipNames.Count == 1)
            body.PlayManualClip(data.clipNames[0], EAnimLayer.BaseLayer, data.fadeDuration, data.GetNormalizedTime(0), data.GetIsBlendable(0), data.stayLastFrame, -1, 1, data.startTime);
        else if (data.clipNames.Count > 1)
            body.PlayBaseClipsSeq(data.clipNames, data.fadeDuration, data.normalizedTimes, data.isBlendables, data.stayLastFrame, data.startTime);
        else if (data.states.Count == 1)
            body.PlayBaseState(data.states[0], data.GetNormalizedTime(0), data.GetParam(0), data.fadeDuration, data.stayLastFrame, data.startTime);
        else
            body.PlayBaseStateSeq(data.states, data.normalizedTimes, data.sparams, data.stayLastFrame, data.startTime);
        // The height depends on the clip and state now playing, so it is set after the play call.
        body.ResetRaiseHeight();
    }

    /// <summary>Clips of the other gender give way to those of the model's own, where there are any.</summary>
    static void CheckGender(ZModel model, AnimBaseData data)
    {
        // The names are rewritten in place, so clearing the flag keeps the same data from being
        // checked again.
        data.checkGender = false;
        for (var i = 0; i < data.clipNames.Count; i++)
        {
            var name = data.clipNames[i];
            // For an EM model walk_f_01 becomes walk_m_01, and for an EF model the reverse. A name
            // with both marks is judged by _f_ first.
            var own = name.Contains(GENDER_FEMALE) ? model.ModelGender == EModelGender.EF ? name : name.Replace(GENDER_FEMALE, GENDER_MALE)
                : name.Contains(GENDER_MALE) && model.ModelGender != EModelGender.EM ? name.Replace(GENDER_MALE, GENDER_FEMALE) : name;
            // A swapped name without an existing clip is dropped, and the requested one stays.
            if (own != name && ZAnimClipManager.Instance.IsClipExist(own))
                data.clipNames[i] = own;
        }
    }
}
