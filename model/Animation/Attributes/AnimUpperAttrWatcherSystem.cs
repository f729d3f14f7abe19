/*
 * Plays the upper layer of a body from its upper animation data, with clips before states and
 * single entries apart from sequences. When there is no data, or both lists are empty, it plays
 * ENone.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The same for their arms alone.</summary>
[RegisterService]
public sealed class AnimUpperAttrWatcherSystem : ZSystemBase
{
    public AnimUpperAttrWatcherSystem(IPureEntityQuery<ModelAttrAnimUpperComponent> query) => query.Follow<ModelAttrAnimUpperComponent>(this, OnAttrChanged);

    static void OnAttrChanged(ZModel model)
    {
        if (model.GetMovingBody() is not { } body)
            return;
        // Missing data does not end the method, because it must reach the last branch to play
        // ENone.
        var data = model.GetAttrAnimUpper();
        // With one clip and two states the states are ignored; the fade of the data goes to the
        // clip calls alone.
        if (data is { clipNames.Count: 1 })
            body.PlayManualClip(data.clipNames[0], EAnimLayer.UpperLayer, data.fadeDuration, data.GetNormalizedTime(0), false, data.stayLastFrame, -1, 1, data.startTime);
        else if (data is { clipNames.Count: > 1 })
            body.PlayUpperClipsSeq(data.clipNames, data.fadeDuration, data.normalizedTimes, data.stayLastFrame, data.startTime);
        else if (data is { states.Count: 1 })
            body.PlayUpperState(data.states[0], data.GetNormalizedTime(0), data.GetParam(0), -1, data.stayLastFrame, data.startTime);
        else if (data is { states.Count: > 1 })
            body.PlayUpperStateSeq(data.states, data.normalizedTimes, data.sparams, data.stayLastFrame, data.startTime);
        else
            body.PlayUpperState(EAnimUpper.ENone, -1, default, -1, false, -1);
    }
}
