using DAraz.Pool.Collections;
using Engine.Tests;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Bodies;

public class FaceTests
{
    [Fact]
    public void Faces_are_made_of_parts_and_paint_and_carry_masks() => BodyStage.Run(stage =>
    {
        for (var i = 0; i < 6; i++)
        {
            var model = stage.Add(1 + i % 4, new(0.2f * (i - 2.5f), 0, 0), 8 * (i - 2.5f));
            stage.Hold(model, "skeleton/idle", 0);
            Dress(model, i);
        }
        stage.Camera.FieldOfView = 12;
        stage.Camera.Transform.Position = new Vector3(0, 1.56f, 3.2f);
        for (var i = 0; i < 40; i++)
            stage.Step();
        StoredPicture.Check("faces", stage.Camera.Target!);
    });

    [Fact]
    public void Villagers_have_a_body_and_a_head_of_one_mesh_each() => BodyStage.Run(stage =>
    {
        const int gardener = 7, coarser = 2;
        Assert.Equal("lod0", MeshOf(stage.Add(gardener)));
        Assert.Equal("lod1", MeshOf(stage.Add(gardener, new(0.8f, 0, 0), prepare: model => model.SetAttr(EAttrModelType.EModelLod, coarser))));

        static string MeshOf(ZModel model) => ((ZModelScenode)model.HeadComp!.HeadScenode!).UGo!.GetComponent<SkinnedMeshRenderer>()!.SharedMesh!.Name;
    });

    static void Dress(ZModel model, int look)
    {
        switch (look)
        {
            case 0:
                model.SetAttr(EModelCMountMouthWear, "tmplets/bandana");
                break;
            case 1:
                model.SetAttr(EModelHeadTexEye_d, "ch_f_eye_02");
                model.SetAttr(EModelHeadTexEye_id, "ch_f_eye_02");
                model.SetAttr(EModelHeadEars, "ch_f_earrings_01");
                model.SetAttr(EModelHeadTexDecal, "characters/face/stripes");
                model.SetAttr(EModelFaceDecalData, new ModelFaceHandleData(false, new(0.25f, 0.55f, -0.15f, 20)));
                model.SetAttr(EModelDecalColor, new Vector3(0.2f, 0.4f, 0.9f));
                break;
            case 4:
                model.SetAttr(EModelCMountFaceWear, "tmplets/glasses");
                model.SetAttr(EModelSkinColor, new Vector3(0.62f, 0.42f, 0.3f));
                break;
            case 5:
                model.SetAttr(EModelCMountHeadWear, "tmplets/hat");
                model.SetAttr(EModelCMountArmBand, new ModelArmbandEffectData("tmplets/armband", null, null));
                Set(model, EModelLEyeArrColor, new Vector3(0.9f, 0.3f, 0.2f));
                break;
        }
    }

    static void Set(ZModel model, EAttrModelType type, params ReadOnlySpan<Vector3> colors)
    {
        var list = ZList<Vector3>.Rent(colors.Length);
        foreach (var color in colors)
            list.Add(color);
        model.SetAttr(type, list);
        ZList.Return(ref list!);
    }
}
