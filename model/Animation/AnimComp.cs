/*
 * Plays the highest base animation of a model on the controller of its body, once at load and
 * again when PlayCurrentState is called.
 */
using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Lets the body of a model play what its attributes ask for.</summary>
public sealed class AnimComp : ZModelComp
{
    ZAnimController? controller;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    /// <summary>
    /// A cached controller counts only while it passes its own truth test; otherwise the lookup
    /// runs again, and a null result is tried anew at the next read.
    /// </summary>
    public ZAnimController? Controller => controller is { } found && found ? found : controller = (Model.ModelGoComp as ModelGoComp)?.Body?.UGo?.GetComponent<ZAnimController>();

    protected override void OnLoaded() => PlayCurrentState();

    protected override void OnUnload() => controller = null;

    /// <summary>The strongest request counts.</summary>
    public void PlayCurrentState()
    {
        if (Controller is not { } player || Model.GetHighestAnimBase() is not { } data || data.states.Count == 0)
            return;
        // A single state gets -1 when the list of times is empty, so index 0 is not read from it.
        if (data.states.Count == 1)
            player.PlayBaseState(data.states[0], data.normalizedTimes.Count > 0 ? data.normalizedTimes[0] : -1, data.fadeDuration, data.stayLastFrame);
        else
            player.PlayBaseStateSeq(data.states, data.normalizedTimes, data.stayLastFrame);
    }
}
