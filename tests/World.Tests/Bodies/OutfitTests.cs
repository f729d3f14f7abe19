/*
 * Dresses a body from a small fashion table and checks which models, effects, socks and colours
 * end up in the model's attributes. The tests of pieces go through Run, which puts a woman on the
 * stage and hands the test a delegate that wears a list of ids. The test of colours builds a whole
 * character instead, because the chosen colours arrive through its fashion data. Both paths call
 * UseFashion before the body is made, so that the rows are there when the clothes are looked up.
 */
using DAraz.Pool.Collections;
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex;
using Orvex.ZGame;
using Zproto;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Bodies;

/// <summary>What becomes of a look when its pieces hide, replace and bring along others.</summary>
public class OutfitTests
{
    /// <summary>
    /// Woman is a model id. The others must agree with the Id values of the rows below.
    /// </summary>
    const int Woman = 2, Top = 1, Gloves = 2, Boots = 3, Suit = 4, PlainShoes = 5, Stockings = 6, Hat = 7, Mask = 8;

    /// <summary>
    /// Type is the region that a piece covers, and HidePart lists regions by the same numbers. In
    /// Model2 the key 712 replaces the shoes and the key 1 brings socks. The third effect of the
    /// top has "x" where a number belongs, and the expected list leaves it out.
    /// </summary>
    const string Fashion = """
        [{ "Id": 1, "Type": 702, "FashionType": 0, "Model": "female_top_festival", "ColorGroupId": 1,
           "Effect": [["sparks", "dp_chest_mount01_point", "0", "0.5", "1"], ["glow"], ["bad", "", "x", "0", "0"]] },
         { "Id": 2, "Type": 711, "FashionType": 1, "Model": "female_gloves_festival", "HidePart": [713] },
         { "Id": 3, "Type": 712, "FashionType": 3, "Model": "female_shoes_festival" },
         { "Id": 4, "Type": 701, "FashionType": 8, "Model": "female_suit", "HidePart": [711, 702], "Model2": [["712", "suit_boots"], ["1", "suit_socks"]], "HideHead": true },
         { "Id": 5, "Type": 712, "FashionType": 3, "Model": "ch_f_shoes_moren01" },
         { "Id": 6, "Type": 703, "FashionType": 2, "Model": "female_bottom_festival", "Model2": [["1", "white_socks"]] },
         { "Id": 7, "Type": 713, "FashionType": 10, "Model": "tmplets/hat" },
         { "Id": 8, "Type": 714, "FashionType": 11, "Model": "tmplets/glasses" }]
        """;

    [Fact]
    public void Pieces_hide_and_replace_others() => Run((model, wear) =>
    {
        // The gloves hide region 713, so the hat's model comes out empty.
        wear([Top, Gloves, Boots, Hat]);
        Assert.Equal(("female_top_festival", "female_gloves_festival", "female_shoes_festival", ""), Seen());
        Assert.Equal(["sparks", "glow"], model.GetAttr<ZList<FreeMountData>>(EModelFashionEffect).Select(effect => effect.ModelPath));
        // The last three texts of the effect, "0", "0.5" and "1", become the position at its mount
        // point.
        Assert.Equal(new Vector3(0, 0.5f, 1), model.GetAttr<ZList<FreeMountData>>(EModelFashionEffect)[0].MountPosition);

        // Gloves that are hidden themselves hide no hat.
        wear([Suit, Gloves, Boots, Hat]);
        // The suit hides 702 and 711: the top falls back to the default one, while the gloves
        // become empty. The boots give way to the suit's own entry for 712.
        Assert.Equal(("female_top_traveller", "", "suit_boots", "tmplets/hat"), Seen());
        Assert.Equal(((int)ECombineType.Suit, "female_suit", "suit_socks", true),
            (model.GetAttr<int>(EModelCombineType), model.GetAttr<string>(EModelSuit), model.GetAttr<string>(EModelSocks), model.GetAttr<bool>(EModelFashionHideHead)));

        // An empty list has to clear everything that the suit brought, not only put the default
        // pieces back.
        wear([]);
        Assert.Equal(("female_top_traveller", "female_gloves_traveller", "female_shoes_traveller", ""), Seen());
        Assert.Equal(((int)ECombineType.FullCombine, "", "", false),
            (model.GetAttr<int>(EModelCombineType), model.GetAttr<string>(EModelSuit), model.GetAttr<string>(EModelSocks), model.GetAttr<bool>(EModelFashionHideHead)));

        (string?, string?, string?, string?) Seen() =>
            (model.GetAttr<string>(EModelClothes), model.GetAttr<string>(EModelGloves), model.GetAttr<string>(EModelShoes), model.GetAttr<string>(EModelCMountHeadWear));
    });

    /// <summary>
    /// The suffix "socks" is expected only on the plain model of row 5. The festival boots keep
    /// their name although the same stockings are worn.
    /// </summary>
    [Theory]
    [InlineData(PlainShoes, "ch_f_shoes_moren01socks")]
    [InlineData(Boots, "female_shoes_festival")]
    public void Plain_shoes_show_socks(int shoes, string seen) => Run((model, wear) =>
    {
        wear([Stockings, shoes]);
        Assert.Equal(("white_socks", seen), (model.GetAttr<string>(EModelSocks), model.GetAttr<string>(EModelShoes)));
    });

    [Fact]
    public void A_hidden_region_stays_hidden_until_it_is_shown_again() => Run((model, wear) =>
    {
        wear([Hat, Mask]);
        var seen = new List<string>();
        // Each setting pairs a region with a state, and regions that it leaves out keep theirs.
        // The first hides the hat alone; the second hides the mask while the hat stays hidden; the
        // third brings back the hat, but not the mask.
        foreach (var setting in new[] { "713=2|714=3", "714=2", "713=1" })
        {
            model.SetAttr(EAttrLocalType.EWearSetting, setting);
            wear([Hat, Mask]);
            seen.Add(model.GetAttr<string>(EModelCMountHeadWear) + "+" + model.GetAttr<string>(EModelCMountFaceWear));
        }
        Assert.Equal(["+tmplets/glasses", "+", "tmplets/hat+"], seen);
    });

    /// <param name="chosen">hue, saturation and value</param>
    [Theory]
    [InlineData(3, new[] { 120, 50, 100 }, new[] { 0.5f, 1, 0.5f })]
    [InlineData(1, new[] { 7, 100, 150 }, new[] { 0, 0, 1.5f })]
    [InlineData(1, new[] { 8, 100, 100 }, new[] { 1f, 0, 0 })]
    [InlineData(1, new[] { 7, 100, 0 }, new[] { 0f, 0, 0 })]
    public void Clothes_have_the_colours_that_their_owner_chose(int group, int[] chosen, float[] seen) => BodyStage.Run(stage =>
    {
        // For group type 3 the hue is used as degrees: 120, 50, 100 gives (0.5, 1, 0.5). For type
        // 1 it is a key into the table's Hue list: 7 finds 240, which is blue, and a value of 150
        // makes that 1.5. Key 8 is not listed and comes out as hue 0, pure red.
        UseFashion(group);
        var entity = (CharEnt)ZEntityCreator.CreateEntity(EntityUuid.OfEntity(EEntityType.EntChar, 7), EEntityType.EntChar, init: false)!;
        entity.ModelId = Woman;
        var color = new IntVec3();
        (color.X, color.Y, color.Z) = (chosen[0], chosen[1], chosen[2]);
        var info = FashionInfo.Rent();
        (info.FashionId, info.Colors) = (Top, FashionColorInfo.Rent());
        // Key 2 is read back below as clothes colour 2. Key 7 lies beyond the five entries
        // expected there, and attachment 1 comes back as socks colour 1.
        info.Colors.Colors.Add(2, color);
        info.Colors.Colors.Add(7, color);
        info.Colors.AttachmentColor.Add(1, color);
        var fashion = FashionData.Rent();
        fashion.FashionInfos.Add(info);
        entity.SetAttr(EAttrType.AttrFashionData, fashion);
        // The entity was created with init: false, so that its model id and fashion data are in
        // place when Init runs.
        Assert.True(entity.Init());
        ZEntityMgr.Instance.AddEntity(entity);
        stage.Until(() => entity.Model!.Loaded);

        var colors = entity.Model!.GetAttr<ZList<Vector3>>(EModelClothesColor);
        Assert.Equal(5, colors.Count);
        Assert.Equal(default, colors[3]);
        Assert.Equal(0, (new Vector3(seen[0], seen[1], seen[2]) - colors[2]).Length, 3);
        // A black choice is expected to leave the socks without a second colour, hence null for
        // the value 0. Otherwise the socks match the clothes exactly.
        Assert.Equal<Vector3?>(seen.Any(channel => channel > 0) ? colors[2] : null, entity.Model.GetAttr<ZList<Vector3>>(EModelSocksColor) is { Count: > 1 } socks ? socks[1] : null);
    });

    static void Run(Action<ZModel, Action<int[]>> test) => BodyStage.Run(stage =>
    {
        UseFashion(1);
        var model = stage.Add(Woman);
        model.GetZModelComp<CombineComp>()!.Enabled = false;
        test(model, ids =>
        {
            var worn = ZList<SingleWearData>.Rent();
            foreach (var id in ids)
            {
                var item = SingleWearData.Rent();
                item.FashionID = id;
                worn.Add(item);
            }
            // The list goes back to the pool right after it is set, so nothing here may use it
            // later. Two steps then pass before the test reads any attribute.
            model.SetAttr(EAttrLocalType.EWearFashion, worn);
            ZList.Return(ref worn!);
            stage.Step();
            stage.Step();
        });
    });

    static void UseFashion(int group)
    {
        // The top's ColorGroupId 1 points at this single row, so the group passed in decides how
        // its hues are read. Single braces stay JSON, and only the doubled ones are filled in.
        new TableFiles().Add("FashionTable", Fashion).Add("ColorGroupTable", $$"""[{ "Id": 1, "Type": {{group}}, "Hue": [[7, 240]] }]""");
        ZAllTable.InitTable<int, FashionTableBase>();
        ZAllTable.InitTable<int, ColorGroupTableBase>();
    }
}
