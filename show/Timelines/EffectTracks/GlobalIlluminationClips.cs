/*
 * Lends the light on characters a colour for as long as a timeline runs. Each clip carries one
 * colour; the track's mixer reads the weights of its inputs in every processed frame and writes
 * one blended colour to the static CreatureGlobalIllumination. The mixers share one count of
 * running graphs, so a graph that stops does not take the light from another that still plays.
 */
using Halvor.Rendering;
using VeltEngine;
using VeltEngine.Timeline;

namespace QJX.TimeLine;

// Clips that tint the light on characters and blend into each other.

public sealed class GlobalIllumination_Asset : PlayableAsset
{
    public GlobalIllumination_Behaviour globalIllumination = new();

    public override ClipCaps Caps => ClipCaps.Blending;

    public override Playable CreatePlayable(PlayableGraph g, Scenode owner) => ScriptPlayable.Create(g, globalIllumination);
}

[Serializable]
public sealed class GlobalIllumination_Behaviour : PlayableBehaviour
{
    public Color globaIlluminationColor = Color.White;
}

public sealed class GlobalIllumination_Track : TrackAsset
{
    public override Playable CreateTrackMixer(PlayableGraph g, Scenode owner, int inputs) => ScriptPlayable.Create(g, new Globallllumination_Mixer(), inputs);
}

public sealed class Globallllumination_Mixer : PlayableBehaviour
{
    /// <summary>Timelines that lend the light their colour; it is the scene's again when the last one stops.</summary>
    static int running;

    bool isRunning;

    public override void OnGraphStart(Playable p) => Run(true);

    public override void OnGraphStop(Playable p) => Run(false);

    public override void OnPlayableDestroy(Playable p) => Run(false);

    public override void ProcessFrame(Playable p, FrameInfo f, object? playerData)
    {
        if (!CreatureGlobalIllumination.TimeLineActive)
            return;
        // The last input with weight decides. In a cross-fade with weights 0.7 and 0.3, input 0
        // writes its plain colour first, then input 1 overwrites it with a mix that is 30 percent
        // its own.
        for (var i = 0; i < p.InputCount; i++)
            if (p.InputWeight(i) is > 0 and var weight && ColorOf(p, i) is { } color)
                CreatureGlobalIllumination.TimeLineColor = weight < 1 && i > 0 && ColorOf(p, i - 1) is { } last ? Color.Lerp(last, color, weight) : color;
    }

    static Color? ColorOf(Playable p, int input) => p.Input(input).Behaviour<GlobalIllumination_Behaviour>()?.globaIlluminationColor;

    void Run(bool isOn)
    {
        // Stop and destroy can both report the end, so only a change counts; otherwise one mixer
        // would be subtracted twice.
        if (isOn == isRunning)
            return;
        isRunning = isOn;
        running += isOn ? 1 : -1;
        CreatureGlobalIllumination.TimeLineActive = running > 0;
        if (running == 0)
            CreatureGlobalIllumination.TimeLineColor = Color.White;
    }
}
