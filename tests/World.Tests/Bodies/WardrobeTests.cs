/*
 * Checks what reaches the material of a combined body when garments are dyed, left undyed or
 * replaced by a suit, and how many meshes stay loaded when bodies change their level of detail.
 * The first test edits the loaded default configuration in place and wears the clothes again to
 * see its values arrive. The second counts the entries of the shared mesh manager, so every body
 * on the stage matters to its numbers.
 */
using DAraz.Pool.Collections;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using Zproto;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Bodies;

/// <summary>What the materials of bodies know about garments, and what stays loaded of them.</summary>
public class WardrobeTests
{
    const int Woman = 2, FestiveMan = 3;

    /// <summary>
    /// Entry 0 shows the clothes and entry 24, the start of the seventh group of four, the socks.
    /// </summary>
    static readonly int clothesRed = ZShaderParam.Base_Color[0], socksRed = ZShaderParam.Base_Color[4 * 6], glow = ZShaderParam.Base_ColorIntensityGroup[0];

    [Fact]
    public void Garments_have_their_own_colours_until_they_are_dyed_and_raise_the_body_by_their_heels() => BodyStage.Run(stage =>
    {
        var own = stage.Load<ZModelMatDefaultPropertyConfig>("characters/undyed");
        var model = stage.Add(Woman);
        // The second colour of the list is the one that shows up in clothesRed; the first is only
        // a filler.
        Wear(EModelClothesColor, default, new(0.8f, 0.1f, 0.1f));
        Assert.Equal(0.8f, Shown(clothesRed).X);
        // A zero colour counts as undyed, so the configuration's values appear instead of black.
        Wear(EModelClothesColor, default, default);
        Assert.Equal((Vector4.Zero, Vector4.One, new Vector4(0, 2, 0.5f, 0)), (Shown(clothesRed), Shown(glow), Shown(ZShaderParam.UVOffset)));

        own.BaseColor[1] = new(0.2f, 0.4f, 0.6f, 0);
        (own.Height, own.IsStar, own.FashionStarNoise) = (0.05f, 1, "characters/face/stripes");
        own.Socks_BaseColor[1] = new(0.5f, 0.5f, 0.5f, 0);
        // An empty list means undyed as well, and now brings the edited colour and the heel height
        // of 0.05.
        Wear(EModelClothesColor);
        Assert.Equal((new Vector4(0.2f, 0.4f, 0.6f, 0), 0.05f), (Shown(clothesRed), model.GetAttr<float>(EModelMatRaiseHeight)));

        // One piece that has the whole picture, socks and all.
        model.SetAttr(EModelSuit, "female_suit_festival");
        model.SetAttr(EModelCombineType, (int)ECombineType.Suit);
        stage.Until(() => Shown(ZShaderParam.UVOffset).X == 1);
        // The noise texture is waited for separately, since the offset can change before it has
        // loaded.
        stage.Until(() => Material().GetTexture(ZShaderParam.FashionNoise) != null);
        Assert.Equal((0.5f, 1f), (Shown(socksRed).X, Material().GetFloat(ZShaderParam.IsStar)));
        model.SetAttr(EModelCombineType, (int)ECombineType.FullCombine);
        stage.Until(() => Shown(ZShaderParam.UVOffset).X == 0);
        Assert.Equal((null, 0f), (Material().GetTexture(ZShaderParam.FashionNoise), Material().GetFloat(ZShaderParam.IsStar)));

        void Wear(EAttrModelType type, params ReadOnlySpan<Vector3> colors)
        {
            var list = ZList<Vector3>.Rent();
            foreach (var color in colors)
                list.Add(color);
            model.SetAttr(type, list);
            ZList.Return(ref list!);
            for (var i = 0; i < 5; i++)
                stage.Step();
        }

        // The material is looked up on each call, so that one exchanged in the meantime is never
        // read.
        Material Material() => model.RenderComp!.Renderers[(int)EModelRenderPart.Combine]!.RenderSharedMaterial!;

        Vector4 Shown(int property) => Material().GetVector(property);
    });

    /// <summary>The camera comes back to the player all the time.</summary>
    [Fact]
    public void The_players_finest_meshes_stay_while_coarser_ones_are_shown() => BodyStage.Run(stage =>
    {
        var entity = (CharEnt)ZEntityCreator.CreateEntity(EntityUuid.OfEntity(EEntityType.EntChar, 7), EEntityType.EntChar, init: false)!;
        // The player is named before Init, so the entity is already known as the player while its
        // body is built.
        ZEntityMgr.Instance.PlayerUuid = entity.Uuid;
        entity.ModelId = Woman;
        Assert.True(entity.Init());
        ZEntityMgr.Instance.AddEntity(entity);
        stage.Until(() => entity.Model!.Loaded);
        var other = stage.Add(FestiveMan);
        var meshes = ZModelMeshMgr.Instance.Meshes;
        // Two bodies with a body mesh and a head mesh each make 4. At the coarser level there are
        // 4 new ones, and the player's 2 finest remain, which makes 6. Once the player is
        // invisible, only the other body's 2 are left.
        Assert.Equal(4, meshes.Count);
        foreach (var model in (ZModel[])[entity.Model!, other])
        {
            model.GetZModelComp<CombineComp>()!.SwitchLod(Orvex.EModelLod.ELod2);
            model.GetZModelComp<CombineHeadComp>()!.SwitchLod(Orvex.EModelLod.ELod2);
        }
        for (var i = 0; i < 40; i++)
            stage.Step();
        Assert.Equal(6, meshes.Count);
        entity.Model!.SetAttr(EModelInvisible, true);
        stage.Until(() => meshes.Count == 2);
    });
}
