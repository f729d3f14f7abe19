/*
 * Replaces base states of a body by named clips, with states and clips paired by index. An empty
 * clip for the idle state is first filled with the model's default idle clip, which is written
 * into the attribute's own data.
 */
using Orvex.ZAnim;

namespace Orvex.ZGame;

/// <summary>Clips in place of states.</summary>
public sealed class AnimStateOverrideByNameAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EAttrModelType.EModelAnimOverrideByName);

    public override void OnAttrChanged()
    {
        if (Model.AnimComp is not { } body || Model.GetAttr<AnimBaseData>(EAttrModelType.EModelAnimOverrideByName) is not { } data)
            return;
        // Who gives back the idle state goes back to the model's own.
        for (var i = 0; i < Math.Min(data.states.Count, data.clipNames.Count); i++)
            if (data.states[i] == EAnimBase.EIdle && string.IsNullOrEmpty(data.clipNames[i]) && Model.GetAttr<string>(EAttrModelType.EModelDefaultIdleAnim) is { Length: > 0 } own)
                data.clipNames[i] = own;
        // Empty names of states other than EIdle reach the body unchanged.
        body.ChangeOverrideBaseState(data.clipNames, data.states, data.fadeDuration);
    }
}
