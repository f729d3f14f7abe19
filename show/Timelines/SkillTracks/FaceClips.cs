using Cutscene;
using Orvex.ZAnim;
using Orvex.ZGame;

namespace Magic;

// Clips that carry the sequences of a face.

public sealed class FaceSeqTrack : TrackAssetEx<FaceSeqBehaviour>;
public sealed class FaceSeqClip : PlayableAssetEx<FaceSeqBehaviour>;

/// <summary>Plays a sequence on the face of a preview.</summary>
[Serializable]
public sealed class FaceSeqBehaviour : LastingBehaviour<FaceSeqData>
{
    /// <summary>By region. What is played again is loaded again.</summary>
    string?[] playing = [];

    /// <summary>In the order of their times.</summary>
    public List<ActorFaceSequenceClip> clips = [];

    /// <summary>In talks eyes blink, and with the other the mouth speaks by itself.</summary>
    public bool DialogMode, OpenMouthAuto;

    private protected override void Begin() => playing = new string?[(int)EAnimHeadLayerBase.Count];

    private protected override void Show(FaceSeqData data, float progress)
    {
        if (clips.Count > 0 && Preview.HeadAnimator is { } head && head && head.GetComponent<ZAnimHeadController>() is { } controller)
            playActorFace(controller, (float)CurTime);
    }

    void playActorFace(ZAnimHeadController controller, float curTime)
    {
        var clip = clips[0];
        foreach (var next in clips)
            if (next.StartTime < curTime)
                clip = next;
        if (clip.Data is not { } face)
            return;
        var time = (float)(curTime - clip.StartTime);
        var (eyes, mouth) = (EmoteUtil.GetEyeIndex(DialogMode, face, time, 0), EmoteUtil.GetMouthIndex(DialogMode, face, OpenMouthAuto, time, 0));
        for (var layer = EAnimHeadLayerBase.FaceLayer; layer < EAnimHeadLayerBase.Count; layer++)
        {
            // A region that nothing is said of rests.
            var (name, weight) = ("", 0f);
            foreach (var state in face.States ?? [])
                if (state.Layer == layer && state.Clips is [{ } shown, ..]
                    && (layer != EAnimHeadLayerBase.MouthLayer || state.AutoIndex == mouth) && (layer != EAnimHeadLayerBase.EyeLayer || state.AutoIndex == eyes))
                    (name, weight) = (shown.ClipName, shown.Weight * (shown.EnableCurve ? shown.Curve.At(time) : 1));
            if (playing[(int)layer] == name)
            {
                controller.SetManualWeight((int)layer, weight);
                continue;
            }
            playing[(int)layer] = name;
            controller.PlayManualClip(name, (int)layer, weight, 0, -1, true);
        }
        foreach (var special in face.SpecialStates ?? [])
            if (EmoteUtil.SpecialLayer2LayerAdj(special.Layer) is not EAnimHeadLayerAdj.Count and var slider)
                controller.PlayAdj(slider, EmoteUtil.GetSpecialStateParam(special, time));
    }
}
