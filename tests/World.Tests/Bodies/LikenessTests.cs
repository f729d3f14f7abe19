/*
 * Checks two ways to make a model that looks like a given character. CloneModel copies a living
 * model, and the clone has to keep its mesh after that model is recycled. GenModelByLuaSocialData
 * builds one from a Lua table of face, equipment, fashion and settings, with the help of the
 * global, fashion and colour group tables, which therefore have to be loaded first. Both tests
 * compare the attributes of the result with the values that went in.
 */
using DAraz.Pool.Collections;
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex.ZGame;
using VeltEngine.Lua;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Bodies;

/// <summary>Bodies that look like others: for screens and pictures.</summary>
public class LikenessTests
{
    const int Woman = 2, FestiveTop = 70222;

    [Fact]
    public void A_clone_looks_like_its_model_and_lives_on_without_it() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman);
        model.SetAttr(EModelPinchHeight, 0.5f);
        var worn = ZList<SingleWearData>.Rent(1);
        var coat = SingleWearData.Rent();
        coat.FashionID = FestiveTop;
        coat.BaseColor.Add(default);
        // This second colour, at index 1, is the one looked up in the clone's clothes colours
        // below.
        coat.BaseColor.Add(new(1, 0, 0));
        worn.Add(coat);
        model.SetAttr(EAttrLocalType.EWearFashion, worn);
        ZList.Return(ref worn!);
        for (var i = 0; i < 30; i++)
            stage.Step();

        var clone = ZModelManager.Instance.CloneModel(model, maxLod: Orvex.EModelLod.EUi)!;
        stage.Until(() => clone.Loaded);
        // Equal hashes alone would not show that the values arrived, so clothes, height and dye
        // are compared one by one as well.
        Assert.Equal((model.ExplicitHash, "female_top_festival", 0.5f, new Vector3(1, 0, 0)),
            (clone.ExplicitHash, clone.GetAttr<string>(EModelClothes), clone.GetAttr<float>(EModelPinchHeight), clone.GetAttr<ZList<Vector3>>(EModelClothesColor)[1]));
        ZModelManager.Instance.RecycleModel(model);
        // These frames give anything that is released late time to go, so a mesh the clone merely
        // borrowed from its model would be missing by now.
        for (var i = 0; i < 50; i++)
            stage.Step();
        Assert.NotNull(clone.ModelGoComp!.ModelScenode!.GetMesh());
    });

    [Fact]
    public void Scripts_show_characters_that_are_not_here() => BodyStage.Run(stage =>
    {
        new TableFiles().Add("GlobalTable", $$"""
            { "FemaleModelId": {{Woman}}, "EquipWeaponSlot": 200, "CharStandardScale": [[0.88, 1, 1.12], [0.88, 1, 1.12]], "CharWeaponScaleRange": [[0.9, 1.2], [0.8, 1.2]] }
            """);
        ZGlobalMgr<Global>.Instance.Initialize();
        // Hue 7 of this colour group stands for 120 degrees, which is green; the dye in the script
        // below refers to it.
        new TableFiles().Add("FashionTable", $$"""[{ "Id": {{FestiveTop}}, "Type": 702, "FashionType": 0, "Model": "female_top_festival", "ColorGroupId": 1 }]""")
            .Add("ColorGroupTable", """[{ "Id": 1, "Type": 1, "Hue": [[7, 120]] }]""");
        ZAllTable.InitTable<int, FashionTableBase>();
        ZAllTable.InitTable<int, ColorGroupTableBase>();
        using var state = new LuaState(_ => null);
        // Numbers come in as integers. The 5000 in faceInfo turns into a pinch height of 0.5, and
        // the colour 0, 10000, 10000 is full saturation and value at hue 0, so the skin is pure
        // red (1, 0, 0).
        state.Run("""
            social = {
                basicData = { gender = 2, bodySize = 0 },
                faceData = { faceInfo = { [101] = 2, [11] = 5000, [409] = 0 }, colorInfo = { [1] = { x = 0, y = 10000, z = 10000 }, [40202] = { x = 0, y = 0, z = 5 } } },
                equipData = { equipInfos = { { slot = 1, equipID = 0 } } },
                fashionData = { fashionInfos = { { fashionId = 70222, colors = { colors = { [1] = { x = 7, y = 100, z = 100 }, [2] = { x = -1, y = 0, z = 0 } } } } } },
                settingData = { settingMap = { [201] = "713=2" } }
            }
            """, "@test");
        var model = ZModelManager.Instance.GenModelByLuaSocialData(state.GetTable("social")!)!;
        stage.Until(() => model.Loaded);
        Assert.True(model.IsUnrealModel);
        Assert.Equal(("tmplets/hair_short", 0.5f, new Vector3(1, 0, 0), default, "713=2"),
            (model.GetAttr<string>(EModelHair), model.GetAttr<float>(EModelPinchHeight), model.GetAttr<Vector3>(EModelSkinColor), model.GetAttr<Vector3>(EModelBrowColor),
            model.GetAttr<string>(EAttrLocalType.EWearSetting)));
        var worn = Assert.Single(model.GetAttr<ZList<SingleWearData>>(EAttrLocalType.EWearFashion));
        // The dye x = 7, y = 100, z = 100 goes through the colour group: hue 120 at full
        // saturation and value gives (0, 1, 0).
        Assert.Equal((FestiveTop, new Vector3(0, 1, 0)), (worn.FashionID, worn.BaseColor[1]));
        // An x of -1 chooses no hue, and its slot keeps the default colour.
        Assert.Equal(default, worn.BaseColor[2]);
    });
}
