using Orvex.ZGame;
using Orvex.ZUi;
using Weftwright.Logic;
using VeltEngine;

namespace Play.Tests.Screens;

/// <summary>Two who talk face to face with the player stand side by side on any screen.</summary>
[Collection(nameof(RunningGame))]
public sealed class SpeakerTests : IDisposable
{
    const int Man = 1, Woman = 2;

    readonly Stage stage = new Stage().Player();
    readonly ZModelTalk talk = new Scenode("talk").AddComponent<ZModelTalk>();
    readonly (int Width, int Height) usual = (Screen.Width, Screen.Height);

    public void Dispose()
    {
        VeltObject.DestroyImmediate(talk.Scenode);
        Screen.SetResolution(usual.Width, usual.Height, false);
        stage.Dispose();
    }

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
        Assert.Equal(his.Z, hers.Z, 0.01f);
        Assert.InRange(his.X, 0.1f * width, 0.45f * width);
        Assert.InRange(hers.X, 0.55f * width, 0.9f * width);
        Assert.All((Vector3[])[his, hers], head => Assert.InRange(head.Y, 0.4f * height, height));

        static Vector3 On(ZModel speaker) => CameraManager.Instance.MainCamera!.WorldToScreen(((ModelGoComp)speaker.ModelGoComp!).HeadPos);
    }
}
