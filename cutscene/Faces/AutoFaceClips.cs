using Magic;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine.Timeline;

namespace Cutscene;

// Clips that leave an actor's face to his own emotes, and those that lead his eyes.

public sealed class ActorAutoFaceTrack : TrackAssetEx<ActorAutoFaceBehaviour>, ISecondBindable
{
    [NonSerialized] public ZModel? ZModel;

    public void Bind(ITrackBindHandler handler) => ZModel = handler.ActorOf(this) is { HeadAnim: { } head } actor && head ? actor.Model : null;
}

public sealed class ActorAutoFaceClip : PlayableAssetEx<ActorAutoFaceBehaviour>;

/// <summary>What it begins runs its own course.</summary>
[Serializable]
public sealed class ActorAutoFaceBehaviour : PlayableBehaviourEx
{
    public int EmoId;

    /// <summary>The spoken line that the lips fit.</summary>
    public string? VoiceName;

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        if ((track as ActorAutoFaceTrack)?.ZModel is not { } model)
            return;
        var lips = model.PureComponents.Has<ModelAttrLipDataComponent>() ? model.PureComponents.Get<ModelAttrLipDataComponent>() : default;
        if (EmoId != 0)
            model.SetAttrEmoteInfo(EmoId, -1, notifyNow: true, dialogMode: true);
        if (!string.IsNullOrEmpty(VoiceName))
            model.SetAttrLipData(bakeDataAddr: VoiceName, notifyNow: true);
        // An emote shuts the mouth, but who smiles goes on speaking.
        else if (EmoId != 0 && lips is { BakeDataAddr.Length: > 0, BakeDataEnd: false })
            model.SetAttrLipData(bakeDataAddr: lips.BakeDataAddr, notifyNow: true, startTime: lips.StartTime);
        if (EmoId != 0 || !string.IsNullOrEmpty(VoiceName))
            model.CheckAttrChanged();
    }
}

public sealed class ActorEyeFollowTrack : TrackAssetEx<ActorEyeFollowMixer, ActorEyeFollowBehaviour>, ISecondBindable
{
    [NonSerialized] public ZModel? Model;

    public void Bind(ITrackBindHandler handler) => Model = handler.ActorOf(this)?.Model;
}

public sealed class ActorEyeFollow : PlayableAssetEx<ActorEyeFollowBehaviour>
{
    public override ClipCaps Caps => ClipCaps.Blending;
}

[Serializable]
public sealed class ActorEyeFollowBehaviour : PlayableBehaviourEx
{
    /// <summary>How far the pupils are off the middle.</summary>
    public Vector2 EyesPos;
}

[Serializable]
public sealed class ActorEyeFollowMixer : PlayableBehaviourEx
{
    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        var place = Vector2.Zero;
        for (var i = 0; i < p.InputCount; i++)
            if (p.InputWeight(i) is not 0 and var weight && p.Input(i).Behaviour<ActorEyeFollowBehaviour>() is { } eyes)
                place += eyes.EyesPos * weight;
        Look(place);
    }

    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f) => Look(default);

    /// <summary>Eyes that look at somebody are left alone.</summary>
    void Look(Vector2 place)
    {
        if ((track as ActorEyeFollowTrack)?.Model is { } model && !ZModelHelper.InEyeLook(model))
            ZModelHelper.MoveEyes(model, EAnimHeadLayerAdj.AdjEILayer, place);
    }
}
