/*
 * Checks what happens when things that depend on each other arrive late, leave or are missing: a
 * guest on a carrier's chest bone, hair that is enabled halfway through a load, a hat after the
 * hair is gone, a weapon without its mount point. Where a test needs a model that is still loading
 * it uses stage.Begin, otherwise stage.Add, and stage.Until lets frames pass until a condition
 * holds. The last test compares the texture width of a screen figure with that of an ordinary
 * model.
 */
using Data.Tests;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Bodies;

/// <summary>Bodies that hang on others, and parts that come when the rest is there already.</summary>
public class HangingTests
{
    const int Man = 1, Woman = 2;
    const string Chest = "dp_chest_mount01_point";

    static readonly Vector3 place = new(30, 0, 0);

    /// <summary>Whoever of the two has loaded first, and however often the other goes out of view.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_body_hangs_on_another_while_that_is_there(bool isCarrierFirst) => BodyStage.Run(stage =>
    {
        var carrier = isCarrierFirst ? stage.Add(Man, place) : null;
        var guest = stage.Add(Woman, prepare: model => Hang(model, carrier));
        // In this case the guest was made with parent uuid 0. It is hung again on a carrier that
        // has just begun to load, so the link has to take effect when the carrier arrives.
        if (carrier == null)
            Hang(guest, carrier = stage.Begin(Man, place));
        stage.Until(() => carrier.Loaded);
        // A height of about a chest proves that the guest hangs on the bone; at the carrier's root
        // it would be 0.
        Assert.InRange(Height(guest), 0.8f, 1.8f);

        carrier.SetAttrGoPosition(place * 2);
        carrier.SetLodLimit(Orvex.EModelLod.ECulling);
        // A culled carrier offers no chest bone, so the guest falls back to the carrier's own
        // position: x is 30 * 2 = 60 and the height 0.
        Assert.Equal((place.X * 2, 0f), (guest.ModelGoComp!.Position.X, Height(guest)));

        carrier.SetLodLimit(Orvex.EModelLod.ELod0);
        stage.Until(() => carrier.Loaded);
        Assert.InRange(Height(guest), 0.8f, 1.8f);
        // The bone need not lie straight above the root, hence one unit of room to either side of
        // 60.
        Assert.InRange(guest.ModelGoComp!.Position.X, place.X * 2 - 1, place.X * 2 + 1);

        static float Height(ZModel model) => model.ModelGoComp!.Position.Y;

        static void Hang(ZModel model, ZModel? on) => model.SetAttrGoParent(new() { ModelUuid = on?.ModelUuid ?? 0, TransName = Chest, LocalScale = 1 });
    });

    /// <summary>And one that is switched off keeps nothing else away.</summary>
    [Fact]
    public void A_part_that_is_switched_on_during_the_load_is_there_after_it() => BodyStage.Run(stage =>
    {
        var model = stage.Begin(Woman, prepare: model => model.SetAttr(EModelHair, "tmplets/hair_short"));
        model.HairComp!.Enabled = false;
        stage.Step();
        // Makes sure the load is still running; otherwise enabling the hair now would not test the
        // late arrival.
        Assert.Equal(Orvex.EModelLoadStatus.ELoading, model.LoadStatus);
        model.HairComp.Enabled = true;
        stage.Until(() => model.Loaded);
        stage.Until(() => model.HairComp.HairScenode != null);
    });

    [Fact]
    public void Who_has_no_hair_can_wear_a_hat() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman, prepare: model => model.SetAttr(EModelHair, "tmplets/hair_short"));
        // Proves that there was hair to begin with, so its absence at the end is the effect of the
        // change below.
        Assert.NotNull(model.HairComp!.HairScenode);
        model.SetAttr(EModelHair, "");
        model.SetAttr(EModelCMountHeadWear, "tmplets/hat");
        stage.Until(() => model.HairComp.HeadWearScenode != null);
        Assert.Null(model.HairComp.HairScenode);
    });

    [Fact]
    public void A_thing_without_its_mount_point_is_not_seen() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman, place);
        var errors = LoggedErrors.During(() =>
        {
            // The mount point is named before the weapon is set, so the weapon looks for the wrong
            // point from the start.
            model.SetAttr(EModelWeaponRMount, "no_such_point");
            model.SetAttr(EModelCMountWeaponR, "tmplets/glasses");
            for (var i = 0; i < 30; i++)
                stage.Step();
        });
        Assert.Contains("no_such_point", Assert.Single(errors));
        // The weapon does get its scenode, but on the invisible layer. The single error above also
        // shows that the search is not reported again in each of the thirty steps.
        Assert.Equal(ZLayerUtils.LAYER_INVISIBLE, ((ZModelScenode)model.MountComp!.GetModelScenode(EModelCMountWeaponR)!).GetLayer(0));
    });

    /// <summary>Where they are seen large, whoever made them.</summary>
    [Fact]
    public void Figures_for_screens_have_the_players_textures() => BodyStage.Run(stage =>
    {
        // Read inside the callback because the flag must already be set while the model is being
        // created, not just afterwards.
        var wasShow = false;
        var figure = ZModelManager.Instance.GenerateModelUI(Woman, 0, isUnrealModel: true, preCreateFunc: model => wasShow = model.IsPlayerOrShow)!;
        stage.Until(() => figure.Loaded);
        Assert.True(wasShow);
        // The figure's body texture is twice as wide as that of a model with the same id made by
        // the stage.
        Assert.Equal(2 * WidthOf(stage.Add(Woman)), WidthOf(figure));

        static int WidthOf(ZModel model) =>
            model.RenderComp!.Renderers[(int)EModelRenderPart.Combine]!.RenderSharedMaterial!.GetTexture(ZShaderParam.Human_Tex[0])!.Width;
    });
}
