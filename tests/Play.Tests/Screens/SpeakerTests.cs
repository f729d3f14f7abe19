/*
 * Checks the talk stage, ZModelTalk: its camera, the sky after it, and where and how the speakers
 * stand. A test calls Init, switches the talk camera on if it needs it, and calls UnInit where it
 * checks what is given back. Speakers from GenModelByLua load over some frames, so they are placed
 * and measured only after that. The size of the screen belongs to the whole game and is restored
 * on disposal.
 */
using DAraz;
using Halvor.Rendering;
using Orvex.ZGame;
using Orvex.ZUi;
using Weftwright.Logic;
using VeltEngine;
using VeltEngine.Camrig;
using VeltEngine.Timeline;
using ZResource;

namespace Play.Tests.Screens;

/// <summary>Two who talk face to face with the player stand side by side on any screen.</summary>
[Collection(nameof(RunningGame))]
public sealed class SpeakerTests : IDisposable
{
    const int Man = 1, Woman = 2;

    readonly Stage stage = new Stage().Player();
    readonly ZModelTalk talk = new Scenode("talk").AddComponent<ZModelTalk>();
    /// <summary>
    /// Noted before a test sets another resolution.
    /// </summary>
    readonly (int Width, int Height) usual = (Screen.Width, Screen.Height);

    public void Dispose()
    {
        // The talk goes first, while the stage it was set up on is still there.
        VeltObject.DestroyImmediate(talk.Scenode);
        Screen.SetResolution(usual.Width, usual.Height, false);
        stage.Dispose();
    }

    [Fact]
    public void A_talk_has_the_camera_of_the_cutscene_that_led_to_it()
    {
        var scene = new Scenode("cutscene", typeof(TimelineDirector));
        var camera = new Scenode("camera").AddComponent<CamrigVirtualCamera>();
        camera.Transform.SetParent(scene.Transform);
        camera.m_Priority = 100;
        // The talk has to find the cutscene's camera in charge and at rest; during a blend the
        // view would still lie between two cameras.
        stage.Until(() => CameraManager.Instance.Brain!.ActiveVirtualCamera == camera && !CameraManager.Instance.Brain.IsBlending);
        // Read before Init, to compare with what is left after UnInit.
        var lens = talk.GetCameraFOV();
        talk.Init();
        talk.SetCameraTrans(Vector3.Up * 5, Quaternion.Identity);
        talk.SetTalkCameraParamActive(true);
        stage.Frames(2);
        Assert.Equal((Vector3.Up * 5, 15), (CameraManager.Instance.MainCamTrans!.Position, talk.GetCameraFOV()));
        talk.UnInit();
        // The cutscene gets its camera back as it was: at the origin, where it was made, and with
        // its former lens.
        Assert.Equal((Vector3.Zero, lens), (camera.Transform.Position, camera.m_Lens.FieldOfView));
        VeltObject.DestroyImmediate(scene);
    }

    [Fact]
    public void The_hours_go_on_after_a_talk()
    {
        var making = ZResLoader.Instance.CreateInstanceAsync("environment/world", ZCancelSource.NeverCancelToken);
        stage.Until(() => making.Status != VeltTaskStatus.Pending);
        // The talk below works on a copy of the land's profile, so its changes can't reach the
        // loaded asset.
        var land = making.GetAwaiter().GetResult()!;
        (talk.volume_ = talk.Scenode.AddComponent<Volume>()).SharedProfile = VeltObject.Instantiate(land.GetComponent<Volume>()!.SharedProfile!);
        talk.Init();
        talk.SetTalkCameraParamActive(true);
        talk.UnInit();
        // If the talk left its own sky in force, noon and 23 o'clock would have the same colour.
        Assert.NotEqual(SkyAt(12), SkyAt(23));
        ZResLoader.Instance.ReleaseInstance(ref land!);

        static Color SkyAt(float hour)
        {
            FarshoreEnvInterface.instance!.SetCurWeatherTime24(hour, true);
            // The stack holds blended values, so it must be updated after the hour is set and
            // before the colour is read.
            Volumes.Update(CameraManager.Instance.MainCamTrans!, -1);
            return Volumes.Stack.Get<ZFarshoreWeatherParamsVolume>().ambientSkyColor.Value;
        }
    }

    /// <summary>
    /// Widths to height of about 1.33, 1.78 and 2.33, from a narrow screen to a very wide one.
    /// </summary>
    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(1680, 720)]
    public void Heads_are_whole_side_by_side_and_in_one_depth(int width, int height)
    {
        Screen.SetResolution(width, height, false);
        stage.Until(() => QuestMgr.Instance.ModelTalkConfig is not null);
        talk.Init();
        talk.SetTalkCameraParamActive(true);
        ZModel man = talk.GenModelByLua(Man)!, woman = talk.GenModelByLua(Woman)!;
        stage.Until(() => man.Loaded && woman.Loaded);
        stage.Frames(5);
        talk.SetModelPos(man, (int)SpeakerPosition.Left, default, false, 0);
        talk.SetModelPos(woman, (int)SpeakerPosition.Right, default, false, 0);
        stage.Frames(2);
        var (his, hers) = (On(man), On(woman));
        // Z is the distance from the camera, so equal values mean that neither speaker looks
        // bigger for standing nearer.
        Assert.Equal(his.Z, hers.Z, 0.05f);
        // For a width of 1024 his head must lie between 102 and 461 and hers between 563 and 922,
        // which leaves the middle free and keeps both off the edges.
        Assert.InRange(his.X, 0.1f * width, 0.45f * width);
        Assert.InRange(hers.X, 0.55f * width, 0.9f * width);
        Assert.All((Vector3[])[his, hers], head => Assert.InRange(head.Y, 0.4f * height, height));

        static Vector3 On(ZModel speaker) => CameraManager.Instance.MainCamera!.WorldToScreen(speaker.ModelGoComp!.HeadPos);
    }

    [Fact]
    public void Who_comes_stands_there_with_his_arms_down()
    {
        stage.Until(() => QuestMgr.Instance.ModelTalkConfig is not null);
        talk.Init();
        var man = talk.GenModelByLua(Man)!;
        stage.Until(() => man.Loaded);
        var body = (ZModelScenode)((ModelGoComp)man.ModelGoComp!).ModelScenode!;
        var bones = new List<Transform>();
        // True takes in inactive children, so the hand is found even on hidden parts.
        body.UGo!.GetComponentsInChildren(true, bones);
        var hand = bones.First(bone => bone.Scenode.Name == "L_Hand_J");
        // The wait ends at the first look below 0.4, and the next line wants 0.3 at that same
        // moment. Arms that sink slowly would be caught in between: the pose has to be there at
        // once.
        stage.Until(() => Reach() < 0.4f);
        Assert.InRange(Reach(), 0, 0.3f);

        // Measures along the world's X only, which is the spread of the arms as long as he isn't
        // turned.
        float Reach() => MathF.Abs(hand.Position.X - man.ModelGoComp!.Position.X);
    }
}
