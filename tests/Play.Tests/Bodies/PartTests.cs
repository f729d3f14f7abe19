using DAraz;
using Orvex.ZGame;
using Sonvex;
using VeltEngine;
using Zproto;

namespace Play.Tests.Bodies;

/// <summary>What kinds of bodies have.</summary>
[Collection(nameof(RunningGame))]
public sealed class PartTests : IDisposable
{
    const int Woman = 2, Lantern = 25;

    readonly Stage stage = new Stage().Player();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Actors_of_cutscenes_bend_their_limbs(bool isActor)
    {
        var model = Make(Woman, model => model.SetAttr(EAttrModelType.EInCutScene, isActor));
        Assert.Equal(isActor, model.AnimIKComp!.Enabled);
        ZModelManager.Instance.ReturnModel(ref model!);
    }

    [Fact]
    public void Things_make_sounds()
    {
        var lantern = Make(Lantern, static _ => { });
        lantern.FireEvent(EEventLocalType.PlayAudio, AudioEventData.Get("Player_Land", false));
        stage.Until(() => SoundEngine.playing.Values.Any(sound => sound.Event == "Player_Land" && (sound.On.Position - stage.Me.GetAttrGoPosition()).Length < 1));
        ZModelManager.Instance.ReturnModel(ref lantern!);
    }

    ZModel Make(int id, Action<ZModel> prepare)
    {
        var model = ZModelManager.Instance.GenerateModel(id, preCreateFunc: model =>
        {
            model.SetAttrGoPosition(stage.Me.GetAttrGoPosition());
            prepare(model);
        })!;
        stage.Until(() => model.Loaded);
        return model;
    }
}
