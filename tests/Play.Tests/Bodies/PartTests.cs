/*
 * Checks three things that depend on the kind or state of a body: limbs in cutscenes, sounds of
 * things and the spot under a carried monster. Make creates a model at the player's place and
 * waits until it is loaded, and the tests that use it return the model themselves. The monster
 * comes from the stage instead.
 */
using Orvex.Utility;
using Orvex.ZGame;
using Sonvex;
using VeltEngine;

namespace Play.Tests.Bodies;

/// <summary>What kinds of bodies have.</summary>
[Collection(nameof(RunningGame))]
public sealed class PartTests : IDisposable
{
    const int Woman = 2, Lantern = 25, Troll = 1;

    readonly Stage stage = new Stage().Player();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Actors_of_cutscenes_bend_their_limbs(bool isActor)
    {
        // The attribute is set in the callback before creation, so the model already has it when
        // its components come to be.
        var model = Make(Woman, model => model.SetAttr(EAttrModelType.EInCutScene, isActor));
        Assert.Equal(isActor, model.AnimIKComp!.Enabled);
        ZModelManager.Instance.ReturnModel(ref model!);
    }

    [Fact]
    public void Things_make_sounds()
    {
        var lantern = Make(Lantern, static _ => { });
        lantern.FireEvent(EEventLocalType.PlayAudio, AudioEventData.Get("Player_Land", false));
        // Make put the lantern where the player stands, so a sound within 1 of the player comes
        // from the right place and not from the origin.
        stage.Until(() => SoundEngine.playing.Values.Any(sound => sound.Event == "Player_Land" && (sound.On.Position - stage.Me.GetAttrGoPosition()).Length < 1));
        ZModelManager.Instance.ReturnModel(ref lantern!);
    }

    [Fact]
    public void Who_is_carried_throws_no_spot_on_the_ground()
    {
        var troll = stage.Monster(Troll).Others[0];
        stage.Until(() => troll.Model!.Loaded && Spot() != null);
        // Kept from here on, as Spot looks near the troll's own position and might not find it
        // again once he is carried.
        var spot = Spot()!;
        stage.Until(() => spot.Scenode.Layer == troll.Model!.GetAttrGoLayer());
        troll.Model!.SetAttrGoParent(new() { ModelUuid = stage.Me.Model!.ModelUuid, TransName = "Spine2_J", LocalScale = 1 });
        stage.Frames(3);
        // The spot is not destroyed but moved to the culled layer, and so it can return below when
        // the parent is taken away.
        Assert.Equal(ZLayerUtils.LAYER_CULL, spot.Scenode.Layer);
        troll.Model!.SetAttrGoParent(default);
        stage.Until(() => spot.Scenode.Layer == troll.Model!.GetAttrGoLayer());

        Transform? Spot() => VeltObject.FindAll<Transform>().FirstOrDefault(one => one.Name.StartsWith("shadow") && (one.Position - troll.GetAttrGoPosition()).Length < 0.1f);
    }

    ZModel Make(int id, Action<ZModel> prepare)
    {
        var model = ZModelManager.Instance.GenerateModel(id, preCreateFunc: model =>
        {
            // Set before the caller's own preparation, which may therefore still choose another
            // place.
            model.SetAttrGoPosition(stage.Me.GetAttrGoPosition());
            prepare(model);
        })!;
        stage.Until(() => model.Loaded);
        return model;
    }
}
