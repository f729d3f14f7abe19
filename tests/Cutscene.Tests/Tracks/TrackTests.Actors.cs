using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using VeltEngine;
using VeltEngine.Playback;

namespace Cutscene.Tests.Tracks;

partial class TrackTests
{
    static readonly Kind[] actors =
    [
        new(typeof(ActorFaceTrack), stage => PupilsOf(stage.Player)),
        new(typeof(ActorAutoFaceTrack), stage => stage.Woman.Model!.GetAttrEmoteInfoEmoteId(), Stays: true),
        new(typeof(ActorEyeFollowTrack), stage => PupilsOf(stage.Woman)),
        new(typeof(ActorLookatTrack), stage => stage.Woman.HumanLookAt!.LookAt != null && stage.Woman.HumanLookAt.LookAtWeight > 0),
        new(typeof(ActorLimbIKTrack), stage => BoneOf(stage.Woman, HumanBone.LeftHand).Y > BoneOf(stage.Woman, HumanBone.Hips).Y + 0.3f),
        new(typeof(DisableIKTrack), stage => stage.Player.HumanIK!.IKType),
        new(typeof(ActorPathTrack), stage => stage.Controller.Transform.Find("walker")!.Position.X > 0.5f, Stays: true),
        new(typeof(MoveToTrack), stage => stage.Player.Holder!.LocalPosition.Z > 3.1f, Stays: true),
        new(typeof(FollowTrack), stage => Near(stage.Woman.Holder!.Position, stage.Controller.Transform.Find("goal")!.Position)),
        new(typeof(AnimControllerTrack), stage => stage.Woman.ZAnimController!.AnimPlayer[0].Current is ClipPlayState { Clip.Name: "wave" }),
        new(typeof(ActorTransparencyTrack), stage => ZModelHelper.GetAlpha(stage.Woman.Model, EModelRenderMask.BODY, false)),
        new(typeof(DisableDynamicBoneTrack), stage => All<ZDynamicBone>(stage.Player).Exists(each => each.Enable)),
        new(typeof(DisableActorSampleShadowTrack), stage => All<Renderer>(stage.Woman).Exists(each => each.SharedMaterials.Any(material => material?.GetFloat(ZShaderParam.SampleShadowBias) == 1))),
        new(typeof(PlayerModelRenderTrack), stage => stage.Player.Model!.RenderComp!.GetDisappearPower((uint)EModelRenderMask.BODY, false)),
        new(typeof(ResetPlayerPinchTrack), stage => stage.Player.Scenode!.Transform.Find("Root_J")!.LocalScale.Y),
        new(typeof(UnifyPlayerHeightTrack), stage => stage.Woman.Scenode!.Transform.Find("Root_J")!.LocalScale.Y),
        new(typeof(WeaponToHandTrack), stage => stage.Player.Model!.GetAttr<bool>(EAttrModelType.EModelAnimTakeWeapon)),
    ];

    [Fact]
    public void Who_smiles_goes_on_speaking()
    {
        using var stage = new TrackStage();
        stage.PassTo(TrackStage.Within);
        Assert.Equal("dusk_elder_3", stage.Woman.Model!.PureComponents.Get<ModelAttrLipDataComponent>().BakeDataAddr);
    }

    [Fact]
    public void Who_blinks_keeps_his_expression()
    {
        const string face = "as_f_emo_f200-00_", shut = face + "e_close_01";
        using var stage = new TrackStage();
        var track = Track<ActorFaceTrack>(stage);
        var clip = ((ActorFace)track.Clips[0].Asset!).behaviour!;
        var (layers, data, smile) = (track.EnableLayers, clip.Data, (face + "e_smile_01", face + "m_smile_01"));
        (track.EnableLayers, clip.Data) = (ActorFaceLayer.Eye | ActorFaceLayer.Mouth, new() { States = [State(EAnimHeadLayerBase.EyeLayer, smile.Item1), State(EAnimHeadLayerBase.MouthLayer, smile.Item2)] });
        try
        {
            // An older look doesn't outlast the beginning of the clip.
            stage.Player.Model!.AnimHeadComp!.PlayManualClips(["", "", shut], null, -1, 0, 9);
            stage.PassTo(TrackStage.Within - 0.5f);
            Assert.Equal(smile, Look());
            stage.Player.Model!.AnimHeadComp!.PlayManualClips(["", "", shut], null, -1, 0, 0.1f);
            stage.Stage.Until(() => Look() != smile);
            stage.Stage.Frames(3);
            Assert.Equal((shut, smile.Item2), Look());
            stage.Stage.Pass(0.1f);
            Assert.Equal(smile, Look());
        }
        finally
        {
            (track.EnableLayers, clip.Data) = (layers, data);
        }

        static ActorFaceStateData State(EAnimHeadLayerBase layer, string clip) => new() { Layer = layer, Clips = [new() { ClipName = clip, Weight = 1 }] };

        (string?, string?) Look() => (Shown(EAnimHeadLayerBase.EyeLayer), Shown(EAnimHeadLayerBase.MouthLayer));

        string? Shown(EAnimHeadLayerBase region) => stage.Player.HeadAnim!.GetComponent<AnimPlayer>()![3 + (int)region].Current is ClipPlayState { IsActive: true } state ? state.Clip?.Name : null;
    }

    static List<T> All<T>(ActorModelData actor) where T : Component
    {
        var found = new List<T>();
        actor.Scenode!.GetComponentsInChildren(false, found);
        return found;
    }

    /// <summary>As they are drawn.</summary>
    static Vector2 PupilsOf(ActorModelData actor)
    {
        const int layerOfLooks = 13;
        return actor.HeadAnim!.GetComponent<AnimPlayer>()![layerOfLooks].Current is PlaneMixState eyes ? eyes.Parameter : default;
    }

    static Vector3 BoneOf(ActorModelData actor, HumanBone bone) => actor.WholeAnim!.GetBone(bone)!.Position;

    static bool Near(Vector3 a, Vector3 b) => (a - b).Length < 0.25f;
}
